/*
 * Checks that version parts are compared as numbers, so 1.10.0 follows 1.9.0, and that missing or
 * unreadable parts decide nothing.
 */
import { isVersionLower } from './versions'

test.each([
  ['1.9.30', '1.9.31', true],
  ['1.9.31', '1.9.31', false],
  ['1.3.0', '1.2.9', false],
  ['1.9.0', '1.10.0', true],
  ['1.2', '1.2.1', false],
  ['1.2.3.1', '1.2.3.2', false],
  ['1.2.3-beta', '1.2.4', false],
  ['', '1.0.0', true],
  [undefined, '1.0.0', true],
])('%s is lower than %s: %s', (version, reference, lower) => {
  expect(isVersionLower(version, reference)).toBe(lower)
})
