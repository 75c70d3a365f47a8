/*
 * Stores who is told about an appliance's alarms and by which ways, and works out the numbers to
 * message and call. One Alarms object for each world holds settings of single alarms, the ways for
 * a whole appliance, extra phone numbers, and documents that panels save. The first three belong
 * to an account and an appliance together, while documents belong to the appliance alone. Handlers
 * look up the appliance for the caller before they touch what is stored for it, and
 * numbersToNotify combines these settings with the home's contacts.
 */
import type { Account } from '../accounts.ts'
import type { Appliance } from '../appliances/appliance.ts'
import { applianceFor, appliances } from '../appliances/appliances.ts'
import { homes } from '../homes.ts'
import { type Call, caller, FORBIDDEN, fail, ok, Refusal, type Resource, readBody } from '../http.ts'
import type { World } from '../world.ts'
import { notices } from './notices.ts'
import { bySno } from './records.ts'

const TAKEN = 1300014

type Fields = Record<string, any>
type Kind = 'contacts' | 'preset' | 'infrared'

/**
 * The account and serial number are kept beside the fields, so that lookups don't depend on what a
 * request put into fields.
 */
interface StoredSetting {
  id: number
  uid: string
  sno: string
  fields: Fields
}

class Alarms {
  /** Settings of single alarms, by account. */
  notices: StoredSetting[] = []
  /** The ways by which an account is notified of an appliance's alarms. */
  readonly switches: StoredSetting[] = []
  /** Numbers that an account wants to be written to and called at alarms of an appliance. */
  phones: StoredSetting[] = []
  /** Data that panels store for an appliance, by its serial number. */
  readonly documents: Record<Kind, Map<string, unknown>> = {
    contacts: new Map(),
    preset: new Map(),
    infrared: new Map(),
  }
  /**
   * One counter serves the notices, switches and phones, so an id is not repeated among them.
   */
  private nextId = 1
  /**
   * An arrow function, because handlers take it out of the object and call it on its own; a method
   * would lose this there.
   */
  newId = () => this.nextId++
}

/** The ways by which accounts are notified of alarms until they choose others. */
const WAYS = { jgNotice: true, smsNotice: false, callNotice: false }
/**
 * Lays the stored choices over the defaults, so a choice that was never made keeps its default.
 * With only smsNotice true stored, the result is jgNotice true, smsNotice true and callNotice
 * false. Without an entry the defaults come back in a new object.
 */
export const waysOf = (world: World, uid: string, sno: string): typeof WAYS => ({
  ...WAYS,
  ...alarms(world).switches.find((one) => one.uid === uid && one.sno === sno)?.fields,
})

const phonesOf = (world: World, uid: string, sno: string) =>
  alarms(world).phones.filter((phone) => phone.uid === uid && phone.sno === sno)

/**
 * The numbers that get messages and calls: those set for the appliance, else the account's, and the home's contacts.
 */
export function numbersToNotify(world: World, { uid, phone }: Account, appliance: Appliance) {
  // The first of the account's homes that contains the appliance; without one, no contacts are
  // added.
  const home = homes(world)
    .of(uid)
    .find((one) => homes(world).contents(one).includes(appliance))
  const ofHome = (home?.contacts ?? []).map(({ areaCode = '', mobile }) => `${areaCode}${mobile}`)
  const listed = phonesOf(world, uid, appliance.sno).map(({ fields }) => fields.mobile as string)
  // The account's phone is only a fallback: a single number listed for the appliance replaces it.
  // The filter drops a missing phone.
  const own = listed.length ? listed : [phone].filter(Boolean)
  const ways = waysOf(world, uid, appliance.sno)
  const setting = notices(world).settingOf(uid)
  const numbers = (way: 'smsNotice' | 'callNotice') => {
    // Two settings decide separately: the ways of the appliance switch the account's numbers, and
    // the account's general setting switches the home's contacts. With smsNotice on for the
    // appliance but off in general, messages go to the own numbers only.
    const all = new Set([...(ways[way] ? own : []), ...(setting[way] ? ofHome : [])])
    // Only the prefix +86 is removed, so +86100 becomes 100 while numbers with other prefixes stay
    // whole.
    return [...all].map((number) => number.replace(/^\+86/, ''))
  }
  return { written: numbers('smsNotice'), called: numbers('callNotice') }
}

