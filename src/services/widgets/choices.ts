import { globals } from '@/config/globals'
import { supportWidget } from '@/config/templateAccess'
import { keyValue } from '@/platform/keyValue'
import { widgets } from '@/platform/widgets'
import type { WidgetKind } from '@/platform/widgets/types'

/** Says of a list that somebody has chosen what is in it: the app no longer fills it by itself. */
const MARKS: Record<WidgetKind, string> = {
  control: 'haveEditCtrlDevice',
  state: 'haveEditStateDevice',
  scene: 'haveEditScene',
}
const KINDS = Object.keys(MARKS) as WidgetKind[]

const chosen = new Set<WidgetKind>()
let read: Promise<void> | undefined

export const isChosen = (kind: WidgetKind) => chosen.has(kind)

/** Reads the marks of earlier runs. Answers true to the first who asks. */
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

/** Both are asked for at once, the mark first: a list without its mark would be filled anew. */
export async function saveChoice(kind: WidgetKind, entries: object[]) {
  chosen.add(kind)
  await Promise.all([keyValue.setItem(MARKS[kind], '1'), widgets.save(kind, entries)])
}

/** The next account finds neither lists nor marks, and the widgets no session. */
export async function clearWidgetData() {
  if (!supportWidget()) return
  read = undefined
  chosen.clear()
  await Promise.all([widgets.clearAllData(), ...KINDS.map((kind) => keyValue.removeItem(MARKS[kind]))])
}
