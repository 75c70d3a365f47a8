/*
 * Lists the other brands whose appliances can be added, and keeps the accounts linked at them. The
 * brands are constant: some say what they make, others carry product keys from the settings. The
 * linked accounts are state of a world and are reached through `linkedAccounts(world)`. Linking
 * gives an account three appliances at once, but `inHome` finds it only after a `homeId` has been
 * set on the stored object.
 */
import settings from '../settings/sandbox.json' with { type: 'json' }
import type { Words } from './language.ts'
import type { World } from './world.ts'

const { warmerW60, makerN66, steriliserH66 } = settings.products

/** Another brand, whose appliances the app can add. */
export interface Maker {
  id: number
  key: string
  name: Words
  /** Its products, for a brand whose accounts can be linked. */
  makes?: Words
  /** 1: not open yet. */
  status?: number
  productKeys?: string[]
}

/** The app's key for products without a brand, the same in every language. */
export const UNBRANDED = '通用品牌'

const LAMPS = { zh: '小夜灯', en: 'night light' }

const list: Omit<Maker, 'id'>[] = [
  { key: 'acorn', name: { zh: '橡果之家', en: 'Acorn Rooms' }, makes: { zh: '窗帘', en: 'curtain' } },
  { key: 'brook', name: { zh: '小溪加湿', en: 'Brookside' }, makes: { zh: '加湿器', en: 'humidifier' } },
  {
    key: 'cloudberry',
    name: { zh: '云莓净化', en: 'Cloudberry' },
    makes: { zh: '净化器', en: 'air purifier' },
  },
  { key: 'daisy', name: { zh: '雏菊餐桌', en: 'Daisy Table' }, productKeys: [warmerW60.productKey] },
  { key: 'ember', name: { zh: '暖暖小屋', en: 'Ember Cabin' }, makes: { zh: '取暖器', en: 'heater' } },
  { key: 'halfmoon', name: { zh: '半月夜灯', en: 'Halfmoon Lights' }, makes: LAMPS },
  {
    key: 'kite',
    name: { zh: '风筝看护', en: 'Kite Monitors' },
    makes: { zh: '看护器', en: 'monitor' },
    status: 1,
  },
  { key: 'marble', name: { zh: '弹珠体重秤', en: 'Marble Scales' }, makes: { zh: '体重秤', en: 'scales' } },
  { key: 'pebble', name: { zh: '卵石浴室', en: 'Pebble Baths' }, makes: { zh: '水温计', en: 'thermometer' } },
  { key: 'sevenstars', name: { zh: '七星音乐', en: 'Seven Stars' }, makes: { zh: '音箱', en: 'speaker' } },
  { key: 'tulip', name: { zh: '郁金香厨房', en: 'Tulip Kitchen' }, productKeys: [steriliserH66.productKey] },
  { key: 'nine', name: { zh: '9号房间', en: '9th Room' }, makes: LAMPS },
  { key: UNBRANDED, name: { zh: UNBRANDED, en: 'Other brands' }, productKeys: [makerN66.productKey] },
]

/**
 * Ids follow from the position: acorn gets 301, brook 302, the unbranded entry 313. An entry put
 * in the middle shifts the ids of those after it.
 */
export const makers: Maker[] = list.map((maker, i) => ({ id: 301 + i, ...maker }))

/** Accounts at these brands. The first has characters with a meaning in URLs. */
export const PEOPLE = ['mum+dad&co@example.com', 'grandma@example.com']

interface MakerAppliance {
  sno: string
  room: Words
  /** Null when somebody else has bound the appliance. */
  mac: string | null
  hide: boolean
}

interface LinkedAccount {
  uid: string
  maker: Maker
  muserId: string
  /** Set when the app first asks for its appliances. */
  homeId?: number
  appliances: MakerAppliance[]
}

class LinkedAccounts {
  private all: LinkedAccount[] = []
  /**
   * Counts appliances across all accounts and isn't lowered by `unlink`, so a serial number
   * doesn't come back within one world.
   */
  private count = 0

  link(uid: string, maker: Maker, muserId: string) {
    // Linking the same account again returns the stored one, with its `homeId` and hidden
    // appliances as they were.
    const known = this.find(uid, maker.key, muserId)
    if (known) return known
    // The first account, if at acorn, gets maker301-1 to maker301-3; one at brook after it goes on
    // with maker302-4.
    const sno = () => `maker${maker.id}-${++this.count}`
    const account: LinkedAccount = {
      uid,
      maker,
      muserId,
      appliances: [
        { sno: sno(), room: { zh: '婴儿房', en: 'Nursery' }, mac: 'B0C1D2000001', hide: false },
        { sno: sno(), room: { zh: '走廊', en: 'Hall' }, mac: 'B0C1D2000002', hide: true },
        { sno: sno(), room: { zh: '隔壁家', en: 'Next door' }, mac: null, hide: false },
      ],
    }
    this.all.push(account)
    return account
  }

  find(uid: string, key?: string, muserId?: string) {
    // All three must match, so a call without `key` or `muserId` finds nothing; it doesn't widen
    // the search.
    return this.all.find((one) => one.uid === uid && one.maker.key === key && one.muserId === muserId)
  }

  inHome(uid: string, homeId: number) {
    return this.all.filter((one) => one.uid === uid && one.homeId === homeId)
  }

  unlink(account: LinkedAccount) {
    // Compares objects, not fields: the account has to be the one that `link` or `find` returned.
    this.all = this.all.filter((one) => one !== account)
  }

  hide(uid: string, snos: string[], hide: boolean) {
    // Looks only through this user's accounts, so serial numbers of somebody else's appliances are
    // ignored.
    for (const one of this.all
      .filter((account) => account.uid === uid)
      .flatMap(({ appliances }) => appliances)) {
      if (snos.includes(one.sno)) one.hide = hide
    }
  }
}

export const linkedAccounts = (world: World) => world.slice('linked accounts', () => new LinkedAccounts())
