/** These functions run in the chart's page: each can only use its arguments. */

interface Naming {
  /** 0: the time, 1: the weekday, others: month and day. */
  type: number
  /** Names of the weekdays from Sunday on. */
  days: string[]
}

/** Label on the time axis for a time in milliseconds. */
export function nameOf({ type, days }: Naming, value: unknown) {
  'show source'
  const date = new Date(Number(value))
  if (type === 1) return days[date.getDay()] || ''
  if (type !== 0) return `${date.getMonth() + 1}/${date.getDate()}`
  return [date.getHours(), date.getMinutes()].map((part) => String(part).padStart(2, '0')).join(':')
}

/** The tapped point of a line, as ECharts hands it to a tooltip's formatter. */
interface TappedPoint {
  value: [time: number, amount: number | null]
}

interface Tip {
  name: (value: unknown) => string
  /** What was measured; shown after the time. */
  what: string
  unit: string
}

export function tipOfOne({ name, what, unit }: Tip, points: TappedPoint[]) {
  'show source'
  const value = points[0].value
  return `<div style="text-align:center;line-height:1.4">
    <div style="font-size:10px;color:#A7A8A9">${name(value[0])}${what}</div>
    <span style="font-size:12px;font-weight:500;color:#3D3D3D">${Number((value[1] || 0).toFixed(1))}</span>
    <span style="font-size:12px;color:#3D3D3D">${unit}</span></div>`
}

export function tipOfBoth(
  { name, what, unit, total, left, right }: Tip & Record<'total' | 'left' | 'right', string>,
  points: TappedPoint[],
) {
  'show source'
  const amounts = [0, 1].map((side) => Number(points[side]?.value[1]) || 0)
  const shown = [...amounts, amounts[0] + amounts[1]].map((amount) => Number(amount.toFixed(1)))
  return `<div style="width:130px;line-height:1.5;font-size:12px;color:#3D3D3D">
    <div style="color:#A7A8A9">${name(points[0].value[0])} ${what}/${unit}</div>
    <div>${total}: <span style="font-size:20px;font-weight:500">${shown[2]}</span></div>
    ${left}: <span style="color:#FF8E55">${shown[0]}</span>
    ${right}: <span style="color:#FE6B00">${shown[1]}</span></div>`
}
