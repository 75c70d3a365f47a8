/*
 * Keeps the pumpings of a world and serves them as lists, sums and weekly reports. The store fills
 * itself with invented pumpings for the families when it is built; later ones come from finished
 * appliance tasks, from panels and from entries by hand. Finished tasks are not pushed: `all`
 * fetches them, so every read or change goes through it first. Handlers then narrow the list by
 * account or appliance and by time before they page it or add it up.
 */
import { appliances } from '../appliances/appliances.ts'
import { models } from '../appliances/models.ts'
import { families } from '../families/index.ts'
import { pumpingYear, type Session, yearEnds } from '../families/pumpingYear.ts'
import { type Call, caller, FORBIDDEN, ok, Refusal, type Resource, readBody } from '../http.ts'
import { local, timeText } from '../times.ts'
import type { World } from '../world.ts'
import {
  bare,
  enveloped,
  isAmount,
  isMoment,
  isNumber,
  isText,
  listOf,
  optional,
  shape,
} from './bodyChecks.ts'
import { page, timeOf } from './deviceLogs.ts'
import { makerRecords } from './makerRecords.ts'
import { addedUp, bySno, isFrom, knownNames, type Range, Records, sums, within } from './records.ts'

const HOUR = 3600 * 1000
const DAY = 24 * HOUR

/** One pumping: millilitres, seconds, and when it ended. */
interface Pumping extends Partial<Pick<Session, 'mode' | 'level' | 'boosted'>> {
  id: number
  uid: string
  /** Empty for a pumping that was entered by hand. */
  sno: string
  productKey?: string
  leftMilkAmount: number
  rightMilkAmount: number
  duration: number
  time: number
  /**
   * Empty for entries by hand and also for the invented pumpings, which therefore never merge with
   * a report.
   */
  from: ('appliance' | 'panel')[]
}

/**
 * Names that can be added up. `sum` isn't stored; `all` works it out for each entry.
 */
const AMOUNTS = ['sum', 'leftMilkAmount', 'rightMilkAmount', 'duration'] as const

class PumpRecords {
  private readonly records = new Records<Pumping>()
  private readonly world: World
  /**
   * Index of the first finished task that hasn't been read yet. It only moves forward, so each
   * task is taken in once.
   */
  private nextTask = 0

  constructor(world: World) {
    // Must be set before the families are filled in, because `pumpOf` reads it.
    this.world = world
    for (const { people, reports } of families) {
      this.begin(people[0].uid)
      for (const [uid, year] of Object.entries(reports)) {
        if (year !== 'no pumpings') this.addYear(uid, year === 'a year with milk boost')
      }
    }
  }

  /**
   * A pumping about every five hours for some weeks, with more milk in the mornings; the first ones from a former pump.
   */
  private begin(uid: string) {
    const pump = this.pumpOf(uid)
    if (!pump) return
    const former = { sno: `${pump.sno}-0`, productKey: models.pump64.productKey }
    // 153 steps of 5 hours, starting 32 days (768 hours) ago, put the last pumping 760 hours after
    // the start, so 8 hours before now. The first 30 steps, a little over 6 days, belong to the
    // former pump.
    for (let i = 0; i < 153; i++) {
      const { sno, productKey } = i < 30 ? former : pump
      const time = this.world.now() - 32 * DAY + i * 5 * HOUR
      if (time < yearEnds()) continue
      // The left side gives 38 to 62 ml in steps of 6, and 12 more before 10 o'clock. The right
      // side differs from it by +4, +1 or -2. For i = 1 after 10 o'clock that is 44 and 45.
      const milk = 38 + ((i * 11) % 5) * 6 + (local(time).hour() < 10 ? 12 : 0)
      const amounts = { leftMilkAmount: milk, rightMilkAmount: milk + 4 - (i % 3) * 3 }
      const boosted = i % 5 === 0 ? 10 : undefined
      this.records.add({ uid, sno, productKey, time, duration: (15 + (i % 4) * 2) * 60, ...amounts, boosted })
    }
  }

  /** Adds the pumpings of 2025. */
  private addYear(uid: string, withBoost: boolean) {
    // An account without a pump still gets its year, with an empty `sno`, so these pumpings count
    // as entered by hand.
    const { sno = '', productKey } = this.pumpOf(uid) ?? {}
    for (const session of pumpingYear(withBoost)) this.records.add({ uid, sno, productKey, ...session })
  }

  /**
   * A pump is told from other appliances by this data point; the first one found is used.
   */
  private pumpOf = (uid: string) =>
    appliances(this.world)
      .of(uid)
      .find(({ points }) => 'work_sum_time' in points)

  /** All pumpings of an account, with any pump or entered by hand. */
  of = (uid: string) => this.all().filter((entry) => entry.uid === uid)

  /**
   * Finished tasks are read in first, so that a panel's report finds the appliance's record of the
   * same pumping and joins it instead of making a second one.
   */
  save(fields: Parameters<Records<Pumping>['add']>[0]) {
    this.all()
    return this.records.add(fields)
  }

