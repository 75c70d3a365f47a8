/*
 * Keeps the bottles and feedings of formula makers and serves them, with the babies, to the
 * makers' panels. Feedings reach one store in three ways: from finished tasks of the appliances,
 * from panels through `save`, and by hand through `write`. Finished tasks aren't pushed here but
 * fetched by `all`, so whatever reads or deletes feedings has to go through it first. The routes
 * check the caller's right to the maker with `bySno` or `applianceFor`, then filter the store by
 * the maker's `sno`, the baby, the bottle and the range of time.
 */
import type { Appliance } from '../appliances/appliance.ts'
import { applianceFor, appliances } from '../appliances/appliances.ts'
import { models } from '../appliances/models.ts'
import { families } from '../families/index.ts'
import { caller, FORBIDDEN, ok, Refusal, type Resource, readBody } from '../http.ts'
import { local } from '../times.ts'
import type { World } from '../world.ts'
import { babies, ownBaby } from './babies.ts'
import { page, timeOf } from './deviceLogs.ts'
import { addedUp, bySno, knownNames, type Range, Records, sums, within } from './records.ts'

const HOUR = 3600 * 1000
const DAY = 24 * HOUR

interface Bottle {
  id: number
  uid: string
  name: string
  icon?: unknown
  num?: unknown
  babyId?: number
  bottleWeight?: number
}

/** Kinds of feedings. */
export const BOTTLE = 1
const BREAST = 2

/** One bottle that a formula maker has poured, or a feeding that somebody has written down. */
export interface Brewing {
  id: number
  /** Empty for a feeding that was entered by hand. */
  sno: string
  /** Set for a former maker, which isn't in the sandbox. */
  productKey?: string
  /** `BOTTLE` when missing. */
  type?: number
  remark?: string
  babyId?: number
  bottleId?: number
  /** Millilitres, degrees, and when, in milliseconds. */
  wateryield: number
  temp: number
  time: number
  /**
   * Stored as a list, although the calls of `add` here pass a single source or none.
   */
  from: ('appliance' | 'panel')[]
}

class MakerRecords {
  readonly bottles: Bottle[] = []
  private readonly brewings = new Records<Brewing>()
  private readonly world: World
  /**
   * Numbers the bottles; feedings get their ids from `Records`.
   */
  private nextId = 1
  /**
   * The position in `finishedTasks` of the first task that `all` hasn't looked at yet.
   */
  private nextTask = 0

  constructor(world: World) {
    this.world = world
    // Runs once when the store is made, for those babies of the sample families that have a
    // bottle.
    for (const { parent, bottle } of families.flatMap((family) => family.babies)) {
      if (bottle) this.begin(parent, bottle)
    }
  }

  /**
   * Adds four weeks of feedings: two of three with pumped milk, the others from the maker, and before that from a
   * former maker. Some of the makers' bottles are for no baby.
   */
  private begin(uid: string, bottleName: string) {
    const { world } = this
    // A formula maker is recognised by its `wateryield` point, here and in `familyOf`.
    const maker = [...appliances(world).all.values()].find(
      ({ owner, points }) => owner === uid && 'wateryield' in points,
    )
    const [baby] = babies(world).of(uid)
    // Without a maker of their own or a baby the person starts with nothing, not even the bottle.
    if (!maker || !baby) return
    const bottle = this.addBottle(uid, { name: bottleName, babyId: baby.id, bottleWeight: 86 })
    const former = { sno: `${maker.sno}-0`, productKey: models.makerN64.productKey }
    // 28 days of 8 feedings make 224, three hours apart. The first lies 28 days back, the last,
    // with `i` = 223, three hours before now.
    for (let i = 0; i < 28 * 8; i++) {
      const time = world.now() - 28 * DAY + i * 3 * HOUR
      // Two of three indexes aren't multiples of 3 and become milk feedings of 80 to 120 ml; `i` =
      // 4 gives 80 + 4 * 10 = 120.
      if (i % 3) {
        this.write({ babyId: baby.id, type: BREAST, wateryield: 80 + (i % 5) * 10, time })
        continue
      }
      // The first 48 indexes cover 48 * 3 = 144 hours, so the former maker has the first six days.
      // Where `i % 7` is 3, baby and bottle are left out: `i` = 3 is a bottle of the former maker
      // with 90 + 3 * 15 = 135 ml for nobody.
      this.brewings.add({
        ...(i < 48 ? former : { sno: maker.sno }),
        ...(i % 7 !== 3 && { babyId: baby.id, bottleId: bottle.id }),
        wateryield: 90 + (i % 5) * 15,
        temp: 45,
        time,
      })
    }
  }

