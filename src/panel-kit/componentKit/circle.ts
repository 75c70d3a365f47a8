/** Fractions of a full turn begin at the top and grow clockwise. */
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

/** Where a point lies, seen from the centre: from 0 up to, but not including, 1. */
export function fractionAt({ x, y }: Point, centre: Point) {
  const fraction = Math.atan2(x - centre.x, centre.y - y) / TURN
  return (fraction + 1) % 1
}

const written = ({ x, y }: Point) => `${Number(x.toFixed(3))} ${Number(y.toFixed(3))}`

/** The outline from one fraction on to another, or back to a smaller one; it goes on from where the path stands. */
export function arcTo(centre: number, radius: number, from: number, to: number) {
  const size = Number(radius.toFixed(3))
  const piece = (fraction: number) =>
    `A${size} ${size} 0 0 ${to > from ? 1 : 0} ${written(pointAt(centre, radius, fraction))}`
  // In pieces of less than half a turn: the two ends of a whole circle are one point, and nothing would be drawn.
  const pieces = Math.max(1, Math.ceil(Math.abs(to - from) * 2.5))
  return Array.from({ length: pieces }, (_, i) => piece(from + ((to - from) * (i + 1)) / pieces)).join('')
}

/** Half a circle round to a point, turning clockwise. */
export const capTo = (radius: number, point: Point) =>
  `A${Number(radius.toFixed(3))} ${Number(radius.toFixed(3))} 0 0 1 ${written(point)}`

export const moveTo = (point: Point) => `M${written(point)}`
export const lineTo = (point: Point) => `L${written(point)}`

/** An open line along the circle; nothing between two ends that are one. */
export const arc = (centre: number, radius: number, from: number, to: number) =>
  to > from ? moveTo(pointAt(centre, radius, from)) + arcTo(centre, radius, from, to) : ''