  /** All records, with the pumpings that the pumps have finished since the last call. */
  all() {
    const { finishedTasks } = appliances(this.world)
    for (; this.nextTask < finishedTasks.length; this.nextTask++) {
      const task = finishedTasks[this.nextTask]
      if (task.kind !== 'pumping') continue
      const { sno, productKey, left, right, seconds, endedAt } = task
      // The pumping goes to whoever owns the pump when the task is read, not when it ended.
      // Without an owner `uid` is empty.
      this.records.add({
        uid: appliances(this.world).bySno(sno)?.owner ?? '',
        sno,
        productKey,
        leftMilkAmount: left,
        rightMilkAmount: right,
        duration: seconds,
        time: endedAt,
        from: 'appliance',
      })
    }
    // These are copies, so changing them leaves the store as it is; `edit` has to look in
    // `records.list` itself.
    return this.records.list.map((entry) => ({ ...entry, sum: entry.leftMilkAmount + entry.rightMilkAmount }))
  }

  /**
   * Changes the three amounts and ignores other keys. An amount of 0 is written, while `undefined`
   * leaves the old value. Another account's record is refused just like one that doesn't exist.
   */
  edit(uid: string, id: number, changes: Partial<Pumping>) {
    this.all()
    const record = this.records.list.find((entry) => entry.uid === uid && entry.id === id)
    if (!record) throw new Refusal(FORBIDDEN, '记录不存在')
    for (const name of ['leftMilkAmount', 'rightMilkAmount', 'duration'] as const) {
      if (changes[name] !== undefined) record[name] = Number(changes[name])
    }
  }

  /**
   * True if at least one record went; ids that aren't the account's own are passed over silently.
   */
  remove(uid: string, ids: number[]) {
    this.all()
    return this.records.remove((entry) => entry.uid === uid && ids.includes(entry.id))
  }
}

export const pumpRecords = (world: World) => world.slice('pumpRecords', () => new PumpRecords(world))

export type Pumpings = ReturnType<PumpRecords['all']>
type StoredPumping = Pumpings[number]

/**
 * Drops what the app doesn't get. `source` is 2 once an appliance or a panel has reported the
 * pumping, otherwise 1.
 */
const asRecord = ({
  from,
  time,
  uid: _uid,
  mode: _mode,
  level: _level,
  boosted: _boosted,
  ...record
}: StoredPumping) => ({
  ...record,
  date: timeText(time),
  source: from.length ? 2 : 1,
})
/**
 * Sorts in place, so it needs a list of its own, such as a filtered one. The id settles equal
 * times, which keeps the order the same from page to page.
 */
const newestFirst = (list: StoredPumping[]) =>
  list.sort((a, b) => b.time - a.time || b.id - a.id).map(asRecord)
const total = (list: StoredPumping[], name: (typeof AMOUNTS)[number]) =>
  list.reduce((sum, entry) => sum + entry[name], 0)
/**
 * Rounds to a whole number and gives 0 instead of dividing by zero: 250 ml in 3 pumpings give 83.
 */
const share = (part: number, whole: number) => (whole ? Math.round(part / whole) : 0)

