/*
 * Checks how saved measures become form texts and how typed texts become numbers again, or a
 * message.
 */
import { readMeasures, shownMeasures } from './measures'

const given = { weight: 3.456, height: 50.25, headCircumference: 35 }

test('unchanged values are saved without rounding, changed ones as they were typed', () => {
  const typed = shownMeasures(given)
  expect(typed).toEqual({ weight: '3.46', height: '50.3', headCircumference: '35' })
  expect(readMeasures(typed, given).measures).toEqual(given)
  // A decimal comma counts as a point, and 51.25 keeps both decimals although saved heights are
  // shown with one.
  expect(readMeasures({ ...typed, weight: '3,5', height: '51.25' }, given).measures).toEqual({
    weight: 3.5,
    height: 51.25,
    headCircumference: 35,
  })
})

test.each([
  [{ weight: '', height: '' }, '请输入有效体重'],
  [{ height: '0', headCircumference: '.' }, '请输入有效身高'],
  [{ headCircumference: '.' }, '请输入有效头围'],
])('%j can’t be saved: %s', (typed, fault) => {
  // With several bad fields, the first in form order gives the message.
  expect(readMeasures({ weight: '500', height: '50', headCircumference: '35', ...typed })).toEqual({ fault })
})
