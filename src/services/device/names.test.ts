/*
 * Shows that quotes and angle brackets are refused, while spaces and Chinese characters pass.
 */
import { checkName } from './names'

test.each([
  ['', false],
  ["Anna's pump", false],
  ['a<b', false],
  ['   ', true],
  ['客厅 的 泡奶机', true],
])('the name "%s" may be used: %s', (name, success) => {
  expect(checkName(name)).toEqual({ success, msg: success ? '' : expect.stringMatching(/./) })
})