  addBottle(uid: string, fields: Omit<Bottle, 'id' | 'uid'>) {
    const bottle = { id: this.nextId++, uid, ...fields }
    this.bottles.push(bottle)
    return bottle
  }

  /** Adds a bottle that a panel reports. */
  save(fields: Omit<Brewing, 'id' | 'from'>) {
    // Takes in the makers' finished bottles first, so they are added before what the panel
    // reports.
    this.all()
    return this.brewings.add({ ...fields, from: 'panel' })
  }

  /** Adds a feeding that was entered by hand. */
  write(fields: Omit<Brewing, 'id' | 'from' | 'sno' | 'temp'>) {
    return this.brewings.add({ ...fields, sno: '', temp: 0 })
  }

  /** All records, with the bottles that the makers have poured since the last call. */
  all() {
    // This `bySno` belongs to the appliances and hides the imported one, which also checks a
    // person's right.
    const { finishedTasks, bySno } = appliances(this.world)
    // The position moves on for tasks of other kinds as well, so no task is looked at twice and a
    // bottle isn't added again by the next call.
    for (; this.nextTask < finishedTasks.length; this.nextTask++) {
      const task = finishedTasks[this.nextTask]
      if (task.kind !== 'brewing') continue
      const { sno, millilitres, temperature, endedAt } = task
      // The baby is the one selected for the maker's owner when the task is taken in. If none is
      // selected, the bottle belongs to no baby.
      const babyId = babies(this.world).selected(bySno(sno)?.owner ?? '')?.id
      this.brewings.add({
        sno,
        babyId,
        wateryield: millilitres,
        temp: temperature,
        time: endedAt,
        from: 'appliance',
      })
    }
    return this.brewings.list
  }

  remove(gone: (brewing: Brewing) => boolean) {
    // Without this a bottle that was finished but not yet taken in would escape the deletion and
    // turn up at the next call of `all`.
    this.all()
    return this.brewings.remove(gone)
  }

  /** Deletes a baby's feedings that were entered by hand. Bottles poured by makers stay, without a baby. */
  deleteOf(babyId: number) {
    this.remove((brewing) => brewing.babyId === babyId && !brewing.sno)
    // Runs after the removal, so the feedings still found for this baby are those to keep. The
    // user's bottles stay too and can be given to another baby.
    for (const one of [...this.bottles, ...this.all()]) if (one.babyId === babyId) one.babyId = undefined
  }
}

export const makerRecords = (world: World) => world.slice('makerRecords', () => new MakerRecords(world))

/**
 * A filter that is missing or 0 lets everything through. Ids are compared as numbers, so '12' from
 * a request finds 12.
 */
const isFor = (brewing: Brewing, { babyId, bottleId }: { babyId?: unknown; bottleId?: unknown }) =>
  (!babyId || brewing.babyId === Number(babyId)) && (!bottleId || brewing.bottleId === Number(bottleId))

