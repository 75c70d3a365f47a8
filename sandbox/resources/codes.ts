import { randomBytes, randomInt } from 'node:crypto'
import { parsePhoneNumberFromString } from 'libphonenumber-js'
import { CAPTCHA_CHARACTERS, captchaPicture } from '../captchaPicture.ts'
import { type Call, fail, ok, Refusal, type Resource, readBody } from '../http.ts'
import { languageOf } from '../language.ts'
import type { World } from '../world.ts'

/** What a code is for: logging in, adding a phone number or address, or closing the account. */
export type Purpose = 'login' | 'bind' | 'delete'

interface SentCode {
  /** A phone number with its prefix, or an e-mail address. */
  to: string
  purpose: Purpose
  code: string
  sentAt: number
  expiresAt: number
  used: boolean
}

const MINUTE = 60_000
const BAD_REQUEST = 504
const CAPTCHA_REQUIRED = 610
const CAPTCHA_WRONG = 1000018
const CAPTCHA_WRONG_BEFORE = 611
const CAPTCHA_EXPIRED = 612
const TOO_OFTEN = 8000005
const MAX_TRIES = 5
/** Unused codes within ten minutes after which the server asks for a captcha. */
const CODES_BEFORE_CAPTCHA = 3

interface Captcha {
  text: string
  expiresAt: number
  tries: number
}

/** The codes that were "sent", and the captchas and tokens that sending needs. */
class Codes {
  /** The newest last. */
  readonly sent: SentCode[] = []
  /** Asks for a captcha before every message. */
  captchaAlways = false
  readonly captchas = new Map<string, Captcha>()
  private readonly tokens = new Set<string>()
  private readonly tries = new Map<SentCode, number>()
  private readonly world: World

  constructor(world: World) {
    this.world = world
  }

  last = (to: string, purpose: Purpose = 'login') =>
    this.sent.findLast((entry) => entry.to === to && entry.purpose === purpose)

  send(to: string, purpose: Purpose) {
    const sentAt = this.world.now()
    const before = this.last(to, purpose)
    if (before && !before.used && sentAt - before.sentAt < MINUTE)
      throw new Refusal(TOO_OFTEN, 'Too many codes')
    const code = String(randomInt(10_000)).padStart(4, '0')
    this.sent.push({ to, purpose, code, sentAt, expiresAt: sentAt + 5 * MINUTE, used: false })
  }

  /** Uses up a code; ends the call with one of the two refusals when it is wrong or has expired. */
  take(to: string, purpose: Purpose, code: string, refusals: { wrong: number; expired: number }) {
    const entry = this.last(to, purpose)
    const tries = entry ? (this.tries.get(entry) ?? 0) + 1 : 0
    if (entry) this.tries.set(entry, tries)
    if (!entry || entry.used || (entry.code !== code && tries <= MAX_TRIES)) {
      throw new Refusal(refusals.wrong, 'The code is wrong')
    }
    if (entry.expiresAt <= this.world.now() || tries > MAX_TRIES) {
      throw new Refusal(refusals.expired, 'The code has expired')
    }
    entry.used = true
  }

  newToken() {
    const token = randomBytes(16).toString('hex')
    this.tokens.add(token)
    return token
  }

  takeToken = (token: string) => this.tokens.delete(token)

  newCaptcha() {
    const captchaId = randomBytes(8).toString('hex')
    const text = Array.from(
      { length: 4 },
      () => CAPTCHA_CHARACTERS[randomInt(CAPTCHA_CHARACTERS.length)],
    ).join('')
    this.captchas.set(captchaId, { text, expiresAt: this.world.now() + 5 * MINUTE, tries: 0 })
    return { captchaId, captchaImage: `data:image/png;base64,${captchaPicture(text).toString('base64')}` }
  }

  /** Ends the call if a captcha is needed and missing, expired or wrong. */
  passCaptcha(to: string, id: string, text: string, wrong: number) {
    const recent = this.sent.filter(
      (entry) => entry.to === to && !entry.used && this.world.now() - entry.sentAt < 10 * MINUTE,
    )
    if (!this.captchaAlways && recent.length < CODES_BEFORE_CAPTCHA) return
    if (!id || !text) throw new Refusal(CAPTCHA_REQUIRED, 'A captcha is needed')
    const captcha = this.captchas.get(id)
    if (!captcha || captcha.expiresAt <= this.world.now() || captcha.tries >= MAX_TRIES) {
      throw new Refusal(CAPTCHA_EXPIRED, 'The captcha has expired')
    }
    captcha.tries += 1
    if (captcha.text !== text.toUpperCase()) throw new Refusal(wrong, 'The captcha is wrong')
    this.captchas.delete(id)
  }
}

export const codes = (world: World) => world.slice('codes', () => new Codes(world))

const PURPOSES: Record<number, Purpose> = { 2: 'bind', 3: 'delete' }

function sendToPhone(c: Call, world: World, { mobile, lang, type }: any, wrong: number) {
  if (!parsePhoneNumberFromString(String(mobile))?.isPossible()) {
    c.set('language', languageOf(lang))
    return fail(c, BAD_REQUEST, '手机号格式不正确')
  }
  const allCodes = codes(world)
  const header = (name: string) => c.req.header(`x-quenmar-captcha-${name}`) ?? ''
  allCodes.passCaptcha(mobile, header('id'), header('code'), wrong)
  allCodes.send(mobile, PURPOSES[type] ?? 'login')
  return ok(c)
}

/** Codes by text message and e-mail, and the captchas before them. */
export const verification: Resource = (app, world) => {
  app.get('/aep/app/captcha/gen', (c) => ok(c, codes(world()).newCaptcha()))

  app.get('/aep/app/user/codeToken', (c) => ok(c, codes(world()).newToken()))

  app.post('/aep/app/user/mobileCode', async (c) =>
    sendToPhone(c, world(), await readBody(c), CAPTCHA_WRONG_BEFORE),
  )

  app.post('/aep/app/user/v2/mobileCode', async (c) => {
    const body = await readBody(c)
    if (!codes(world()).takeToken(body.token)) return fail(c, BAD_REQUEST, 'The code token is not valid')
    return sendToPhone(c, world(), body, CAPTCHA_WRONG)
  })

  app.post('/aep/app/user/mailCode', async (c) => {
    const { mail, type, lang } = await readBody(c)
    c.set('language', languageOf(lang))
    if (!/^[^@\s]+@[^@\s]+\.[^@\s]+$/.test(mail)) return fail(c, BAD_REQUEST, '邮箱格式不正确')
    codes(world()).send(mail, PURPOSES[type] ?? 'login')
    return ok(c)
  })
}
