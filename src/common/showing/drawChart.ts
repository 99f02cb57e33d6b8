// Draws the charts of Chart.vue; loaded with the first of them, since the library is heavy.
import { BarChart, LineChart } from 'echarts/charts'
import { DataZoomInsideComponent, GridComponent } from 'echarts/components'
import { init, use, type EChartsCoreOption } from 'echarts/core'
import { LabelLayout } from 'echarts/features'
import { SVGRenderer } from 'echarts/renderers'
import type { DrawnChart } from './Chart.vue'

use([BarChart, LineChart, GridComponent, DataZoomInsideComponent, LabelLayout, SVGRenderer])

const theme = (name: string) =>
  getComputedStyle(document.documentElement).getPropertyValue(`--${name}`).trim()

/** In Chinese characters. */
const widthOf = (text: string) =>
  [...text].reduce((sum, char) => sum + (/[\x20-\x7e]/.test(char) ? 0.6 : 1), 0)

/** Breaks a label into at most three lines of about one length, each so many Chinese characters wide. */
export function broken(label: string, width: number): string {
  const widest = Math.max(2, width)
  // A word in Latin letters stays whole where it can.
  const parts = (label.match(/[\x21-\x7e]+|./gsu) ?? []).flatMap((part) =>
    widthOf(part) > widest ? [...part] : part,
  )
  const needed = Math.ceil(widthOf(label) / widest)
  const even = Math.max(Math.ceil(widthOf(label) / needed), ...parts.map(widthOf))
  const line = needed > 3 ? widest : Math.min(widest, even)
  const lines: string[] = []
  let room = 0
  for (const part of parts) {
    if (room < widthOf(part)) {
      lines.push('')
      room = line
    }
    lines.push(lines.pop() + part)
    room -= widthOf(part)
  }
  return lines.length > 3
    ? [...lines.slice(0, 2), lines[2]!.slice(0, -1) + '…'].join('\n')
    : lines.join('\n')
}

/** The labels that a view in percent of the axis covers: always one at least. */
export function covered(
  [from, to]: [number, number],
  count: number,
): [first: number, last: number] {
  const first = Math.min(Math.max(0, Math.round((from / 100) * count)), count - 1)
  return [first, Math.min(Math.max(first, Math.round((to / 100) * count) - 1), count - 1)]
}

/** Pale colours fade in the sun: a darker edge shows where they end. */
const styleOf = (value?: number | null, color?: string) => ({
  color,
  borderWidth: value ? 1 : 0,
  borderColor: color?.replace(/\w\w/g, (part) =>
    Math.round(0.6 * Number(`0x${part}`))
      .toString(16)
      .padStart(2, '0'),
  ),
})

/** An axis from 0 in at most so many steps: each 1, 2 or 5 of a power of ten. */
export function inSteps(highest: number, most: number) {
  const least = Math.max(1, highest / most)
  const power = 10 ** Math.floor(Math.log10(least))
  const interval = power * [1, 2, 5, 10].find((step) => step * power >= least)!
  return { interval, max: interval * Math.max(1, Math.ceil(highest / interval)) }
}

/** The longest bar; series with one `stack` stand in one. */
function longestBar({ series, least = 0 }: DrawnChart): number {
  const bars = new Map<string, number>()
  series.forEach(({ stack, values }, place) =>
    values.forEach((value, label) => {
      const bar = `${stack ?? place} ${label}`
      bars.set(bar, (bars.get(bar) ?? 0) + (value ?? 0))
    }),
  )
  return Math.max(least, ...bars.values())
}

