import { appliances, reached } from '../appliances/appliances.ts'
import { families } from '../families/index.ts'
import { caller, FORBIDDEN, ok, Refusal, type Resource, readBody } from '../http.ts'
import type { World } from '../world.ts'
import { babies } from './babies.ts'
import { moment, page } from './deviceLogs.ts'

const DAY = 24 * 3600 * 1000

export interface Bottle {
  id: number
  uid: string
  name: string
  icon?: unknown
  num?: unknown
  babyId?: number
  bottleWeight?: number
}

/** One bottle that a formula maker has poured. */
export interface Brewing {
  id: number
  sno: string
  babyId?: number
  bottleId?: number
  /** Millilitres, degrees, and when, in milliseconds. */
  wateryield: number
  temp: number
  time: number
}

export class MakerRecords {
  readonly bottles: Bottle[] = []
  private brewings: Brewing[] = []
  private readonly world: World
  private nextId = 1
  private heard = 0

  constructor(world: World) {
    this.world = world
    for (const { parent, bottle } of families.flatMap((family) => family.babies)) this.begin(parent, bottle)
  }

  /** A week of bottles for a family's baby, some of them for a guest. */
  private begin(uid: string, bottleName: string) {
    const { world } = this
    const maker = [...appliances(world).all.values()].find(
      ({ owner, points }) => owner === uid && 'wateryield' in points,
    )
    const [baby] = babies(world).of(uid)
    if (!maker || !baby) return
    const bottle = this.addBottle(uid, { name: bottleName, babyId: baby.id, bottleWeight: 86 })
    for (let i = 0; i < 35; i++) {
      const own = i % 7 !== 3
      this.add({
        sno: maker.sno,
        ...(own && { babyId: baby.id, bottleId: bottle.id }),
        wateryield: 90 + ((i * 7) % 5) * 15,
        temp: 45,
        time: world.now() - 7 * DAY + (i * DAY) / 5,
      })
    }
  }

  addBottle(uid: string, fields: Omit<Bottle, 'id' | 'uid'>) {
    const bottle = { id: this.nextId++, uid, ...fields }
    this.bottles.push(bottle)
    return bottle
  }

  add(fields: Omit<Brewing, 'id'>) {
    const brewing = { id: this.nextId++, ...fields }
    this.brewings.push(brewing)
    return brewing
  }

  /** With what the makers have poured since the last look. */
  all() {
    const { deeds } = appliances(this.world)
    for (; this.heard < deeds.length; this.heard++) {
      const deed = deeds[this.heard]
      if (deed.kind !== 'brewing') continue
      this.add({ sno: deed.sno, wateryield: deed.millilitres, temp: deed.temperature, time: deed.endedAt })
    }
    return this.brewings
  }

  remove(gone: (brewing: Brewing) => boolean) {
    this.brewings = this.all().filter((brewing) => !gone(brewing))
  }
}

export const makerRecords = (world: World) => world.slice('makerRecords', () => new MakerRecords(world))

