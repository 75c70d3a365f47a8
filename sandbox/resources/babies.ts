import { families } from '../families/index.ts'
import { caller, FORBIDDEN, fail, ok, Refusal, type Resource, readBody } from '../http.ts'
import { local, timeText } from '../times.ts'
import type { World } from '../world.ts'
import { enveloped, isMoment, isNumber, isText, shape } from './bodyChecks.ts'

/** A baby as the app lists it. Babies that are still expected have neither gender nor measures. */
export interface Baby {
  id: number
  cuserId: number
  name: string
  avatar: string
  gender?: number
  birthday: string
  height?: number
  weight?: number
  sno: string | null
  productKey: string | null
  mac: string | null
  ctime: string
  utime: string
  deleted: boolean
  /** The baby for whom formula makers pour bottles. */
  selected?: boolean
}

const DAY = 24 * 3600 * 1000
const day = (time: number) => local(time).format('YYYY-MM-DD')

class Babies {
  readonly all: Baby[] = []
  private readonly world: World
  private nextId = 1

  constructor(world: World) {
    this.world = world
    for (const { parent, days, name, gender } of families.flatMap((family) => family.babies)) {
      this.add(parent, { name, gender, birthday: day(world.now() - days * DAY) })
    }
  }

  add(uid: string, { name, avatar = '', gender, birthday, height, weight }: Partial<Baby>) {
    const now = timeText(this.world.now())
    const baby: Baby = {
      id: this.nextId++,
      cuserId: Number(uid),
      name: name ?? '',
      avatar,
      gender,
      birthday: birthday ?? '',
      height,
      weight,
      sno: null,
      productKey: null,
      mac: null,
      ctime: now,
      utime: now,
      deleted: false,
    }
    this.all.push(baby)
    return baby
  }

  of = (uid: string) => this.all.filter((baby) => baby.cuserId === Number(uid) && !baby.deleted)
  /** The chosen baby; the first one until somebody chooses. */
  selected(uid: string) {
    const own = this.of(uid)
    return own.find((baby) => baby.selected) ?? own[0]
  }
}

export const babies = (world: World) => world.slice('babies', () => new Babies(world))

/** The babies of a new world, each with its family's data about it. */
export const firstBabies = (world: World) =>
  families
    .flatMap((family) => family.babies)
    .flatMap((fields) =>
      babies(world)
        .of(fields.parent)
        .filter(({ name }) => name === fields.name)
        .map((baby) => ({ ...fields, baby })),
    )

/**
 * The caller's baby with this id; otherwise the call ends. All records of babies are reached through here, so those of
 * a deleted baby are gone, too.
 */
export function ownBaby(world: World, uid: string, id: unknown) {
  const baby = babies(world)
    .of(uid)
    .find((one) => one.id === Number(id))
  if (!baby) throw new Refusal(FORBIDDEN, '宝宝不存在')
  return baby
}

/** The babies of each account. */
export const babyProfiles: Resource = (app, world) => {
  app.get('/aep/tavemi/app/baby/list', (c) => ok(c, babies(world()).of(caller(c, world()).uid)))

  app.post('/aep/tavemi/app/baby/add', async (c) => {
    const { uid } = caller(c, world())
    const fields = { name: isText, avatar: isText, gender: isNumber, birthday: isMoment }
    const baby = await enveloped(c, shape(fields))
    if (!baby.name.trim()) return fail(c, 504, '宝宝资料不完整')
    babies(world()).add(uid, baby)
    return ok(c)
  })

  app.post('/aep/tavemi/app/baby/save', async (c) => {
    const { uid } = caller(c, world())
    const body = await readBody(c)
    if (!body.name || !body.birthday) return fail(c, 504, '宝宝资料不完整')
    babies(world()).add(uid, body)
    return ok(c)
  })
}
