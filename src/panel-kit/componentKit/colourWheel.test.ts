/*
 * Checks that drawing and touching agree on the wheel: `sectorsOf` and `colourAtPoint` must place
 * the same colours in the same slots, with the colour tables of the demo as input.
 */
import { colorTemperatureColors, colouredColors } from '@/panel-kit/componentKit/demos/colourTables'
import { fractionAt, pointAt } from './circle'
import { colourAt, colourAtPoint, sectorsOf } from './colourWheel'

/**
 * With a radius of 100, a weight in percent is also a distance: `at(90, 0.5)` is the point (100,
 * 190).
 */
const circle = { centerX: 100, centerY: 100, radius: 100 }
const at = (weight: number, fraction: number) => pointAt(100, weight, fraction)

test('fractionAt finds the angle that pointAt was given', () => {
  for (const fraction of [0, 0.25, 0.5, 0.999]) {
    expect(fractionAt(at(80, fraction), { x: 100, y: 100 })).toBeCloseTo(fraction, 9)
  }
})

test('two empty slots are at the bottom of the ring', () => {
  const [group] = colorTemperatureColors
  const slots = Array.from({ length: 12 }, (_, slot) => colourAt(group, 2, slot))
  expect(slots).toEqual([...group.colors.slice(0, 5), undefined, undefined, ...group.colors.slice(5)])
  // Half a turn of 12 slots is the border of slots 5 and 6. Both are empty, so a rounding error in
  // the angle does no harm.
  expect(colourAtPoint(colorTemperatureColors, 2, circle, at(90, 0.5))).toBeUndefined()
  expect(sectorsOf(colorTemperatureColors, 2, 100)).toHaveLength(10)
})

test('a touch selects the colour that is drawn there', () => {
  const touchedColour = (weight: number, fraction: number) =>
    colourAtPoint(colouredColors, 0, circle, at(weight, fraction))
  expect(touchedColour(55, 0.01)).toEqual({ fill: colouredColors[1].colors[0], index: 1 })
  // 0.999 of 20 slots is 19.98, so the last one.
  expect(touchedColour(90, 0.999)).toEqual({ fill: colouredColors[4].colors[19], index: 4 })
  // An edge belongs to the inner ring. There is no colour between the centre and the rings, nor outside.
  expect(touchedColour(62, 0.25)?.index).toBe(1)
  expect(touchedColour(46, 0.25)).toBeUndefined()
  expect(touchedColour(101, 0.25)).toBeUndefined()
  expect(new Set(sectorsOf(colouredColors, 0, 100).map(({ fill }) => fill)).size).toBe(90)
})
