/** These functions run in the chart's web page, where they can only use their parameters. */

interface Extent {
  min: number
  max: number
}

/** The lower end of the axis: a whole number, with some room below the values but never negative. */
export function bottomOf({ min, max }: Extent) {
  'show source'
  const room = max > min ? 0.12 * (max - min) : Math.max(0.08 * Math.abs(min), 0.5)
  return Math.max(0, Math.floor(min - room))
}

export function topOf({ min, max }: Extent) {
  'show source'
  const room = max > min ? 0.12 * (max - min) : Math.max(0.08 * Math.abs(max), 0.5)
  return Math.ceil(max + room)
}

export function wholeNumber(value: number) {
  'show source'
  return String(Math.round(value))
}

interface Touched {
  /** The label of the month. */
  name?: string
  value?: number | null
}

/** HTML of the tooltip of a measurement. */
export function tipOfMeasure({ unit }: { unit: string }, touched: Touched | Touched[]) {
  'show source'
  const { name, value } = (Array.isArray(touched) ? touched[0] : touched) || {}
  return `<div style="text-align:center;line-height:1.5">
    <div style="font-size:10px;color:#A7A8A9">${name || ''}</div>
    <span style="font-size:13px;font-weight:600;color:#3D3D3D">${value || 0}</span>
    <span style="font-size:11px;color:#A7A8A9">${unit}</span></div>`
}
