/*
 * Feeds `withoutSecrets` with objects, nested JSON, addresses, headers and cut-off texts. Each row
 * hides the word "hush" in a secret, so one check finds what is left of it, and the second entry
 * must survive.
 */
import { withoutSecrets } from './withoutSecrets'

// In the row with `captchaShown`, the names have quotes but two values have none: `true` holds no
// digit and stays, while `4711` becomes `***`.
test.each([
  [{ ssid: 'home', wifiPassword: 'hush-1' }, 'home'],
  [{ list: [{ refresh_token: 'hush-1', uid: '7' }] }, '"uid":"7"'],
  [{ body: JSON.stringify({ data: JSON.stringify({ productSecret: 'hush-1', pk: 'a1' }) }) }, 'a1'],
  ['asked https://a.example/x?uid=7&accessToken=hush-1&page=2', 'page=2'],
  ['{"Authorization": "hush-1", "path": "app/user"}', 'app/user'],
  [{ body: JSON.stringify({ data: JSON.stringify({ pwd: 'a"b\\"hush', pk: 'a1' }) }) }, 'a1'],
  ['{"password":"a\\"hush\\\\","path":"app/user"}', '"path":"app/user"}'],
  [{ message: 'at https://a.example/x?token=a"hush', path: 'app/user' }, '"path":"app/user"}'],
  [{ message: 'wrong password: "a hush", try again' }, 'try again'],
  ['Authorization: Bearer hush\nAccept: text/html', 'Accept: text/html'],
  ['{"captcha":"hush","captchaShown":true,"verifyCode":4711', '"captchaShown":true,"verifyCode":***'],
  ['{"password":"hush that was cut off', 'password'],
  ["curl -H 'X-User-token: hush-1' -H 'X-Application-Id: 5a0d'", '5a0d'],
])('secrets are removed, the rest stays: %j', (value, kept) => {
  expect(withoutSecrets(value)).not.toContain('hush')
  expect(withoutSecrets(value)).toContain(kept)
})

// These pieces can begin a match again and again without completing it, which is where a pattern
// with too much backtracking becomes slow.
test.each(['x', '\\', '"', ' ', 'token', 'verif', 'token\\', 'token:', 'token="', '"token":"\\'])(
  'a long text of %j is searched quickly',
  (piece) => {
    // CPU time, which doesn't depend on how busy the computer is.
    const begin = process.cpuUsage()
    withoutSecrets(piece.repeat(1_000_000 / piece.length))
    // `cpuUsage` counts microseconds, so the limit is one second for about a million characters.
    expect(process.cpuUsage(begin).user).toBeLessThan(1_000_000)
  },
)

// `JSON.stringify` throws for an object that contains itself, and `String` takes over. For
// undefined it returns undefined, which becomes an empty text.
test('values that can’t be written as JSON don’t throw', () => {
  const ring: Record<string, unknown> = {}
  ring.self = ring
  expect(withoutSecrets(ring)).toBe('[object Object]')
  expect(withoutSecrets(undefined)).toBe('')
})
