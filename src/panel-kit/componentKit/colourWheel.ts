import { arcTo, capTo, fractionAt, lineTo, moveTo, type Point, pointAt } from './circle'

/** A ring of equal sectors, or a disc of them if the inner radius is 0. */
export interface ColourGroup {
  colors: string[]
  /** Its edges in percent of the wheel's radius. */
  innerRadiusWeight: number
  outerRadiusWeight: number
}

export interface Circle {
  centerX: number
  centerY: number
  radius: number
}

export interface Sector {
  fill: string
  path: string
}

const slotsOf = (group: ColourGroup, blank: number) => group.colors.length + blank
/** The first empty slot: the gap is at the bottom of the ring. */
const gapOf = (group: ColourGroup) => Math.ceil(group.colors.length / 2)

/** The colour in a slot; undefined in the gap. */
export function colourAt(group: ColourGroup, blank: number, slot: number): string | undefined {
  const gap = gapOf(group)
  if (slot < gap) return group.colors[slot]
  return slot < gap + blank ? undefined : group.colors[slot - blank]
}

function outline(group: ColourGroup, blank: number, slot: number, radius: number) {
  const slots = slotsOf(group, blank)
  const [from, to] = [slot / slots, (slot + 1) / slots]
  const outer = (radius * group.outerRadiusWeight) / 100
  const inner = (radius * group.innerRadiusWeight) / 100
  if (!inner) {
    return `${moveTo(pointAt(radius, outer, from))}${arcTo(radius, outer, from, to)}${lineTo({ x: radius, y: radius })}Z`
  }
  // The ring's ends at the gap are round.
  const gap = gapOf(group)
  const cap = (outer - inner) / 2
  const [innerEnd, outerStart] = [pointAt(radius, inner, to), pointAt(radius, outer, from)]
  return [
    moveTo(outerStart),
    arcTo(radius, outer, from, to),
    blank > 0 && slot === gap - 1 ? capTo(cap, innerEnd) : lineTo(innerEnd),
    arcTo(radius, inner, to, from),
    blank > 0 && slot === gap + blank ? capTo(cap, outerStart) : 'Z',
  ].join('')
}

/** Every sector of the wheel, from the centre outwards. */
export const sectorsOf = (groups: ColourGroup[], blank: number, radius: number): Sector[] =>
  groups.flatMap((group) =>
    Array.from({ length: slotsOf(group, blank) }, (_, slot) => ({
      fill: colourAt(group, blank, slot),
      path: outline(group, blank, slot, radius),
    })).filter((sector): sector is Sector => sector.fill !== undefined),
  )

/** The colour at a point, and the index of its group. */
export function colourAtPoint(groups: ColourGroup[], blank: number, circle: Circle, point: Point) {
  const centre = { x: circle.centerX, y: circle.centerY }
  const distance = Math.hypot(point.x - centre.x, point.y - centre.y)
  if (distance > circle.radius) return undefined
  const weight = (distance / circle.radius) * 100
  const index = groups.findIndex(
    ({ innerRadiusWeight, outerRadiusWeight }) => innerRadiusWeight < weight && weight <= outerRadiusWeight,
  )
  if (index < 0) return undefined
  const slot = Math.floor(fractionAt(point, centre) * slotsOf(groups[index], blank))
  const fill = colourAt(groups[index], blank, slot)
  return fill === undefined ? undefined : { fill, index }
}
