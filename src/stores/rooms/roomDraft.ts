import { toJS } from 'mobx'
import { mergeChanges } from '@/services/request/saveMerged'
import { type RoomRecord, roomFields } from '@/services/rest/homes'

/** What of a room can be edited. */
export interface RoomContent {
  icon: string
  name: string
  /** Serial numbers. */
  devices: string[]
  groupIds: number[]
}

interface RoomDraft {
  /** Missing for a room that is still to be made. */
  id?: number
  edit: RoomContent
  /** As the server has it, as far as is known. */
  saved: RoomContent
  /** Grows whenever a change could not be saved. */
  failures: number
}

export const defaultRoomIconName = 'woshi'

export const contentOf = (room?: RoomRecord): RoomContent => {
  const { icon, name, devices, groupIds } = room
    ? roomFields(room)
    : { icon: defaultRoomIconName, name: '', devices: [], groupIds: [] }
  return { icon, name, devices, groupIds }
}

export const draftOf = (room?: RoomRecord, id = room?.id): RoomDraft => ({
  id,
  edit: contentOf(room),
  saved: contentOf(room),
  failures: 0,
})

/** Takes in what others have changed; what is edited here stays edited. */
export function rebase(draft: RoomDraft, now: RoomContent) {
  draft.edit = mergeChanges(toJS(draft.saved), toJS(draft.edit), now)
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
