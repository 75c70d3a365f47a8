/*
 * Covers the checks of the log-in form, the message for an unsuitable new password, and the stored
 * addresses of the terms.
 */
import { Toast } from '../toast'
import { checkPassword, getLicenseUrls, valideteInput } from './validators'

// An undefined kind selects the default pattern. In the last row digits fail as an e-mail address,
// yet the prefix stays visible, since that depends on the digits alone.
test.each([
  ['', '1234', undefined, [true, false, true]],
  ['13800138000', '123', undefined, [false, true, true]],
  ['anna@example.com', '1234', undefined, [false, false, false]],
  ['13800138000', '1234', 'email', [true, false, true]],
] as const)('account "%s" with code "%s" as %s', (account, code, kind, expected) => {
  const { phoneAndEmailError, codeError, showAreaCode } = valideteInput(account, code, kind)
  expect([phoneAndEmailError, codeError, showAreaCode]).toEqual(expected)
})

// "aB3de" has five characters, one too few.
test.each([
  ['abc', 'abd', 'Password does not match'],
  ['aB3de', 'aB3de', expect.stringContaining('6 to 32')],
  ['aB3def', 'aB3def', undefined],
])('a new password "%s" repeated as "%s"', (password, repeat, message) => {
  // Spying again returns the same mock, so without the reset the calls of earlier rows would be
  // counted.
  const error = jest.spyOn(Toast, 'error').mockReset()
  expect(checkPassword(password, repeat)).toBe(!message)
  expect(error.mock.calls).toEqual(message ? [[message]] : [])
})

test('the addresses of the terms are absent until they were fetched', async () => {
  expect((await getLicenseUrls()).user).toBeUndefined()
  localStorage.setItem('licenseUrls', '{"user":"https://a/u"}')
  expect((await getLicenseUrls()).user).toBe('https://a/u')
})
