/*
 * Red 10 and 20 both give 0 when shifted right by five bits, so they share a group with the
 * average 15; 255 and 250 give 7.
 */
import { countColours } from './swatches'

test('similar pixels count as one colour, transparent ones are skipped', () => {
  const clear = [255, 255, 255, 0]
  const pixels = [[10, 0, 0, 255], [20, 0, 0, 255], [255, 250, 250, 255], clear, clear, clear].flat()
  expect(countColours(pixels, 4)).toEqual([
    { rgb: [15, 0, 0], population: 2 },
    { rgb: [255, 250, 250], population: 1 },
  ])
})
