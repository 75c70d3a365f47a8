import { globals } from '@/config/globals'
import { supportWidget } from '@/config/templateAccess'
import { keyValue } from '@/platform/keyValue'
import { widgets } from '@/platform/widgets'
import type { WidgetKind } from '@/platform/widgets/types'

/** Storage keys that mark a list as edited by the user: the app no longer fills it by itself. */
const MARKS: Record<WidgetKind, string> = {
  control: 'haveEditCtrlDevice',
  state: 'haveEditStateDevice',
  scene: 'haveEditScene',
}
const KINDS = Object.keys(MARKS) as WidgetKind[]

const chosen = new Set<WidgetKind>()
let read: Promise<void> | undefined

export const isChosen = (kind: WidgetKind) => chosen.has(kind)

/** Reads the marks of earlier runs. Returns true for the first caller. */
export async function readChoices() {
  const isFirst = !read
  read ??= readMarks()
  await read
  return isFirst
}

async function readMarks() {
  const { session } = globals
  const marks = await keyValue.multiGet(KINDS.map((kind) => MARKS[kind]))
  if (session !== globals.session) return
  for (const kind of KINDS) if (marks[MARKS[kind]]) chosen.add(kind)
}

/** Writes mark and list together, the mark first: the app would overwrite a list without its mark. */
export async function saveChoice(kind: WidgetKind, entries: object[]) {
  chosen.add(kind)
  await Promise.all([keyValue.setItem(MARKS[kind], '1'), widgets.save(kind, entries)])
}

/** Removes lists and marks, and the session that the widgets use, before another account logs in. */
export async function clearWidgetData() {
  if (!supportWidget()) return
  read = undefined
  chosen.clear()
  await Promise.all([widgets.clearAllData(), ...KINDS.map((kind) => keyValue.removeItem(MARKS[kind]))])
}
