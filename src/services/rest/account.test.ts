/*
 * Checks what the account calls hand to `aepRequest`, which is mocked along with the upload: the
 * path, the options and a last argument that is false once a call has its own headers, even empty
 * ones. `sent` reads the latest call, so it has to follow directly after the call under test. The
 * last test tries the account patterns on sample texts.
 */
import { AccountPatterns } from '../account/patterns'
import { aepRequest } from '../request/aepRequest'
import { accountInfo, getMobileCode, getMobileCodeV2, registerByMail } from './account'

jest.mock('../request/aepRequest')
jest.mock('../request/uploadFile')

const sent = () => jest.mocked(aepRequest).mock.lastCall
beforeEach(() => {
  // The account calls chain `then` on the answer, so the mock has to give a promise.
  jest.mocked(aepRequest).mockResolvedValue({ success: false })
})

test('a captcha is only sent with its text, and a purpose only if there is one', () => {
  getMobileCode({ mobile: '+861', captchaId: 'a', captchaCode: '' })
  expect(sent()).toEqual([
    'app/user/mobileCode',
    expect.objectContaining({ method: 'POST', body: { mobile: '+861', lang: 'zh' }, headers: {} }),
    false,
  ])
  // 0 is falsy but still a type; just `undefined` leaves the field out.
  getMobileCode({ mobile: '+861', type: 0 })
  expect(sent()?.[1]?.body).toEqual({ mobile: '+861', lang: 'zh', type: 0 })
  getMobileCodeV2({ mobile: '+861', codeToken: 't', captchaId: 'a', captchaCode: 'b' })
  expect(sent()?.[1]).toMatchObject({
    method: 'POST',
    body: { mobile: '+861', lang: 'zh', token: 't' },
    headers: { 'X-Quenmar-Captcha-Id': 'a', 'X-Quenmar-Captcha-Code': 'b' },
  })
  registerByMail({ account: 'a@b.cd', password: 'p', code: '1', homeName: 'h' })
  expect(sent()?.[1]?.body).not.toHaveProperty('lang')
})

test("a token from another service replaces the session's", () => {
  accountInfo('guest')
  expect(sent()).toEqual([
    'app/smart_home/users/detail',
    expect.objectContaining({ method: 'GET', headers: { Authorization: 'guest' } }),
    false,
  ])
  accountInfo()
  expect(sent()).toEqual(['app/smart_home/users/detail', expect.objectContaining({ method: 'GET' }), true])
})

// The long password has 33 characters and the same mix as "Secret12", so its length alone makes it
// fail.
test.each([
  ['phone', '13800000001', true],
  ['phone', '+8613800000001', false],
  ['email', 'a-b.c@mail.example.com and more', true],
  ['email', 'a@b', false],
  ['phoneAndEmail', 'abc1', true],
  ['phoneAndEmail', 'abc', false],
  ['password', 'Secret12', true],
  ['password', 'secret12', false],
  ['password', `Aa1${'x'.repeat(30)}`, false],
] as const)('%s: %s', (kind, text, fits) => {
  expect(AccountPatterns[kind].test(text)).toBe(fits)
})
