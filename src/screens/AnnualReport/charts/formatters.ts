/**
 * Builds the tooltip's HTML from the first tapped point, the month's label and the given words. A
 * value that is neither number nor text shows as 0. The 'show source' directive makes Hermes keep
 * the function's source text.
 */
interface TappedPoint {
  axisValueLabel?: string
  name?: string
  value?: unknown
}

/** Runs in the chart's web page, where it can only use its parameters. */
export function tipOfMonth({ what, unit }: Record<'what' | 'unit', string>, [month]: TappedPoint[]) {
  'show source'
  const value = typeof month.value === 'number' || typeof month.value === 'string' ? month.value : 0
  return `<div style="text-align:center;font-family:Montserrat-Regular,sans-serif">
    <div style="font-size:10px;color:#A7A8A9;margin-bottom:-3px">${month.axisValueLabel || month.name || ''}${what}</div>
    <span style="font-size:12px;color:#3D3D3D;font-weight:500">${value}</span><span
      style="font-size:12px;color:#3D3D3D;margin-left:4px">${unit}</span></div>`
}
