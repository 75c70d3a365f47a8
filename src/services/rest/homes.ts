import { callsTo } from '../request/calls'
import { pathSegment as at } from '../request/path'
import {
  filled,
  flag,
  listOf,
  number,
  or,
  type ReadAs,
  readData,
  readList,
  record,
  text,
} from '../request/readers'
import { entryOf, saveMerged } from '../request/saveMerged'

type Id = string | number

/** Devices of a room that are switched together. */
export type DeviceGroupRecord = ReadAs<typeof group>
const group = record(
  {
    id: number,
    name: or(text, ''),
    /** Serial numbers of the members; the first one gives the group its product. */
    snos: listOf(text),
  },
  {
    /** Group id on the gateway of mesh members, in upper-case hexadecimal; empty without such members. */
    multicastId: text,
    gwDid: text,
  },
)

export type RoomRecord = ReadAs<typeof room>
const room = record({
  id: number,
  homeId: or(number, 0),
  name: or(text, ''),
  /** Name of an icon. */
  icon: or(text, ''),
  /** True for the room that holds whatever is in no other. */
  default: or(flag, false),
  devices: listOf(
    record({ sno: filled, mac: or(text, ''), productKey: or(text, '') }, { deviceSourceType: number }),
  ),
  groups: listOf(group),
})

/** A scene that a home shows on its first page. */
export type FavoriteRecord = ReadAs<typeof favorite>
const favorite = record({
  id: number,
  homeId: or(number, 0),
  /** 2 stands for a scene. */
  type: or(number, 0),
  sceneId: number,
})

export interface HomeRecord extends ReadAs<typeof home> {
  /** A copy of `wallpaper`, added by the app. */
  bg?: string
}
export const home = record(
  {
    id: number,
    name: or(text, ''),
    /** False for a home that the user has joined. */
    owner: or(flag, false),
  },
  {
    rooms: listOf(room),
    favorites: listOf(favorite),
    /** Address of a picture, or a text with "static" that names a built-in one. */
    wallpaper: text,
    /** Such as "rgb(89,135,139)". */
    bgColor: text,
    wallsHistory: text,
    address: text,
    latitude: number,
    longitude: number,
    // Who let the user into a joined home.
    homeNickName: text,
    homeUserMobile: text,
    homeUserEmail: text,
  },
)

export type HomeMemberRecord = ReadAs<typeof member>
const member = record(
  {
    id: number,
    /** 1 owns the home. */
    relation: or(number, 0),
  },
  {
    nickname: text,
    /** What the others call this member. */
    remark: text,
    mobile: text,
    email: text,
    avatar: text,
  },
)

export type HomeFields = Partial<Omit<HomeRecord, 'id' | 'owner' | 'rooms' | 'favorites'>>

const call = callsTo('app/smartHome/')

// --- Homes and their members

export const getHomeList = () => call('GET', 'v2/homes').then(readList(home))
export const addHome = (fields: HomeFields) => call('POST', 'homes', fields).then(readData(home))
export const editHome = ({ homeId, ...changes }: HomeFields & { homeId: Id }) =>
  call('PUT', `homes/${at(homeId)}`, changes)
export const deleteHome = (homeId: Id) => call('DELETE', `homes/${at(homeId)}`)
export const quitHome = (homeId: Id) => call('DELETE', `homes/${at(homeId)}/quit`, 0)

interface InvitationTerms {
  /** Hours for which the invitation holds, -1 for ever. */
  removeTimeLimit?: number
  minutes: number
  times: number
}

export const shareHome = ({ homeId, ...terms }: InvitationTerms & { homeId: Id }) =>
  call('POST', `homes/${at(homeId)}/token`, terms).then(readData(text))
/** The answer is "invalid", "valid" or "scanned". */
export const checkHomeShareToken = ({ homeId, content }: { homeId: Id; content: string }) =>
  call('POST', `homes/${at(homeId)}/token/check`, content).then(readData(text))
