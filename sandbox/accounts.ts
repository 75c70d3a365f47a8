import { createHash, randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'
import { parsePhoneNumberFromString } from 'libphonenumber-js'
import { demos, families } from './families/index.ts'
import { languageOf } from './language.ts'
import type { World } from './world.ts'

/** Other services whose accounts lead into one of ours. */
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
  /** Who this is at other services. */
  external: Partial<Record<Provider, string>>
  /** WeChat's name for the person towards this app. */
  openid?: string
  /** How the app wants the first home of a new account to be called. */
  homeName: string
  /** The first profile is filled in. */
  profileDone: boolean
}

interface Session {
  uid: string
  refreshToken: string
  createdAt: number
  expiredAt: number
  /** Only good for looking at an external account and giving it a phone number. */
  limited?: boolean
}

export const [{ phone: DEMO_PHONE, email: DEMO_EMAIL = '' }] = demos
export const DEMO_PASSWORD = 'Mama1234'
/** The demo password, hashed ahead: every test makes a world. */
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

/** In which language to write to somebody. */
export const languageFor = ({ lang, phoneCode = '+86' }: Partial<Account> = {}) =>
  languageOf(lang || (phoneCode === '+86' ? 'zh' : 'en'))

/** Accounts and their sessions. */
class Accounts {
  readonly all = new Map<string, Account>()
  private readonly sessions = new Map<string, Session>()
  private readonly world: World
  private nextUid = 1001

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

  /** The account goes, and every session with it. */
  remove(uid: string) {
    this.all.delete(uid)
    for (const [token, session] of this.sessions) if (session.uid === uid) this.sessions.delete(token)
  }

  private find = (fits: (account: Account) => boolean) => [...this.all.values()].find(fits)

  byPhone = (phone: string) => this.find((account) => account.phone === phone && phone !== '')
  /** By prefix and number in one. */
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

  /** Opens a session; the answer holds what a login gives to the app. */
  open(uid: string, seconds = SESSION_SECONDS, limited = false) {
    const token = createHash('sha256').update(randomBytes(24)).digest('hex')
    const refreshToken = randomBytes(24).toString('hex')
    const createdAt = this.world.seconds()
    const session = { uid, refreshToken, createdAt, expiredAt: createdAt + seconds, limited }
    this.sessions.set(token, session)
    return { token, ...session }
  }

  /** Whoever was logged in stays so in another world, as if they had just come. */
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
  /** Also lets in an external account that has no phone number yet. */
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
