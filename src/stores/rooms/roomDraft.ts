import { toJS } from 'mobx'
import type { RoomRecord } from '@/services/rest/homes'

/** What of a room can be edited. */
export interface RoomContent {
  icon: string
  name: string
  /** Serial numbers. */
  devices: string[]
  groupIds: number[]
}

export interface RoomDraft {
  /** Missing for a room that is still to be made. */
  id?: number
  edit: RoomContent
  /** As the server has it, as far as is known. */
  saved: RoomContent
  /** Of the list of homes that `saved` is from. */
  version: number
  /** Grows whenever a change could not be saved. */
  failures: number
}

export const defaultRoomIconName = 'woshi'

export const contentOf = (room?: RoomRecord): RoomContent => ({
  icon: room?.icon ?? defaultRoomIconName,
  name: room?.name ?? '',
  devices: room?.devices.map(({ sno }) => sno) ?? [],
  groupIds: room?.groups.map(({ id }) => id) ?? [],
})

export const draftOf = (version: number, room?: RoomRecord, id = room?.id): RoomDraft => ({
  id,
  edit: contentOf(room),
  saved: contentOf(room),
  version,
  failures: 0,
})

const joined = <T>(mine: T[], saved: T[], now: T[]) => [
  ...now.filter((entry) => mine.includes(entry) || !saved.includes(entry)),
  ...mine.filter((entry) => !saved.includes(entry) && !now.includes(entry)),
]

/** Takes in what others have changed; what is edited here stays edited. */
export function rebase(draft: RoomDraft, now: RoomContent) {
  const { edit, saved } = draft
  draft.edit = {
    icon: edit.icon === saved.icon ? now.icon : edit.icon,
    name: edit.name === saved.name ? now.name : edit.name,
    devices: joined(edit.devices, saved.devices, now.devices),
    groupIds: joined(edit.groupIds, saved.groupIds, now.groupIds),
  }
  draft.saved = now
}

/** What is sent; an emptied name gives way to the last one. */
export const contentToSend = ({ edit, saved }: RoomDraft): RoomContent => ({
  ...toJS(edit),
  name: edit.name.trim() || saved.name,
})

/** Undoes what could not be saved. Whoever types a name meanwhile types on. */
export function revert(draft: RoomDraft, { name }: RoomContent) {
  const { edit, saved } = draft
  draft.edit = { ...toJS(saved), name: edit.name.trim() === name ? saved.name : edit.name }
  draft.failures += 1
}