/** The babies, bottles and poured bottles that the panels of formula makers keep. */
export const makerData: Resource = (app, world) => {
  const DEVICE = ':productKey{[0-9A-Za-z]{32}}/:mac'

  // --- Babies

  app.get(`/aep/tavemi/app/baby/${DEVICE}`, (c) => {
    const { uid } = caller(c, world())
    const { mac } = reached(world(), uid, c.req.param('productKey'), c.req.param('mac'), 'view')
    return ok(
      c,
      babies(world())
        .of(uid)
        .filter((baby) => !baby.mac || baby.mac === mac),
    )
  })
  app.post(`/aep/tavemi/app/baby/${DEVICE}`, async (c) => {
    const { uid } = caller(c, world())
    const { productKey, mac, sno } = reached(
      world(),
      uid,
      c.req.param('productKey'),
      c.req.param('mac'),
      'control',
    )
    const baby = babies(world()).add(uid, await readBody(c))
    return ok(c, Object.assign(baby, { productKey, mac, sno }))
  })

  const ownBaby = (uid: string, id: string) => {
    const baby = babies(world())
      .of(uid)
      .find((entry) => entry.id === Number(id))
    if (!baby) throw new Refusal(FORBIDDEN, '宝宝不存在')
    return baby
  }
  app.put('/aep/tavemi/app/baby/:id{[0-9]+}', async (c) => {
    const baby = ownBaby(caller(c, world()).uid, c.req.param('id'))
    const { name, avatar, gender, birthday, height, weight } = { ...baby, ...(await readBody(c)) }
    return ok(c, Object.assign(baby, { name, avatar, gender, birthday, height, weight }))
  })
  app.delete('/aep/tavemi/app/baby/:id{[0-9]+}', (c) => {
    ownBaby(caller(c, world()).uid, c.req.param('id')).deleted = true
    return ok(c)
  })

  // --- Bottles

  app.get(`/aep/tavemi/app/bottle/${DEVICE}`, (c) => {
    const { uid } = caller(c, world())
    reached(world(), uid, c.req.param('productKey'), c.req.param('mac'), 'view')
    return ok(
      c,
      makerRecords(world()).bottles.filter((bottle) => bottle.uid === uid),
    )
  })
  app.post('/aep/tavemi/app/bottle', async (c) => {
    const { uid } = caller(c, world())
    const { name, icon, num, babyId, bottleWeight } = await readBody(c)
    return ok(c, makerRecords(world()).addBottle(uid, { name, icon, num, babyId, bottleWeight }))
  })

  const ownBottle = (uid: string, id: string) => {
    const { bottles } = makerRecords(world())
    const place = bottles.findIndex((bottle) => bottle.uid === uid && bottle.id === Number(id))
    if (place < 0) throw new Refusal(FORBIDDEN, '奶瓶不存在')
    return { bottles, place }
  }
  app.put('/aep/tavemi/app/bottle/:id', async (c) => {
    const { bottles, place } = ownBottle(caller(c, world()).uid, c.req.param('id'))
    const { name, icon, babyId } = { ...bottles[place], ...(await readBody(c)) }
    return ok(c, Object.assign(bottles[place], { name, icon, babyId }))
  })
  app.delete('/aep/tavemi/app/bottle/:id', (c) => {
    const { bottles, place } = ownBottle(caller(c, world()).uid, c.req.param('id'))
    bottles.splice(place, 1)
    return ok(c)
  })

  // --- Poured bottles

  /** The appliance must be one that the caller may use. */
  const withAppliance = (uid: string, sno: string, need: 'view' | 'control') => {
    const appliance = appliances(world()).bySno(sno)
    if (!appliance) throw new Refusal(FORBIDDEN, '不是你的设备')
    return reached(world(), uid, appliance.productKey, appliance.mac, need)
  }
  const within =
    (sno: string, { startTime, endTime }: { startTime?: unknown; endTime?: unknown }) =>
    (brewing: Brewing) =>
      brewing.sno === sno &&
      brewing.time >= moment(startTime, 0) &&
      brewing.time <= moment(endTime, Number.POSITIVE_INFINITY)

  const FOAM = '/aep/tavemi/appdataSata/foam/detail'
  app.post(`${FOAM}/:sno/:type`, async (c) => {
    const { sno } = withAppliance(caller(c, world()).uid, c.req.param('sno'), 'view')
    const { query = {}, ...wanted } = await readBody(c)
    const found = makerRecords(world())
      .all()
      .filter(within(sno, query))
      .filter(({ babyId }) => !query.babyId || babyId === Number(query.babyId))
      .filter(({ bottleId }) => !query.bottleId || bottleId === Number(query.bottleId))
    return ok(
      c,
      page(
        found.sort((a, b) => b.time - a.time),
        wanted,
      ),
    )
  })
  app.delete(`${FOAM}/batch/:sno`, async (c) => {
    const { sno } = withAppliance(caller(c, world()).uid, c.req.param('sno'), 'control')
    const { ids, ...range } = await readBody(c)
    const inRange = within(sno, range)
    makerRecords(world()).remove((brewing) => inRange(brewing) && ids.includes(brewing.id))
    return ok(c)
  })
  app.delete(`${FOAM}/:sno`, async (c) => {
    const { sno } = withAppliance(caller(c, world()).uid, c.req.param('sno'), 'control')
    makerRecords(world()).remove(within(sno, await readBody(c)))
    return ok(c)
  })
}
