// Planned months as the backend writes them, in words: "3,09" is 3月、9月, "1到6" 1到6月.

export const monthLabel = (month: string | number | null | undefined) => {
  const text = String(month ?? '').trim()
  return text && `${text.includes('到') ? text : Number(text)}月`
}

export const monthsLabel = (months: string | null | undefined) =>
  months?.includes('到')
    ? monthLabel(months)
    : (months ?? '').split(',').map(monthLabel).filter(Boolean).join('、')

/** Whether a month of the calendar is over; of which year nobody asks, and a stretch never is. */
export const isOver = (month: string | number | null | undefined, today = new Date()) =>
  Number(month ?? 0) < today.getMonth() + 1