const alarms = (world: World) => world.slice('alarms', () => new Alarms())

/** Who is notified of an appliance's alarms and how, and other data that its panel stores on the servers. */
export const deviceAlarms: Resource = (app, world) => {
  // The id comes last, so that an id among the stored fields can't replace the real one.
  const withId = ({ id, fields }: StoredSetting) => ({ ...fields, id })

  // --- Single alarms

  const NOTICES = '/aep/app/device/notice_settings'
  const add = (uid: string, fields: Fields) => {
    // Called for its check alone: if it refuses the appliance, the call ends before anything is
    // stored.
    bySno(world(), uid, fields.sno, 'view')
    const entry = { id: alarms(world()).newId(), uid, sno: fields.sno, fields }
    alarms(world()).notices.push(entry)
    return withId(entry)
  }
  const find = (c: Call) => {
    const { uid } = caller(c, world())
    const id = Number(c.req.param('id'))
    // Compares the account as well, so the id of another account's setting is answered like one
    // that doesn't exist.
    const entry = alarms(world()).notices.find((one) => one.uid === uid && one.id === id)
    if (!entry) throw new Refusal(FORBIDDEN, '设置不存在')
    return entry
  }
  app.get(`${NOTICES}/:sno`, (c) => {
    const { uid } = caller(c, world())
    const { sno } = bySno(world(), uid, c.req.param('sno'), 'view')
    const own = alarms(world()).notices.filter((entry) => entry.uid === uid && entry.sno === sno)
    return ok(c, own.map(withId))
  })
  app.post(NOTICES, async (c) => ok(c, add(caller(c, world()).uid, await readBody(c))))
  app.post(`${NOTICES}/batch`, async (c) => {
    const { uid } = caller(c, world())
    const list: Fields[] = await readBody(c)
    return ok(
      c,
      list.map((fields) => add(uid, fields)),
    )
  })
  app.put(`${NOTICES}/:id`, async (c) => {
    const entry = find(c)
    const { enable, cid, name, type } = await readBody(c)
    // Only these four change, and the serial number stays as it was. One that is missing from the
    // body overwrites the stored value with undefined, so a request has to send all four.
    Object.assign(entry.fields, { enable, cid, name, type })
    return ok(c)
  })
  app.delete(`${NOTICES}/:id`, (c) => {
    const gone = find(c)
    // Puts a new array in place of the old one, so code must read notices from the Alarms object
    // each time and not hold on to the array.
    alarms(world()).notices = alarms(world()).notices.filter((entry) => entry !== gone)
    return ok(c)
  })

  /** The alarms that appliances of a product can report. */
  app.get('/aep/app/product/:productKey/conditions', (c) => {
    caller(c, world())
    const { productKey } = c.req.param()
    // Any appliance of the product will do, whoever has it, since only the points of its model
    // matter. If there is none, the list of conditions is empty.
    const model = [...appliances(world()).all.values()].find((one) => one.productKey === productKey)?.model
    // The whole name has to match, so fault_time would not count. The ids below are positions in
    // this list: with the points error and fault in that order, error gets 1 and fault gets 2.
    const faults = Object.keys(model?.points ?? {}).filter((name) => /^(fault|error|error_code)$/.test(name))
    const name = c.get('language') === 'en' ? 'Fault' : '故障'
    return ok(
      c,
      faults.map((attr, at) => ({ id: at + 1, attr, name, type: 'fault' })),
    )
  })

  // --- All alarms of an appliance

  const HOMES = '/aep/app/smart_home/homes'
  app.get(`${HOMES}/getSingleDeviceNoticeSetting`, (c) => {
    const { uid } = caller(c, world())
    const { productKey = '', mac = '' } = c.req.query()
    const { sno } = applianceFor(world(), uid, productKey, mac, 'view')
    const { switches, newId } = alarms(world())
    let entry = switches.find((one) => one.uid === uid && one.sno === sno)
    if (!entry) {
      // Reading creates the entry, because the route that changes the ways finds it only by the id
      // returned here. The defaults are copied, since that route writes into fields and would
      // otherwise change WAYS for everyone.
      entry = { id: newId(), uid, sno, fields: { ...WAYS } }
      switches.push(entry)
    }
    return ok(c, withId(entry))
  })
  app.post(`${HOMES}/singleDeviceNoticeSetting`, async (c) => {
    const { uid } = caller(c, world())
    // Takes the id out of the body, so that only the ways are merged into the stored fields.
    const { id, ...fields } = await readBody(c)
    const entry = alarms(world()).switches.find((one) => one.uid === uid && one.id === id)
    if (!entry) throw new Refusal(FORBIDDEN, '设置不存在')
    Object.assign(entry.fields, fields)
    return ok(c)
  })

  app.get(`${HOMES}/singleDeviceAlarmMobileList`, (c) => {
    const { uid } = caller(c, world())
    const { productKey = '', mac = '' } = c.req.query()
    return ok(c, phonesOf(world(), uid, applianceFor(world(), uid, productKey, mac, 'view').sno).map(withId))
  })
  app.post(`${HOMES}/addSingleDeviceAlarmMobile`, async (c) => {
    const { uid } = caller(c, world())
    const { productKey, mac, nickname, mobile, areaCode } = await readBody(c)
    const { sno } = applianceFor(world(), uid, productKey, mac, 'view')
    // Compares the number alone, so the same mobile with another area code is also refused, unlike
    // among a home's contacts.
    const isKnown = phonesOf(world(), uid, sno).some(({ fields }) => fields.mobile === mobile)
    if (isKnown) return fail(c, TAKEN, '联系人已存在')
    const { phones, newId } = alarms(world())
    phones.push({ id: newId(), uid, sno, fields: { nickname, mobile, areaCode } })
    return ok(c)
  })
  app.post(`${HOMES}/delSingleDeviceAlarmMobile`, async (c) => {
    const { uid } = caller(c, world())
    const ids: number[] = await readBody(c)
    const isMeant = (phone: StoredSetting) => phone.uid === uid && ids.includes(phone.id)
    // One id that belongs to the caller is enough; unknown ids beside it are passed over. The
    // refusal comes only when nothing would be deleted.
    if (!alarms(world()).phones.some(isMeant)) throw new Refusal(FORBIDDEN, '联系人不存在')
    alarms(world()).phones = alarms(world()).phones.filter((phone) => !isMeant(phone))
    return ok(c)
  })

  // --- Data of panels

  const document = (path: string, kind: Kind, of: (c: Call, uid: string) => Appliance, empty: unknown) => {
    // A function, so that each request reads the documents of the world at that moment and not
    // those from when the routes were set up.
    const documents = () => alarms(world()).documents[kind]
    app.get(path, (c) => ok(c, documents().get(of(c, caller(c, world()).uid).sno) ?? empty))
    app.post(path, async (c) => {
      const body = await readBody(c)
      // The serial number is the only key, so accounts that may reach the same appliance share one
      // document, and each save replaces it whole.
      documents().set(of(c, caller(c, world()).uid).sno, body)
      return ok(c, body)
    })
  }
  const ofSno = (c: Call, uid: string) => bySno(world(), uid, c.req.param('sno') ?? '', need(c))
  const ofMac = (c: Call, uid: string) =>
    applianceFor(world(), uid, c.req.param('productKey') ?? '', c.req.param('mac') ?? '', need(c))
  // Reading a document asks for 'view' and saving it for 'control'. The functions above can use
  // this before its definition because they run only when a request comes in.
  const need = (c: Call) => (c.req.method === 'GET' ? 'view' : 'control')
  // Each of these calls sets up a GET and a POST on one path. The last argument is what GET
  // returns until something has been saved: a list for contacts, an object for the other two.
  document('/aep/app/device/device_contacts_setting/:sno', 'contacts', ofSno, [])
  document('/aep/app/smart_home/devices/:sno/preset', 'preset', ofSno, {})
  document('/aep/app/smart_home/device/infraredConfig/:productKey/:mac', 'infrared', ofMac, {})
}
