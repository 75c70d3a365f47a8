import { accounts, languageFor } from '../accounts.ts'
import type { Appliance } from '../appliances/appliance.ts'
import { appliances } from '../appliances/appliances.ts'
import { registry } from '../appliances/registry.ts'
import { families } from '../families/index.ts'
import { caller, ok, type Resource, readBody } from '../http.ts'
import { timeText } from '../times.ts'
import { wallets } from '../wallets.ts'
import type { World } from '../world.ts'
import { numbersToNotify, waysOf } from './deviceAlarms.ts'
import { page } from './deviceLogs.ts'
import { notices } from './notices.ts'

/** An entry in the message log of one account's appliances. */
interface Entry {
  uid: string
  id: number
  title: string
  msgContent: string
  ctime: string
  isRead: boolean
}

const ALERT = 1
const FAULT = 2
const NOTICE = 3
const TEXTS = {
  [ALERT]: { zh: '有一条提醒，请看一下设备。', en: 'It needs you: please have a look at it.' },
  [FAULT]: { zh: '出现故障，请检查设备。', en: 'Something is wrong: please check it.' },
}

/** Results of sending a notice. */
const PUSHED = 0
const SENT = 1
const NOT_SENT = 2
const ANSWERED = 4
const NOT_CALLED = 5

const MINUTE = 60_000
const DAY = 24 * 60

/** Alerts and faults of the appliances: logs them and notifies each account by the ways that it has chosen. */
class Reports {
  private readonly log: Entry[] = []
  /** Alerts and faults that haven't ended: when they are reported again, no more notices are sent. */
  private readonly lasting = new Set<string>()
  private readonly world: World

  constructor(world: World) {
    this.world = world
    for (const family of families) {
      for (const { to, from, text, hoursAgo, read = false } of family.notices) {
        const { mac, model, name = '' } = family.appliances.find((appliance) => appliance.mac === from)!
        const source = { mac, pk: model.productKey, title: name, msgContent: text, msgType: NOTICE, read }
        this.write(to, source, hoursAgo)
        notices(world).add(to, source, hoursAgo)
      }
    }
    const report = (appliance: Appliance, { alerts = {}, faults = {} }) => {
      if (!appliance.online) return
      this.handle(appliance, ALERT, alerts)
      this.handle(appliance, FAULT, faults)
    }
    appliances(world).listeners.add({ report, presence() {}, bound() {}, upgrade() {} })
  }

  /** The account's log, the newest first, with offers from other people; these have the same id as their notice. */
  of(uid: string): Entry[] {
    const offers = notices(this.world)
      .of(uid)
      .filter(({ handle }) => handle === 1)
      .map(({ id, title, msgContent, ctime, read }) => ({ uid, id, title, msgContent, ctime, isRead: read }))
    return [...this.log.filter((entry) => entry.uid === uid), ...offers].sort((a, b) => b.id - a.id)
  }

  private handle(appliance: Appliance, kind: typeof ALERT | typeof FAULT, states: Record<string, boolean>) {
    for (const [name, isOn] of Object.entries(states)) {
      const key = `${appliance.id} ${kind} ${name}`
      const isNew = isOn && !this.lasting.has(key)
      if (isOn) this.lasting.add(key)
      else this.lasting.delete(key)
      if (isNew) for (const uid of appliance.users.keys()) this.notify(uid, appliance, kind)
    }
  }

  private notify(uid: string, appliance: Appliance, kind: typeof ALERT | typeof FAULT) {
    const { world } = this
    const { mac, productKey: pk, sno, model } = appliance
    const account = accounts(world).all.get(uid)
    const language = languageFor(account)
    const title = registry(world).place(uid, appliance).name || model.name[language]
    const source = { mac, pk, title, msgContent: TEXTS[kind][language], msgType: kind }
    this.write(uid, source)

    const { alarmMsg, errorMsg } = notices(world).settingOf(uid)
    if (!(kind === ALERT ? alarmMsg : errorMsg)) return
    const deliver = (type: number, result: number, consumer?: string) =>
      notices(world).add(uid, { ...source, type, result, consumer })
    deliver(0, PUSHED)
    if (waysOf(world, uid, sno).jgNotice && !this.isQuiet(uid)) deliver(2, PUSHED)
    if (!account) return
    const pay = (consumer: string, isCall: boolean) =>
      wallets(world).spend(account, { isCall, consumer, sno })
    const { written, called } = numbersToNotify(world, account, appliance)
    for (const number of written) deliver(1, pay(number, false) ? SENT : NOT_SENT, number)
    for (const number of called) deliver(3, pay(number, true) ? ANSWERED : NOT_CALLED, number)
  }

  private write(
    uid: string,
    { title, msgContent, read = false }: { title: string; msgContent: string; read?: boolean },
    hoursAgo = 0,
  ) {
    const ctime = timeText(this.world.now() - hoursAgo * 3600_000)
    this.log.unshift({ uid, id: notices(this.world).newId(), title, msgContent, ctime, isRead: read })
  }

  /** Whether it is a quiet hour for the account, in its own time zone. */
  private isQuiet(uid: string) {
    const { doNotDisturb, zone, ...hours } = notices(this.world).settingOf(uid)
    const { beginHour = 0, beginMinute = 0, endHour = 0, endMinute = 0 } = hours
    const now = (Math.floor(this.world.now() / MINUTE) + (zone ?? 0) * 60) % DAY
    const [begin, end] = [beginHour * 60 + beginMinute, endHour * 60 + endMinute]
    const isWithin = begin <= end ? now >= begin && now < end : now >= begin || now < end
    return Boolean(doNotDisturb) && isWithin
  }
}

const reports = (world: World) => world.slice('reports', () => new Reports(world))

/** The message centre: the log of all appliances of an account. */
export const messageCentre: Resource = (app, world) => {
  const CENTRE = '/aep/app/message_center'
  // The first call of any kind creates the log, which then listens to the appliances.
  app.use('/aep/*', async (_c, next) => {
    reports(world())
    await next()
  })

  app.get(`${CENTRE}/device_list`, (c) => {
    const { pageNum = 1, pageSize = 10 } = c.req.query()
    const list = reports(world()).of(caller(c, world()).uid)
    return ok(c, page(list, { current: Number(pageNum), size: Number(pageSize) }))
  })

  /** Marks entries of the log and notices as read: they share one series of ids. */
  app.post(`${CENTRE}/read`, async (c) => {
    const { uid } = caller(c, world())
    const { sourceIds } = await readBody(c)
    for (const entry of reports(world()).of(uid)) entry.isRead ||= sourceIds.includes(entry.id)
    for (const notice of notices(world()).of(uid)) notice.read ||= sourceIds.includes(notice.id)
    return ok(c)
  })
}