/** Joins the home that an invitation stands for; the answer is its id, or 0 when the server doesn't tell. */
export const acceptHomeShare = (token: string) =>
  call('POST', 'homes/member', token).then(readData(or(number, 0)))

export const getHomeMemberList = (homeId: Id) =>
  call('GET', `homes/${at(homeId)}/members`).then(readList(member))
export const remarkMember = ({ homeId, id, content }: { homeId: Id; id: Id; content: string }) =>
  call('POST', `homes/${at(homeId)}/members/${at(id)}/remark`, content)
export const deleteMember = ({ homeId, id }: { homeId: Id; id: Id }) =>
  call('DELETE', `homes/${at(homeId)}/members/${at(id)}`, 0)

export const sendInviteAddHomeNotice = ({ homeId, account }: { homeId: Id; account: string }) =>
  call(
    'POST',
    `homes/sendInviteAddHomeNotice?homeId=${at(homeId)}&&account=${encodeURIComponent(account)}`,
    {},
  )

// --- Rooms. A change always sends all devices and groups of the room

const roomsIn = (homes: unknown) => listOf(home)(homes).flatMap(({ rooms = [] }) => rooms)
const getRooms = () => call('GET', 'v2/homes').then(readData(roomsIn))
const getGroups = () =>
  call('GET', 'v2/homes').then(readData((homes) => roomsIn(homes).flatMap(({ groups }) => groups)))

interface RoomFields {
  homeId?: Id
  icon?: string
  name?: string
  /** Serial numbers. */
  devices: string[]
  groupIds: number[]
}

export const addRoom = (fields: RoomFields) =>
  call('POST', `homes/${at(fields.homeId ?? '')}/rooms`, fields).then(readData(room))
/** The fields of a room that can be edited. */
export const roomFields = ({ homeId, icon, name, devices, groups }: RoomRecord) => ({
  homeId,
  icon,
  name,
  devices: devices.map(({ sno }) => sno),
  groupIds: groups.map(({ id }) => id),
})
export const editRoom = (id: number, room: RoomFields) => call('PUT', `homes/rooms/${at(id)}`, room)
/** Adds devices and groups to those that the room has by now. */
export const addToRoom = (id: number, added: Pick<RoomFields, 'devices' | 'groupIds'>) =>
  saveMerged(`room ${id}`, {
    was: { devices: [], groupIds: [] },
    is: added,
    load: () => entryOf(getRooms(), (room) => room.id === id && roomFields(room)),
    save: (room) => editRoom(id, room),
  })
export const deleteRoom = (roomId: Id) => call('DELETE', `homes/rooms/${at(roomId)}`)

// --- Device groups

type GroupFields = Omit<DeviceGroupRecord, 'id'> & { roomId: Id }

export const addGroup = ({ roomId, ...group }: GroupFields) =>
  call('POST', `rooms/${at(roomId)}/group`, group)
/** `was` is the group as the page has loaded it. */
export const editGroup = ({ roomId, ...group }: GroupFields & { id: number }, was: Partial<GroupFields>) =>
  saveMerged(`group ${group.id}`, {
    was,
    is: group,
    load: () => entryOf(getGroups(), (one) => one.id === group.id && one),
    save: (record) => call('PUT', `rooms/${at(roomId)}/group/${at(group.id)}`, record),
  })
export const deleteGroupById = ({ roomId, id }: { roomId: Id; id: Id }) =>
  call('DELETE', `rooms/${at(roomId)}/group/${at(id)}`)
export const editGroupRoom = ({ roomId, id }: { roomId: Id; id: Id }) =>
  call('PUT', `group/${at(id)}/to_room/${at(roomId)}`)

// --- Scenes on a home's first page

export const addFavorite = (favorite: Omit<FavoriteRecord, 'id'>) =>
  call('POST', `homes/${at(favorite.homeId)}/favorites`, favorite)
export const deleteFavorite = (id: Id) => call('DELETE', `homes/favorites/${at(id)}`)
