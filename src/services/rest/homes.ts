import type { DeviceRecord } from '../device/types'
import { aepRequest } from '../request/aepRequest'
import { pathSegment as at } from '../request/path'
import type { FavoriteRecord } from './scenes'

type Id = string | number

/** Devices of a room that are switched together. */
export interface DeviceGroupRecord {
  id: number
  name: string
  /** Serial numbers of the members; the first one gives the group its product. */
  snos: string[]
  /** Group id on the gateway of mesh members, in upper-case hexadecimal; empty without such members. */
  multicastId?: string
  gwDid?: string
}

export interface RoomRecord {
  id: number
  homeId: number
  name: string
  /** Name of an icon. */
  icon: string
  /** The home's own room for whatever has no other. */
  default: boolean
  devices: (Pick<DeviceRecord, 'mac' | 'productKey' | 'deviceSourceType'> & { sno: string })[]
  groups: DeviceGroupRecord[]
}

export interface HomeRecord {
  id: number
  name: string
  /** False for a home that the user has joined. */
  owner: boolean
  rooms?: RoomRecord[]
  favorites?: FavoriteRecord[]
  /** Address of a picture, or a text with "static" that names a built-in one. */
  wallpaper?: string
  /** The wallpaper once more, added by the app. */
  bg?: string
  /** Such as "rgb(89,135,139)". */
  bgColor?: string
  wallsHistory?: string
  address?: string
  latitude?: number
  longitude?: number
  /** Who let the user into a joined home. */
  homeNickName?: string
  homeUserMobile?: string
  homeUserEmail?: string
}

export interface HomeMemberRecord {
  id: number
  nickname?: string
  /** What the others call this member. */
  remark?: string
  mobile?: string
  email?: string
  avatar?: string
  /** 1 owns the home. */
  relation: 0 | 1
}

export type HomeFields = Partial<Omit<HomeRecord, 'id' | 'owner' | 'rooms' | 'favorites'>>

const call = <T = any>(method: string, path: string, body?: unknown) =>
  aepRequest<T>(`app/smartHome/${path}`, { method, body })

// --- Homes and their members

export const getHomeList = () => call<HomeRecord[]>('GET', 'v2/homes')
export const addHome = (home: HomeFields) => call<HomeRecord>('POST', 'homes', home)
export const editHome = ({ homeId, ...changes }: HomeFields & { homeId: Id }) =>
  call('PUT', `homes/${at(homeId)}`, changes)
export const deleteHome = (homeId: Id) => call('DELETE', `homes/${at(homeId)}`)
export const quitHome = (homeId: Id) => call('DELETE', `homes/${at(homeId)}/quit`, 0)

export interface InvitationTerms {
  /** Hours for which the invitation holds, -1 for ever. */
  removeTimeLimit?: number
  minutes: number
  times: number
}

export const shareHome = ({ homeId, ...terms }: InvitationTerms & { homeId: Id }) =>
  call<string>('POST', `homes/${at(homeId)}/token`, terms)
export const checkHomeShareToken = ({ homeId, content }: { homeId: Id; content: string }) =>
  call<'invalid' | 'valid' | 'scanned'>('POST', `homes/${at(homeId)}/token/check`, content)
/** Joins the home that an invitation stands for; the answer is its id. */
export const acceptHomeShare = (token: string) => call<number>('POST', 'homes/member', token)

export const getHomeMemberList = (homeId: Id) =>
  call<HomeMemberRecord[]>('GET', `homes/${at(homeId)}/members`)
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

// --- Rooms; the lists of members are always complete

export interface RoomFields {
  icon?: string
  name?: string
  /** Serial numbers. */
  devices: string[]
  groupIds: number[]
}

export const addRoom = (room: RoomFields & { homeId: Id }) =>
  call<RoomRecord>('POST', `homes/${at(room.homeId)}/rooms`, room)
export const editRoom = ({ roomId, ...changes }: RoomFields & { roomId: Id; homeId?: Id }) =>
  call('PUT', `homes/rooms/${at(roomId)}`, changes)
export const deleteRoom = (roomId: Id) => call('DELETE', `homes/rooms/${at(roomId)}`)

// --- Device groups

type GroupFields = Omit<DeviceGroupRecord, 'id'> & { roomId: Id }

export const addGroup = ({ roomId, ...group }: GroupFields) =>
  call('POST', `rooms/${at(roomId)}/group`, group)
export const editGroup = ({ roomId, ...group }: GroupFields & { id: Id }) =>
  call('PUT', `rooms/${at(roomId)}/group/${at(group.id)}`, group)
export const deleteGroupById = ({ roomId, id }: { roomId: Id; id: Id }) =>
  call('DELETE', `rooms/${at(roomId)}/group/${at(id)}`)
export const editGroupRoom = ({ roomId, id }: { roomId: Id; id: Id }) =>
  call('PUT', `group/${at(id)}/to_room/${at(roomId)}`)
