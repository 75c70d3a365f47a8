import { randomInt } from 'node:crypto'
import type { EmergencyContact } from '../src/services/rest/contacts.ts'
import type { DeviceGroupRecord, FavoriteRecord } from '../src/services/rest/homes.ts'
import type { AutoSceneBody, ManualSceneBody } from '../src/services/rest/scenes.ts'
import { accounts, languageFor } from './accounts.ts'
import type { Appliance } from './appliances/appliance.ts'
import { appliances } from './appliances/appliances.ts'
import { registry } from './appliances/registry.ts'
import { addHomes } from './families/addHomes.ts'
import { families } from './families/index.ts'
import { FORBIDDEN, Refusal } from './http.ts'
import { shares } from './shares.ts'
import type { World } from './world.ts'

export interface Room {
  id: number
  homeId: number
  name: string
  icon: string
  default: boolean
  groups: DeviceGroupRecord[]
  /** Serial numbers as the person has ordered them. */
  order: string[]
}

export interface HomeFields {
  name: string
  address: string
  wallpaper: string
  bgColor: string
  wallsHistory?: string
  latitude?: number
  longitude?: number
}

interface Person {
  /** The name that this person was given in the home. */
  remark: string
  /** When the stay ends, in milliseconds. */
  until?: number
}

export interface Home extends HomeFields {
  id: number
  owner: string
  /** Everybody who lives here, the owner first. */
  people: Map<string, Person>
  rooms: Room[]
  scenes: ManualSceneBody[]
  /** Scenes that start by themselves. */
  autoScenes: AutoSceneBody[]
  contacts: EmergencyContact[]
  favorites: FavoriteRecord[]
}

/** Lets people into a home who type its code or scan it as a QR code. */
export interface Invitation {
  code: string
  homeId: number
  ends: number
  left: number
  /** Hours that a person who comes in may stay. */
  hours?: number
}

const HOUR = 3600_000
const NAME_TAKEN = 1300012
/** Names of a new home and its default room. */
const NAMES = {
  zh: { home: '我的家', everywhere: '全屋' },
  en: { home: 'My home', everywhere: 'Whole home' },
}

/**
 * The homes of all accounts. Which room an appliance stands in is kept where it is bound; an appliance without
 * a room is in the default one.
 */
export class Homes {
  readonly invitations: Invitation[] = []
  private readonly world: World
  all: Home[] = []
  private nextId = 1

  constructor(world: World) {
    this.world = world
    for (const family of families) addHomes(this, world, family)
  }

  newId = () => this.nextId++

  add(owner: string, fields: Partial<HomeFields>, rooms: Pick<Room, 'name' | 'icon'>[] = []) {
    const names = NAMES[languageFor(accounts(this.world).all.get(owner))]
    const home: Home = {
      id: this.newId(),
      name: names.home,
      address: '',
      wallpaper: './static/bg_a_x.png',
      bgColor: 'rgb(89,135,139)',
      ...fields,
      owner,
      people: new Map([[owner, { remark: '' }]]),
      rooms: [],
      scenes: [],
      autoScenes: [],
      contacts: [],
      favorites: [],
    }
    this.all.push(home)
    this.addRoom(home, { name: names.everywhere, icon: 'huijia', default: true })
    for (const room of rooms) this.addRoom(home, room)
    return home
  }

  addRoom(home: Home, { name, icon, default: isDefault = false }: Partial<Room>) {
    const id = this.newId()
    const room = { id, homeId: home.id, name: name ?? '', icon: icon ?? 'woshi', default: isDefault }
    home.rooms.push({ ...room, groups: [], order: [] })
    return home.rooms.at(-1)!
  }

  remove(home: Home) {
    for (const uid of [...home.people.keys()]) this.leave(home, uid)
    this.all = this.all.filter((other) => other !== home)
  }

  get = (homeId: number) => this.all.find(({ id }) => id === homeId)

  // --- Rights

  /** The homes in which an account lives; everybody has one of their own. */
  of(uid: string) {
    this.tidy()
    if (!this.all.some(({ owner }) => owner === uid)) {
      const { homeName } = accounts(this.world).all.get(uid) ?? {}
      this.add(uid, homeName ? { name: homeName } : {})
    }
    return this.all.filter(({ people }) => people.has(uid))
  }

  /** The home, if the account may do this there; otherwise the call ends. */
  find(uid: string, homeId: unknown, need: 'live' | 'own' = 'live') {
    const home = this.of(uid).find(({ id }) => id === Number(homeId))
    if (!home || (need === 'own' && home.owner !== uid)) throw new Refusal(FORBIDDEN, '没有该家庭的权限')
    return home
  }

  /** A room with its home, if the account owns that; otherwise the call ends. */
  findRoom(uid: string, roomId: unknown) {
    for (const home of this.of(uid)) {
      const room = home.rooms.find(({ id }) => id === Number(roomId))
      if (room) return { home: this.find(uid, home.id, 'own'), room }
    }
    throw new Refusal(FORBIDDEN, '没有该房间的权限')
  }

  // --- Joining and leaving a home

