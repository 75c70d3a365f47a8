/** Angles in this file are fractions of a full turn, clockwise from the top. */
const TURN = 2 * Math.PI

export interface Point {
  x: number
  y: number
}

/** A point of a circle around (`centre`, `centre`). */
export const pointAt = (centre: number, radius: number, fraction: number): Point => ({
  x: centre + radius * Math.sin(fraction * TURN),
  y: centre - radius * Math.cos(fraction * TURN),
})

/** The angle at which a point lies, seen from the centre: from 0 up to, but not including, 1. */
export function fractionAt({ x, y }: Point, centre: Point) {
  const fraction = Math.atan2(x - centre.x, centre.y - y) / TURN
  return (fraction + 1) % 1
}

const coordinates = ({ x, y }: Point) => `${Number(x.toFixed(3))} ${Number(y.toFixed(3))}`

/** SVG path commands for an arc, clockwise if `to` is greater than `from`. The path must already be at `from`. */
export function arcTo(centre: number, radius: number, from: number, to: number) {
  const size = Number(radius.toFixed(3))
  const piece = (fraction: number) =>
    `A${size} ${size} 0 0 ${to > from ? 1 : 0} ${coordinates(pointAt(centre, radius, fraction))}`
  // Split into arcs of less than half a turn: SVG draws nothing for an arc that ends where it begins, as a circle does.
  const pieces = Math.max(1, Math.ceil(Math.abs(to - from) * 2.5))
  return Array.from({ length: pieces }, (_, i) => piece(from + ((to - from) * (i + 1)) / pieces)).join('')
}

/** SVG path command for a semicircle to a point, clockwise. */
export const capTo = (radius: number, point: Point) =>
  `A${Number(radius.toFixed(3))} ${Number(radius.toFixed(3))} 0 0 1 ${coordinates(point)}`

export const moveTo = (point: Point) => `M${coordinates(point)}`
export const lineTo = (point: Point) => `L${coordinates(point)}`

/** The SVG path of an arc; empty unless `to` is greater than `from`. */
export const arc = (centre: number, radius: number, from: number, to: number) =>
  to > from ? moveTo(pointAt(centre, radius, from)) + arcTo(centre, radius, from, to) : ''
