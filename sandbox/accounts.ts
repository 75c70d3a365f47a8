import { createHash, randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'
import { parsePhoneNumberFromString } from 'libphonenumber-js'
import { demos, families } from './families/index.ts'
import { languageOf } from './language.ts'
import type { World } from './world.ts'

/** Services whose accounts people can log in with. */
export type Provider = 'wechat' | 'google' | 'apple'

export interface Account {
  uid: string
  phone: string
  phoneCode: string
  email: string
  nickName: string
  /** An address, or the path of a picture on this server. */
  avatar: string
  passwordHash: string
  gender?: number
  identity?: number
  /** "YYYY-MM-DD" */
  birthday: string
  address: string
  lang: string
  /** The person's ids at these services. */
  external: Partial<Record<Provider, string>>
  /** WeChat's id of the person for this app. */
  openid?: string
  /** Name that the app has asked for at the first home of a new account. */
  homeName: string
  /** The person has saved the profile that the app asks for after the first log-in. */
  profileDone: boolean
}

interface Session {
  uid: string
  refreshToken: string
  createdAt: number
  expiredAt: number
  /** For an external account without a phone number: the session only serves to read it and to add a number. */
  limited?: boolean
}

export const [{ phone: DEMO_PHONE, email: DEMO_EMAIL = '' }] = demos
export const DEMO_PASSWORD = 'Mama1234'
/** Hash of the demo password: computing it for each test's world would take too long. */
const DEMO_HASH = '5b1f0c3a9d2e4f60:a1fbd4e9461524e415865addf9b7fb75b6b5086be8a2e92b6ce98522afe84771'
const SESSION_SECONDS = 7 * 24 * 3600
/** How long after its beginning a session can still be renewed. */
const REFRESH_SECONDS = 30 * 24 * 3600

const salted = (password: string, salt: string) => `${salt}:${scryptSync(password, salt, 32).toString('hex')}`

/** "+8613800000001" as prefix and number; the prefix is empty where no country is known. */
export function splitMobile(mobile: string) {
  const parsed = parsePhoneNumberFromString(mobile)
  return parsed
    ? { phoneCode: `+${parsed.countryCallingCode}`, phone: parsed.nationalNumber as string }
    : { phoneCode: '', phone: mobile }
}

export const mobileOf = ({ phoneCode, phone }: Account) => (phone ? phoneCode + phone : '')

/** The language of texts and notices to somebody. */
export const languageFor = ({ lang, phoneCode = '+86' }: Partial<Account> = {}) =>
  languageOf(lang || (phoneCode === '+86' ? 'zh' : 'en'))

/** Accounts and their sessions. */
class Accounts {
  readonly all = new Map<string, Account>()
  private readonly sessions = new Map<string, Session>()
  private readonly world: World
  /** The id of the next new account. It is above those of the families' people. */
  private nextUid = 9001

  constructor(world: World) {
    this.world = world
    for (const person of families.flatMap(({ people }) => people)) {
      this.add({ profileDone: true, ...(demos.includes(person) && { passwordHash: DEMO_HASH }), ...person })
    }
  }

  add(fields: Partial<Account>): Account {
    const account: Account = {
      uid: String(this.nextUid++),
      phone: '',
      phoneCode: '+86',
      email: '',
      nickName: '',
      avatar: '',
      passwordHash: '',
      birthday: '',
      address: '',
      lang: '',
      external: {},
      homeName: '',
      profileDone: false,
      ...fields,
    }
    this.all.set(account.uid, account)
    return account
  }

  /** Removes the account and its sessions. */
  remove(uid: string) {
    this.all.delete(uid)
    for (const [token, session] of this.sessions) if (session.uid === uid) this.sessions.delete(token)
  }

  private find = (fits: (account: Account) => boolean) => [...this.all.values()].find(fits)

  byPhone = (phone: string) => this.find((account) => account.phone === phone && phone !== '')
  /** Finds an account by its number with the prefix, such as "+8613800000001". */
  byMobile = (mobile: string) => this.find((account) => mobile !== '' && mobileOf(account) === mobile)
  byEmail = (email: string) => this.find((account) => account.email === email && email !== '')
  byExternal = (provider: Provider, id: string) =>
    this.find((account) => id !== '' && account.external[provider] === id)

  setPassword(account: Account, password: string) {
    account.passwordHash = salted(password, randomBytes(8).toString('hex'))
  }

  passwordFits(account: Account, password: string) {
    const [salt, hash] = account.passwordHash.split(':')
    if (!hash) return false
    return timingSafeEqual(Buffer.from(salted(password, salt)), Buffer.from(account.passwordHash))
  }

  /** Opens a session; returns what a log-in sends to the app. */
  open(uid: string, seconds = SESSION_SECONDS, limited = false) {
    const token = createHash('sha256').update(randomBytes(24)).digest('hex')
    const refreshToken = randomBytes(24).toString('hex')
    const createdAt = this.world.seconds()
    const session = { uid, refreshToken, createdAt, expiredAt: createdAt + seconds, limited }
    this.sessions.set(token, session)
    return { token, ...session }
  }

  /** Takes over the sessions of a former world, as if just opened. */
  takeOver(former: Accounts) {
    const createdAt = this.world.seconds()
    for (const [token, session] of former.sessions) {
      if (!this.all.has(session.uid)) continue
      this.sessions.set(token, { ...session, createdAt, expiredAt: createdAt + SESSION_SECONDS })
    }
  }

  close = (token: string) => this.sessions.delete(token)

  private behind(token: string, limited: boolean) {
    const session = this.sessions.get(token)
    if (!session || session.expiredAt <= this.world.seconds() || (session.limited && !limited))
      return undefined
    return this.all.get(session.uid)
  }

  bySession = (token: string) => this.behind(token, false)
  /** Like `bySession`, but also for an external account that has no phone number yet. */
  byAnySession = (token: string) => this.behind(token, true)

  /** A new session for an old one and its refresh token. */
  refresh(token: string, refreshToken: string) {
    const session = this.sessions.get(token)
    if (!session || session.limited || session.refreshToken !== refreshToken) return undefined
    if (session.createdAt + REFRESH_SECONDS <= this.world.seconds()) return undefined
    this.sessions.delete(token)
    return this.open(session.uid)
  }
}

export const accounts = (world: World) => world.slice('accounts', () => new Accounts(world))
