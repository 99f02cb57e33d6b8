// Loads the figures of a dashboard: four replies, each for its own block, and only those of the latest choice.
import { ref, shallowReactive, shallowRef } from 'vue'
import { useRoute } from 'vue-router'
import { ask, type Fields } from '@/common/asking/ask'
import { waitFor } from '@/common/asking/waitFor'
import { period as handedOver } from '@/common/keys'
import { useEntry } from '@/common/moving/navigation'
import { notice } from '@/common/showing/notices'
import { isId, readId } from '@/common/store'
import { user } from '@/common/user'
import type { Period } from '@/common/words/period'
import {
  beginning,
  figuresQuery,
  handedPeriod,
  type Dashboard,
  type Rows,
  type UnitRow,
} from './figures'
import { drilledBy } from './keys'

export interface Categories {
  total?: number
  isChange?: number
  numList?: { id: number; mc: string; percent: number; num: number }[]
}

export interface Dispositions {
  timeLimit?: number
  timeLimitNumber?: number
  iETheChange?: number
  iETheChangeNumber?: number
  supervise?: number
  superviseNumber?: number
}

export interface Trend {
  yhTotal?: { time: number | string; num?: number }[]
  notRectify?: { num?: number }[]
}

export interface Units extends Rows {
  list?: (UnitRow & { num?: number })[]
  total?: Partial<UnitRow>
}

/** Null is what won't come. */
interface Figures {
  categories?: Categories | null
  dispositions?: Dispositions | null
  trend?: Trend | null
  units?: Units | null
}

const paths = {
  categories: '/remediaHiddenDangers/archivesType',
  dispositions: '/remediaHiddenDangers/dangerTypeCount',
  trend: '/remediaHiddenDangers/dangerTrend',
  units: '/remediaHiddenDangers/dwList',
}

/** What each block of a street, a department or a community can't do without, though it may be null. */
const needed = {
  categories: ['total'],
  dispositions: ['timeLimitNumber', 'iETheChangeNumber', 'superviseNumber'],
  trend: ['yhTotal', 'notRectify'],
  units: ['list'],
}

export function useFigures(of: Dashboard) {
  const ofDistrict = of.number === 0
  const ofPeople = of.number === 3
  // On dashboards 0 and 3 a reply need only be an object, save the trend, which must bring both
  // its lists everywhere.
  const isWhole = (name: keyof Figures, rows: unknown): rows is object =>
    rows instanceof Object &&
    ((name !== 'trend' && (ofDistrict || ofPeople)) || needed[name].every((field) => field in rows))
  const id = readId(String(useRoute().query.userid ?? ''))
  const unit = isId(id) ? id : undefined
  const shown = shallowReactive(beginning(of, unit))
  // Shallow, so only a new object is noticed by the screen. A block that is absent has no answer
  // yet.
  const figures = shallowRef<Figures>({})
  const loading = ref(false)
  const failed = ref(false)
  // Number of the latest load. Whatever waits for a reply compares its own number with this one
  // before it writes.
  let run = 0

  async function load() {
    // Raised before the query is looked at, so that replies still under way are dropped even when
    // this load asks for nothing.
    const mine = ++run
    figures.value = {}
    failed.value = false
    const query = figuresQuery(of, shown)
    if (!query) return
    // Who looks at the own unit has not come down from the district.
    if (of.behind && !ofDistrict && shown.role) drilledBy.ownLevel.set(0)
    // All are started together, and each fills its block as soon as its reply is there. On
    // dashboard 3 the units wait for the role first.
    const all = Promise.all([
      fill('categories', query, mine),
      fill('dispositions', query, mine),
      fill('trend', query, mine),
      ofPeople ? fillPeople(query, mine) : fill('units', query, mine),
    ])
    loading.value = true
    try {
      await (of.number === 2 ? all : waitFor(all))
    } finally {
      // A load that was overtaken must not end the loading of the one after it.
      if (mine === run) loading.value = false
    }
  }

  async function fill(name: keyof Figures, query: Fields, mine: number) {
    const reply = await ask<Figures[typeof name]>(paths[name], {
      query,
      wait: false,
      latest: name,
      other: '服务器数据异常!',
    })
    if (mine !== run) return
    const rows = reply?.rows
    const whole = isWhole(name, rows)
    // The present value is read after the wait and copied, so blocks that came meanwhile are kept:
    // with the categories there, the trend's reply leaves both.
    figures.value = { ...figures.value, [name]: whole ? rows : null }
    if (!whole) {
      failed.value = true
      // Told here only when a reply came without what its block needs; without a reply, just
      // `failed` is set.
      if (reply) void notice('服务器数据异常!')
    } else if (name === 'categories') shown.offered = (rows as Categories).isChange
  }

  /** The role of the user; one that was refused stays as it is known. */
  async function askRole(): Promise<boolean> {
    let refused = false
    const reply = await ask<number>('/taskAssign/isPostOrGet', {
      query: { userId: user.id },
      wait: false,
      latest: 'role',
      other({ msg }) {
        refused = true
        void notice(msg || '服务器数据异常!')
      },
    })
    // Null counts as no role, whereas 0 is one.
    const role = reply?.rows ?? undefined
    if (role !== undefined) shown.role = Number(role)
    // On dashboard 3 a refusal, or a reply without a role, is good enough to go on; on the others
    // only a role is.
    return role !== undefined || ((refused || !!reply) && ofPeople)
  }

  async function fillPeople(query: Fields, mine: number) {
    const known = await askRole()
    if (mine !== run) return
    // A missing role counts as 0, so the units are asked for. With role 7 their block becomes
    // null, and nothing is marked as failed.
    if (known && (shown.role ?? 0) <= 6) return fill('units', query, mine)
    if (!known) failed.value = true
    figures.value = { ...figures.value, units: null }
  }

  /** Begins anew; the community asks first who is looking. */
  async function begin() {
    // After a failure the role is still undefined, so the next `begin` asks for it again.
    if (of.number === 2 && shown.role === undefined) {
      failed.value = false
      loading.value = true
      const known = await askRole()
      loading.value = false
      if (!known) {
        failed.value = true
        return
      }
    }
    await load()
  }

  useEntry({
    enter() {
      Object.assign(shown, beginning(of, unit))
      // This one asks who is looking.
      if (of.number === 2) shown.role = undefined
      if (ofDistrict) handedOver.drop()
      void begin()
    },
  })

  return {
    shown,
    figures,
    loading,
    failed,
    begin,
    /** A step or another kind of period; the district alone remembers mere steps. */
    showPeriod(next: Period) {
      // Compared before the period is replaced: March to April is a step, while the same year and
      // month means another kind, which every dashboard hands over.
      const { year, month } = shown.period
      const stepped = next.year !== year || next.month !== month
      shown.period = next
      if (ofDistrict || !stepped) handedOver.set(handedPeriod(shown))
      void begin()
    },
    switchOver() {
      shown.change = shown.change === 1 ? 2 : 1
      void begin()
    },
    regroup() {
      shown.grouping = shown.grouping === 0 ? 1 : 0
      void begin()
    },
  }
}