  invite(homeId: number, { hours, ends, left }: Omit<Invitation, 'homeId' | 'code'>) {
    const letters = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'
    const code = Array.from({ length: 8 }, () => letters[randomInt(letters.length)]).join('')
    this.invitations.push({ code, homeId, ends, left, hours })
    return code
  }

  join({ id, people }: Home, uid: string, hours?: number) {
    people.set(uid, { remark: '', ...(hours && hours > 0 && { until: this.world.now() + hours * HOUR }) })
    this.settle()
    return id
  }

  /** Somebody who leaves may no longer use the home's appliances, except their own and those shared with them alone. */
  leave(home: Home, uid: string) {
    home.people.delete(uid)
    for (const appliance of this.contents(home)) {
      const shared = shares(this.world)
        .all()
        .some((share) => share.appliance === appliance && share.userId === uid)
      if (appliance.owner === uid || shared || !appliance.users.has(uid)) continue
      appliances(this.world).revoke(appliance, uid)
      registry(this.world).tidy(appliance)
    }
  }

  /** Ends stays whose time is over, and removes what belonged to deleted accounts. */
  tidy() {
    const isGone = (uid: string) => !accounts(this.world).all.has(uid)
    for (const home of [...this.all]) {
      if (isGone(home.owner)) this.remove(home)
      for (const [uid, { until }] of [...home.people]) {
        if (isGone(uid) || (until && until <= this.world.now())) this.leave(home, uid)
      }
    }
    for (const appliance of appliances(this.world).all.values()) {
      for (const uid of [...appliance.users.keys()].filter(isGone)) {
        appliances(this.world).revoke(appliance, uid)
        registry(this.world).tidy(appliance)
      }
    }
    this.settle()
  }

  // --- The appliances in the rooms

  /** The room of this home in which the appliance is; undefined if it isn't in this home. */
  private roomOf(home: Home, appliance: Appliance) {
    const place = registry(this.world).place(home.owner, appliance)
    const room = home.rooms.find(({ id }) => id === place.roomId)
    if (room || appliance.owner !== home.owner) return room
    const own = this.all.filter(({ owner }) => owner === home.owner)
    const at = own.find(({ id }) => id === place.homeId) ?? own[0]
    return at === home ? home.rooms.find((entry) => entry.default) : undefined
  }

  contents(home: Home, room?: Room) {
    const place = ({ sno }: Appliance) => (room?.order.indexOf(sno) ?? 0) + 1 || Number.MAX_SAFE_INTEGER
    return appliances(this.world)
      .of(home.owner)
      .filter((appliance) => {
        const where = this.roomOf(home, appliance)
        return where && (!room || where === room)
      })
      .sort((a, b) => place(a) - place(b))
  }

  /** Gives a room exactly these appliances; what it held before goes to the default room. */
  fill(home: Home, room: Room, snos: string[]) {
    const known = appliances(this.world)
      .of(home.owner)
      .filter(({ sno }) => snos.includes(sno))
    if (known.length < new Set(snos).size) throw new Refusal(FORBIDDEN, '不是你的设备')
    const defaultRoom = home.rooms.find((entry) => entry.default)!
    const put = (appliance: Appliance, { id }: Room) =>
      Object.assign(registry(this.world).place(home.owner, appliance), { homeId: home.id, roomId: id })
    for (const appliance of this.contents(home, room)) put(appliance, defaultRoom)
    for (const appliance of known) put(appliance, room)
    room.order = snos
    this.settle()
  }

  /** Gives everybody in a home the right to its owner's appliances there, and the same room for each. */
  settle() {
    for (const home of this.all) {
      for (const appliance of this.contents(home)) {
        const roomId = this.roomOf(home, appliance)!.id
        for (const uid of home.people.keys()) {
          if (appliance.owner !== home.owner && uid !== home.owner) continue
          if (!appliance.users.has(uid)) appliances(this.world).grant(appliance, uid, 'control')
          Object.assign(registry(this.world).place(uid, appliance), { homeId: home.id, roomId })
        }
      }
    }
  }

  // --- Groups

  /** The groups of a room, without appliances that have left the home, and without groups that have become empty. */
  groups(home: Home, room: Room) {
    const here = new Set(this.contents(home).map(({ sno }) => sno))
    for (const group of room.groups) group.snos = group.snos.filter((sno) => here.has(sno))
    room.groups = room.groups.filter(({ snos }) => snos.length > 0)
    return room.groups
  }

  checkGroup(home: Home, { name, snos }: Partial<DeviceGroupRecord>, id?: number) {
    const others = home.rooms.flatMap(({ groups }) => groups).filter((group) => group.id !== id)
    if (others.some((group) => group.name === name)) throw new Refusal(NAME_TAKEN, '群组名称已存在')
    const here = new Set(this.contents(home).map(({ sno }) => sno))
    if (snos && !(snos.length && snos.every((sno) => here.has(sno)))) {
      throw new Refusal(FORBIDDEN, '设备不在该家庭')
    }
  }
}

export const homes = (world: World) => world.slice('homes', () => new Homes(world))