/** Babies, bottles and poured bottles, which the panels of formula makers store here. */
export const makerData: Resource = (app, world) => {
  const DEVICE = ':productKey{[0-9A-Za-z]{32}}/:mac'

  /** The people who may control a maker: it lists the babies and bottles of all of them. */
  const peopleOf = ({ users }: Appliance) =>
    [...users].flatMap(([uid, right]) => (right === 'view' ? [] : uid))
  // The caller together with those who may control a maker that the caller has. The set drops
  // duplicates, as two people often share more than one maker; somebody without a maker is a
  // family of one.
  const familyOf = (uid: string) => {
    const makers = appliances(world())
      .of(uid)
      .filter(({ points }) => 'wateryield' in points)
    return [...new Set([uid, ...makers.flatMap(peopleOf)])]
  }

  // --- Babies

  app.get(`/aep/tavemi/app/baby/${DEVICE}`, (c) => {
    const { uid } = caller(c, world())
    const maker = applianceFor(world(), uid, c.req.param('productKey'), c.req.param('mac'), 'view')
    return ok(
      c,
      peopleOf(maker)
        .flatMap(babies(world()).of)
        .filter((baby) => !baby.mac || baby.mac === maker.mac),
    )
  })
  app.post(`/aep/tavemi/app/baby/${DEVICE}`, async (c) => {
    const { uid } = caller(c, world())
    // The baby is tied to the maker by the values of the appliance found, not by those in the
    // path. This also refuses callers without the right to control it before the body is read.
    const { productKey, mac, sno } = applianceFor(
      world(),
      uid,
      c.req.param('productKey'),
      c.req.param('mac'),
      'control',
    )
    const baby = babies(world()).add(uid, await readBody(c))
    return ok(c, Object.assign(baby, { productKey, mac, sno }))
  })

  app.put('/aep/tavemi/app/baby/:id{[0-9]+}', async (c) => {
    const baby = ownBaby(world(), caller(c, world()).uid, c.req.param('id'))
    // The body lies over the present values, so fields it doesn't name stay as they are. Picking
    // six names keeps a request from changing the id, the maker or the selection.
    const { name, avatar, gender, birthday, height, weight } = { ...baby, ...(await readBody(c)) }
    return ok(c, Object.assign(baby, { name, avatar, gender, birthday, height, weight }))
  })
  app.put('/aep/tavemi/app/baby/select/:id', (c) => {
    // The choice is made among the babies of the whole family, and the others are deselected in
    // the same step, so one at most stays selected among them. `all` credits new bottles to the
    // selected baby.
    const family = familyOf(caller(c, world()).uid).flatMap(babies(world()).of)
    const chosen = family.find(({ id }) => id === Number(c.req.param('id')))
    if (!chosen) throw new Refusal(FORBIDDEN, '宝宝不存在')
    for (const baby of family) baby.selected = baby === chosen
    return ok(c)
  })
  app.delete('/aep/tavemi/app/baby/:id{[0-9]+}', (c) => {
    const baby = ownBaby(world(), caller(c, world()).uid, c.req.param('id'))
    // The baby is marked, not taken out of the list, and its feedings are then cleared or detached
    // by `deleteOf`.
    baby.deleted = true
    makerRecords(world()).deleteOf(baby.id)
    return ok(c)
  })

  // --- Bottles

  app.get(`/aep/tavemi/app/bottle/${DEVICE}`, (c) => {
    const { uid } = caller(c, world())
    const people = peopleOf(applianceFor(world(), uid, c.req.param('productKey'), c.req.param('mac'), 'view'))
    return ok(
      c,
      makerRecords(world()).bottles.filter((bottle) => people.includes(bottle.uid)),
    )
  })
  app.post('/aep/tavemi/app/bottle', async (c) => {
    const { uid } = caller(c, world())
    const { name, icon, num, babyId, bottleWeight } = await readBody(c)
    return ok(c, makerRecords(world()).addBottle(uid, { name, icon, num, babyId, bottleWeight }))
  })

  // Finds a bottle that belongs to anyone in the caller's family. It returns the list and the
  // place in it because deleting needs both; the place holds until the list next changes.
  const ownBottle = (uid: string, id: string) => {
    const { bottles } = makerRecords(world())
    const family = familyOf(uid)
    const place = bottles.findIndex((bottle) => family.includes(bottle.uid) && bottle.id === Number(id))
    if (place < 0) throw new Refusal(FORBIDDEN, '奶瓶不存在')
    return { bottles, place }
  }
  app.put('/aep/tavemi/app/bottle/:id', async (c) => {
    const { bottles, place } = ownBottle(caller(c, world()).uid, c.req.param('id'))
    // Name, icon and baby can change; `num` and `bottleWeight` keep their values even if the body
    // has them.
    const { name, icon, babyId } = { ...bottles[place], ...(await readBody(c)) }
    return ok(c, Object.assign(bottles[place], { name, icon, babyId }))
  })
  app.delete('/aep/tavemi/app/bottle/:id', (c) => {
    const { bottles, place } = ownBottle(caller(c, world()).uid, c.req.param('id'))
    bottles.splice(place, 1)
    return ok(c)
  })

  // --- Poured bottles

  const FOAM = '/aep/tavemi/appdataSata/foam'
  app.post(`${FOAM}/detail/:sno/:type`, async (c) => {
    const { sno } = bySno(world(), caller(c, world()).uid, c.req.param('sno'), 'view')
    // The body has two parts: `query` chooses the feedings by baby, bottle and time, and the rest
    // tells `page` which part of the result to return.
    const { query = {}, ...wanted } = await readBody(c)
    const found = makerRecords(world())
      .all()
      .filter((brewing) => brewing.sno === sno && isFor(brewing, query))
      .filter(within(query))
    return ok(
      c,
      page(
        found.sort((a, b) => b.time - a.time).map(({ from: _from, ...brewing }) => brewing),
        wanted,
      ),
    )
  })
  app.delete(`${FOAM}/detail/batch/:sno`, async (c) => {
    const { sno } = bySno(world(), caller(c, world()).uid, c.req.param('sno'), 'control')
    const { ids, ...range } = await readBody(c)
    const inRange = within(range)
    // A feeding goes when it is of this maker, in the range and among the ids; an id of another
    // maker's feeding has no effect.
    makerRecords(world()).remove(
      (brewing) => brewing.sno === sno && inRange(brewing) && ids.includes(brewing.id),
    )
    return ok(c)
  })
  app.delete(`${FOAM}/detail/:sno`, async (c) => {
    const { sno } = bySno(world(), caller(c, world()).uid, c.req.param('sno'), 'control')
    const inRange = within(await readBody(c))
    // Without ids, everything of this maker within the range goes.
    makerRecords(world()).remove((brewing) => brewing.sno === sno && inRange(brewing))
    return ok(c)
  })
  app.post(`${FOAM}/add`, async (c) => {
    const { uid } = caller(c, world())
    const { sno: wanted, wateryield, temp, time, babyId, bottleId } = await readBody(c)
    // The right to control the maker is needed for adding, and the `sno` stored is that of the
    // appliance found.
    const { sno } = bySno(world(), uid, wanted, 'control')
    const amounts = { wateryield, temp, time: timeOf(time, world().now()) }
    return ok(c, { id: makerRecords(world()).save({ sno, ...amounts, babyId, bottleId }).id })
  })
  app.post(`${FOAM}/update`, async (c) => {
    const { uid } = caller(c, world())
    const { sno: wanted, id, ...changes } = await readBody(c)
    const { sno } = bySno(world(), uid, wanted, 'control')
    // The maker is part of the search, so control over one maker doesn't open the records of
    // another.
    const brewing = makerRecords(world())
      .all()
      .find((entry) => entry.sno === sno && entry.id === Number(id))
    if (!brewing) throw new Refusal(FORBIDDEN, '记录不存在')
    // `in` tells a missing field from an empty one: a body with `babyId: null` clears the baby,
    // one without `babyId` leaves it. Time and source can't be changed here.
    for (const name of ['wateryield', 'temp', 'babyId', 'bottleId'] as const) {
      if (name in changes) brewing[name] = changes[name]
    }
    return ok(c)
  })

  // --- Sums and the reports of a week

  const NAMES = ['wateryield', 'temp'] as const
  app.post(`${FOAM}/aggData/:type`, async (c) => {
    const { uid } = caller(c, world())
    const { sno: wanted = '', ...query } = c.req.query()
    const { sno, productKey } = bySno(world(), uid, wanted, 'view')
    // The maker and the range come in the address, the values to add up and the baby or bottle in
    // the body, which may be missing.
    const { attr, ...who } = (await readBody(c)) ?? {}
    const found = makerRecords(world())
      .all()
      .filter((brewing) => brewing.sno === sno && isFor(brewing, who))
    return ok(c, sums(found, knownNames(attr, NAMES), query, { uid, productKey }))
  })

  // Keyed by the name in the path. They get the feedings already narrowed to the range; `range`
  // itself is needed just by the first.
  const reports: Record<string, (list: Brewing[], range: Range) => unknown> = {
    trendChanges: (list, range) =>
      addedUp(list, ['wateryield'], range).map(({ date, values }) => ({ date, ...values })),
    // The mean gap is the whole span divided by the number of gaps. Feedings at 8:00, 11:00 and
    // 15:00 span 420 minutes with two gaps, so the answer is 210. With fewer than two feedings
    // there is no gap and it is 0.
    regularityAnalysis: (list) => {
      const times = list.map(({ time }) => time).sort((a, b) => a - b)
      const minutes = (times[times.length - 1] - times[0]) / 60_000
      return {
        count: times.length,
        minutesBetween: times.length > 1 ? Math.round(minutes / (times.length - 1)) : 0,
      }
    },
    dayNightDistribution: (list) => {
      // Day runs from 7:00 up to but not including 19:00 in the time that `local` gives: 18:59 is
      // day, 19:00 is night.
      const isDay = ({ time }: Brewing) => local(time).hour() >= 7 && local(time).hour() < 19
      const count = list.filter(isDay).length
      return { day: count, night: list.length - count }
    },
  }
  app.post('/aep/tavemi/app/weeklyReport/:report/:sno', async (c) => {
    const { sno } = bySno(world(), caller(c, world()).uid, c.req.param('sno'), 'view')
    const { babyId, bottleId, ...range } = (await readBody(c)) ?? {}
    const found = makerRecords(world())
      .all()
      .filter((brewing) => brewing.sno === sno && isFor(brewing, { babyId, bottleId }))
    // A name that isn't in `reports` is answered as a success without data.
    return ok(c, reports[c.req.param('report')]?.(found.filter(within(range)), range))
  })
}
