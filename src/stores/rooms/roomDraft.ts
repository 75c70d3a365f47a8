import { toJS } from 'mobx'
import { mergeChanges } from '@/services/request/saveMerged'
import { type RoomRecord, roomFields } from '@/services/rest/homes'

/** The editable fields of a room. */
export interface RoomContent {
  icon: string
  name: string
  /** Serial numbers. */
  devices: string[]
  groupIds: number[]
}

interface RoomDraft {
  /** Missing for a new room. */
  id?: number
  edit: RoomContent
  /** The room as the server last had it. */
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

/** Merges other people's changes into the draft; edits made here stay. */
export function rebase(draft: RoomDraft, now: RoomContent) {
  draft.edit = mergeChanges(toJS(draft.saved), toJS(draft.edit), now)
  draft.saved = now
}

/** The content to save. An empty name is replaced by the last one. */
export const contentToSend = ({ edit, saved }: RoomDraft): RoomContent => ({
  ...toJS(edit),
  name: edit.name || saved.name,
})

/** Undoes a change that couldn't be saved, but keeps a name that was typed since. */
export function revert(draft: RoomDraft, { name }: RoomContent) {
  const { edit, saved } = draft
  draft.edit = { ...toJS(saved), name: edit.name === name ? saved.name : edit.name }
  draft.failures += 1
}
