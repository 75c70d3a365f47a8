import { callsTo } from '../request/calls'
import { pathSegment as at } from '../request/path'
import {
  filled,
  flag,
  listing,
  listOf,
  number,
  or,
  type ReadAs,
  reading,
  record,
  text,
} from '../request/reading'
import { lacks, settled } from '../request/result'
import { favorite } from './scenes'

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
  /** The home's own room for whatever has no other. */
  default: or(flag, false),
  devices: listOf(
    record({ sno: filled, mac: or(text, ''), productKey: or(text, '') }, { deviceSourceType: number }),
  ),
  groups: listOf(group),
})

export interface HomeRecord extends ReadAs<typeof home> {
  /** The wallpaper once more, added by the app. */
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

export const getHomeList = () => call('GET', 'v2/homes').then(listing(home))
export const addHome = (fields: HomeFields) => call('POST', 'homes', fields).then(reading(home))
export const editHome = ({ homeId, ...changes }: HomeFields & { homeId: Id }) =>
  call('PUT', `homes/${at(homeId)}`, changes)
export const deleteHome = (homeId: Id) =>
  settled(call('DELETE', `homes/${at(homeId)}`), getHomeList, lacks(homeId))
export const quitHome = (homeId: Id) =>
  settled(call('DELETE', `homes/${at(homeId)}/quit`, 0), getHomeList, lacks(homeId))

interface InvitationTerms {
  /** Hours for which the invitation holds, -1 for ever. */
  removeTimeLimit?: number
  minutes: number
  times: number
}

export const shareHome = ({ homeId, ...terms }: InvitationTerms & { homeId: Id }) =>
  call('POST', `homes/${at(homeId)}/token`, terms).then(reading(text))
/** The answer is "invalid", "valid" or "scanned". */
export const checkHomeShareToken = ({ homeId, content }: { homeId: Id; content: string }) =>
  call('POST', `homes/${at(homeId)}/token/check`, content).then(reading(text))
/** Joins the home that an invitation stands for; the answer is its id, or 0 when the server doesn't tell. */
export const acceptHomeShare = (token: string) =>
  call('POST', 'homes/member', token).then(reading(or(number, 0)))

export const getHomeMemberList = (homeId: Id) =>
  call('GET', `homes/${at(homeId)}/members`).then(listing(member))
export const remarkMember = ({ homeId, id, content }: { homeId: Id; id: Id; content: string }) =>
  call('POST', `homes/${at(homeId)}/members/${at(id)}/remark`, content)
export const deleteMember = ({ homeId, id }: { homeId: Id; id: Id }) =>
  settled(
    call('DELETE', `homes/${at(homeId)}/members/${at(id)}`, 0),
    () => getHomeMemberList(homeId),
    lacks(id),
  )

export const sendInviteAddHomeNotice = ({ homeId, account }: { homeId: Id; account: string }) =>
  call(
    'POST',
    `homes/sendInviteAddHomeNotice?homeId=${at(homeId)}&&account=${encodeURIComponent(account)}`,
    {},
  )

// --- Rooms; the lists of members are always complete

const roomsOf = (homes: HomeRecord[]) => homes.flatMap(({ rooms }) => rooms ?? [])

interface RoomFields {
  icon?: string
  name?: string
  /** Serial numbers. */
  devices: string[]
  groupIds: number[]
}

export const addRoom = (fields: RoomFields & { homeId: Id }) =>
  call('POST', `homes/${at(fields.homeId)}/rooms`, fields).then(reading(room))
export const editRoom = ({ roomId, ...changes }: RoomFields & { roomId: Id; homeId?: Id }) =>
  call('PUT', `homes/rooms/${at(roomId)}`, changes)
export const deleteRoom = (roomId: Id) =>
  settled(call('DELETE', `homes/rooms/${at(roomId)}`), getHomeList, (homes) => lacks(roomId)(roomsOf(homes)))

// --- Device groups

type GroupFields = Omit<DeviceGroupRecord, 'id'> & { roomId: Id }

export const addGroup = ({ roomId, ...group }: GroupFields) =>
  call('POST', `rooms/${at(roomId)}/group`, group)
export const editGroup = ({ roomId, ...group }: GroupFields & { id: Id }) =>
  call('PUT', `rooms/${at(roomId)}/group/${at(group.id)}`, group)
export const deleteGroupById = ({ roomId, id }: { roomId: Id; id: Id }) =>
  settled(call('DELETE', `rooms/${at(roomId)}/group/${at(id)}`), getHomeList, (homes) =>
    lacks(id)(roomsOf(homes).flatMap(({ groups }) => groups)),
  )
export const editGroupRoom = ({ roomId, id }: { roomId: Id; id: Id }) =>
  call('PUT', `group/${at(id)}/to_room/${at(roomId)}`)