/** Pumpings, their sums and the reports of a week. */
export const pumpingData: Resource = (app, world) => {
  const DATA = '/aep/tavemi/appdataSata'
  const RECORD = '/aep/tavemi/app/deviceRecordSuck'

  const of = (uid: string, snos: string[]) => pumpRecords(world()).of(uid).filter(isFrom(snos))

  // --- Lists and sums

  app.post(`${DATA}/v2/detail`, async (c) => {
    const { uid } = caller(c, world())
    const query = shape({ snoList: listOf(isText), startTime: isNumber, endTime: isNumber })
    const {
      query: { snoList, ...range },
      ...wanted
    } = await bare(c, shape({ query, current: isNumber, size: isNumber }))
    return ok(c, page(newestFirst(of(uid, snoList).filter(within(range))), wanted))
  })
  app.get(`${DATA}/v2/aggData`, (c) => {
    const { uid } = caller(c, world())
    // There is one item a day, whatever `unitType` says. The app has to read `data` as an object and as text.
    const { snoList = '', unitType: _unit, ...query } = c.req.query()
    // Splitting an empty text gives one empty name, not an empty list. Unless that is filtered
    // out, `isFrom` would leave only the entries by hand instead of all.
    const days = addedUp(of(uid, snoList.split(',').filter(Boolean)), [...AMOUNTS], query)
    return ok(
      c,
      days.map(({ date, values }, i) => ({ date, data: i % 2 ? values : JSON.stringify(values) })),
    )
  })
  // Sums of an appliance's records for its panel. YEAR_REPORT asks for all records of the account, by month.
  app.get(`${DATA}/aggData`, (c) => {
    const { uid } = caller(c, world())
    const { sno: wanted = '', ...query } = c.req.query()
    // Has to come before `bySno`, as this report needs no serial number.
    if (query.aggregatorType === 'YEAR_REPORT') {
      const months = addedUp(of(uid, []), ['sum'], query)
      return ok(
        c,
        months.map(({ date, values }) => ({ date, data: values })),
      )
    }
    const { sno, productKey, points } = bySno(world(), uid, wanted, 'view')
    const attrs = c.req.queries('attrs')
    // Stricter than `isFrom`: entries by hand are left out. The lists below come from `all`, so
    // they hold the appliance's records of every account.
    const isOwn = (entry: { sno: string }) => entry.sno === sno
    const ids = { uid, productKey }
    if ('wateryield' in points) {
      const poured = makerRecords(world()).all().filter(isOwn)
      return ok(c, sums(poured, knownNames(attrs, ['wateryield', 'temp']), query, ids))
    }
    const pumped = pumpRecords(world()).all().filter(isOwn)
    return ok(c, sums(pumped, knownNames(attrs, AMOUNTS), query, ids))
  })
  app.post(`${DATA}/detail/:sno`, async (c) => {
    const { sno } = bySno(world(), caller(c, world()).uid, c.req.param('sno'), 'view')
    const { query = {}, ...wanted } = await readBody(c)
    const found = pumpRecords(world())
      .all()
      .filter((entry) => entry.sno === sno)
    return ok(c, page(newestFirst(found.filter(within(query))), wanted))
  })

  // --- Single records

  const amounts = { leftMilkAmount: isAmount, rightMilkAmount: isAmount, duration: isAmount }
  const byHand = shape({ logDate: isMoment, ...amounts })
  // Without `from` it is an entry by hand: the body must fit `byHand`, and `sno` stays empty. A
  // panel has to name an appliance that the caller may control. A missing `logDate` falls back to
  // the world's present time.
  const save = async (c: Call, from?: 'panel') => {
    const { uid } = caller(c, world())
    const given = from ? await readBody(c) : await enveloped(c, byHand)
    const { logDate, duration, leftMilkAmount, rightMilkAmount, ...body } = given
    const { sno = '', productKey } = from ? bySno(world(), uid, body.sno, 'control') : {}
    const measured = { duration, leftMilkAmount, rightMilkAmount }
    const time = timeOf(logDate, world().now())
    return ok(c, { id: pumpRecords(world()).save({ uid, sno, productKey, ...measured, time, from }).id })
  }
  app.post(`${RECORD}/addManualSuckRecord`, (c) => save(c))
  app.post(`${RECORD}/addSuckRecord`, (c) => save(c, 'panel'))
  app.post(`${RECORD}/editSuckRecord/:id`, async (c) => {
    const { uid } = caller(c, world())
    const changes = Object.fromEntries(Object.keys(amounts).map((name) => [name, optional(isAmount)]))
    const given = await enveloped(c, shape({ ...changes, sno: optional(isText) }))
    // An id that isn't a number becomes NaN, which equals no record, so `edit` refuses it.
    pumpRecords(world()).edit(uid, Number(c.req.param('id')), given)
    return ok(c)
  })
  app.delete(`${RECORD}/editSuckRecord/:sno/:id`, (c) => {
    const { uid } = caller(c, world())
    return ok(c, pumpRecords(world()).remove(uid, [Number(c.req.param('id'))]))
  })
  app.delete(`${RECORD}/batchDel`, async (c) => {
    const { uid } = caller(c, world())
    return ok(c, pumpRecords(world()).remove(uid, await enveloped(c, listOf(isNumber))))
  })

  // --- The reports of a week

  const reports: Record<string, (list: StoredPumping[], range: Range) => unknown> = {
    totalAnalysis: (list) => ({
      total: total(list, 'sum'),
      count: list.length,
      average: share(total(list, 'sum'), list.length),
    }),
    timeAnalysis: (list) => ({
      duration: total(list, 'duration'),
      average: share(total(list, 'duration'), list.length),
      // Number of pumpings in each hour of the day.
      hours: Array.from(
        { length: 24 },
        (_, hour) => list.filter(({ time }) => local(time).hour() === hour).length,
      ),
    }),
    leftRightAnalysis: (list) => ({
      leftMilkAmount: total(list, 'leftMilkAmount'),
      rightMilkAmount: total(list, 'rightMilkAmount'),
    }),
    // Milk per minute from seconds: 120 ml in 1200 s is 120 * 60 / 1200 = 6. The 0 in `Math.max`
    // keeps an empty list from giving minus infinity.
    ppAnalysis: (list) => ({
      milkAMinute: share(total(list, 'sum') * 60, total(list, 'duration')),
      most: Math.max(0, ...list.map(({ sum }) => sum)),
    }),
    // Millilitres that the milk boost has added.
    ppCurve: (list, range) =>
      addedUp(list, ['boosted'], range).map(({ date, values }) => ({
        statDate: date,
        totalMilkAmount: values.boosted,
      })),
  }
  app.post('/aep/tavemi/app/suckWeeklyReport/:report', async (c) => {
    const { uid } = caller(c, world())
    const { productKey, ...range } = await readBody(c)
    // Without a `productKey` the pumpings of all pumps count, and so do those entered by hand.
    const list = of(uid, []).filter((entry) => !productKey || entry.productKey === productKey)
    return ok(c, reports[c.req.param('report')]?.(list.filter(within(range)), range))
  })
}
