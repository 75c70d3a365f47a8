import { createHash, randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'
import type { World } from './world.ts'

export interface Account {
  uid: string
  phone: string
  phoneCode: string
  email: string
  nickName: string
  avatar: string
  passwordHash: string
}

interface Session {
  uid: string
  refreshToken: string
  createdAt: number
  expiredAt: number
}

export const DEMO_PHONE = '13800000001'
const SESSION_SECONDS = 7 * 24 * 3600
/** So long a session can still be renewed, also when its token has run out. */
const REFRESH_SECONDS = 30 * 24 * 3600

const salted = (password: string, salt: string) => `${salt}:${scryptSync(password, salt, 32).toString('hex')}`

/** Accounts and their sessions. */
export class Accounts {
  readonly all = new Map<string, Account>()
  private readonly sessions = new Map<string, Session>()
  private readonly world: World

  constructor(world: World) {
    this.world = world
    this.add({ uid: '1001', phone: DEMO_PHONE, nickName: '小满妈妈' })
    this.add({ uid: '1002', phone: '13800000002', nickName: '小满爸爸' })
  }

  add(fields: Partial<Account>): Account {
    const account: Account = {
      uid: String(1001 + this.all.size),
      phone: '',
      phoneCode: '+86',
      email: '',
      nickName: '',
      avatar: '',
      passwordHash: '',
      ...fields,
    }
    this.all.set(account.uid, account)
    return account
  }

  byPhone = (phone: string) =>
    [...this.all.values()].find((account) => account.phone === phone && phone !== '')
  byEmail = (email: string) =>
    [...this.all.values()].find((account) => account.email === email && email !== '')

  setPassword(account: Account, password: string) {
    account.passwordHash = salted(password, randomBytes(8).toString('hex'))
  }

  passwordFits(account: Account, password: string) {
    const [salt, hash] = account.passwordHash.split(':')
    if (!hash) return false
    return timingSafeEqual(Buffer.from(salted(password, salt)), Buffer.from(account.passwordHash))
  }

  /** Opens a session; the answer holds what a login gives to the app. */
  open(uid: string, seconds = SESSION_SECONDS) {
    const token = createHash('sha256').update(randomBytes(24)).digest('hex')
    const refreshToken = randomBytes(24).toString('hex')
    const createdAt = this.world.seconds()
    const session = { uid, refreshToken, createdAt, expiredAt: createdAt + seconds }
    this.sessions.set(token, session)
    return { token, ...session }
  }

  close = (token: string) => this.sessions.delete(token)

  bySession(token: string) {
    const session = this.sessions.get(token)
    return session && session.expiredAt > this.world.seconds() ? this.all.get(session.uid) : undefined
  }

  /** A new session for an old one and its refresh token. */
  refresh(token: string, refreshToken: string) {
    const session = this.sessions.get(token)
    if (!session || session.refreshToken !== refreshToken) return undefined
    if (session.createdAt + REFRESH_SECONDS <= this.world.seconds()) return undefined
    this.sessions.delete(token)
    return this.open(session.uid)
  }
}

export const accounts = (world: World) => world.slice('accounts', () => new Accounts(world))