function optionOf(chart: DrawnChart, box: HTMLElement): EChartsCoreOption {
  const { kind = 'bars', upward, labels, series, view = [0, 100], step, least, range } = chart
  const unit = chart.headed ? undefined : chart.unit
  const rows = kind === 'rows'
  const width = box.clientWidth
  const [first, last] = covered(view, labels.length)
  // The library knows pixels alone. Beyond this size the letters would leave no room for the figures.
  const usual = parseFloat(getComputedStyle(document.documentElement).fontSize)
  const size = Math.min(0.875 * usual, 22)
  const text = { fontSize: size, color: theme('text-2') }
  const band = (width - 48) / (last - first + 1)
  const figures = series.flatMap(
    ({ values, texts }) => texts ?? values.map((one) => `${one ?? ''}`),
  )
  const longest = Math.max(1, ...figures.map((figure) => figure.length))
  const beside =
    kind === 'line' ? 1 : new Set(series.map(({ stack }, place) => stack ?? place)).size
  /** How large the figures can be in so much width, where each stands above its own bar or point. */
  const fitting = (room: number) => {
    const next = (room / (last - first + 1)) * (beside > 1 ? 0.8 / beside : 1)
    return Math.min(size, next / (0.6 * longest))
  }
  // A small chart whose figures all stand in it needs no scale beside them, and has the room for them.
  const plain = !rows && width < 15 * size && fitting(width - 16) >= 0.8 * size
  const names = {
    type: 'category',
    data: labels,
    inverse: rows && !upward,
    axisTick: { show: false },
    axisLine: { show: false },
    axisLabel: {
      ...text,
      lineHeight: 1.2 * size,
      // Every label, as long as there is room for it.
      interval: 0,
      hideOverlap: true,
      formatter: (label: string) => broken(label, (rows ? 0.28 * width : band) / size),
    },
  }
  const values = {
    type: 'value',
    position: upward && 'top',
    name: unit,
    // Above the figure of a value that reaches the top.
    ...(!rows && { nameGap: 1.5 * size }),
    nameTextStyle: { ...text, align: 'right' },
    min: range?.[0],
    max: range?.[1] ?? (({ max }: { max: number }) => (max < (least ?? 0) ? least : undefined)),
    minInterval: step ?? 1,
    // With large letters there is less room.
    splitNumber: box.clientHeight < 12 * size ? 2 : 5,
    // Below lying bars there is room for so many figures and no more.
    ...(rows && inSteps(longestBar(chart), width < 20 * size ? 2 : 5)),
    axisLabel: { ...text, hideOverlap: true, show: !plain },
    splitLine: { lineStyle: { color: theme('line') } },
  }
  return {
    animation: false,
    color: ['blue-bright', 'danger', 'open', 'done'].map(theme),
    textStyle: { fontFamily: getComputedStyle(box).fontFamily },
    grid: {
      left: 4,
      // Beyond the end of a lying bar stands its figure.
      right: rows ? 0.65 * size * longest + 8 : 12,
      top: rows && !unit && !upward ? 8 : (unit ? 2.6 : 1.7) * size,
      bottom: 4,
    },
    [rows ? 'yAxis' : 'xAxis']: names,
    [rows ? 'xAxis' : 'yAxis']: values,
    dataZoom: rows
      ? []
      : [
          {
            type: 'inside',
            startValue: first,
            endValue: last,
            zoomOnMouseWheel: false,
            // A swipe up or down that begins on the chart moves the page.
            preventDefaultMouseMove: false,
          },
        ],
    series: series.map(({ name, values, color, stack, texts }) => ({
      type: kind === 'line' ? 'line' : 'bar',
      name,
      stack,
      data: values.map((value, index) => ({
        value,
        itemStyle: styleOf(value, Array.isArray(color) ? color[index] : color),
      })),
      lineStyle: { color, width: 2 },
      symbol: 'circle',
      symbolSize: 8,
      barMaxWidth: 36,
      // Each of two bars has 30 % of the band.
      barCategoryGap: rows ? '35%' : '30%',
      barGap: rows ? undefined : '33%',
      label: {
        show: !stack || !!texts,
        position: rows ? 'right' : 'top',
        fontSize: rows ? size : Math.max(0.8 * size, fitting(width - (plain ? 16 : 48))),
        color: theme('text'),
        formatter: texts && (({ dataIndex }: { dataIndex: number }) => texts[dataIndex] ?? ''),
      },
      labelLayout: { hideOverlap: true },
    })),
  }
}

/** `moved` hears which labels show, from the first drawing on. */
export function drawChart(box: HTMLElement, moved: (first: number, last: number) => void) {
  const chart = init(box, null, { renderer: 'svg' })
  chart.on('datazoom', tellView)

  function tellView() {
    const [zoom] = chart.getOption().dataZoom as { startValue: number; endValue: number }[]
    if (zoom) moved(zoom.startValue, zoom.endValue)
  }

  return {
    show(props: DrawnChart) {
      chart.resize()
      chart.setOption(optionOf(props, box), true)
      tellView()
    },
    /** The label whose band holds a point of the box; beside the plotting area only the name of a row. */
    labelAt(x: number, y: number, rows: boolean): number | undefined {
      const within = rows ? chart.getWidth() / 2 : x
      if (!chart.containPixel('grid', [within, y])) return undefined
      return (chart.convertFromPixel('grid', [x, y]) as [number, number])[rows ? 1 : 0]
    },
    end: () => chart.dispose(),
  }
}
