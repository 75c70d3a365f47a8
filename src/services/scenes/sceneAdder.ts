/*
 * Supplies `addOnce` with the ways to create, list, find and remove a scene, for manual and
 * automatic scenes alike. The mark in the remark links creating with finding.
 */
import { addOnce } from '../request/addOnce'
import * as api from '../rest/scenes'
import { fieldsIn, uniqueKey } from './fromServer'

interface Kind {
  create: typeof api.createManual
  list: (homeId: number) => ReturnType<typeof api.queryManual>
  remove: typeof api.deleteManualScenes
}
const KINDS: Record<'manual' | 'auto', Kind> = {
  manual: { create: api.createManual, list: api.queryManual, remove: api.deleteManualScenes },
  auto: { create: api.createAuto, list: api.queryAuto, remove: api.deleteAutoScenes },
}

interface NewScene {
  kind: keyof typeof KINDS
  homeId: number
  body: { remark?: string }
}

/** For one new scene, which a mark in its remark tells from others of the same name. */
export function sceneAdder() {
  // Made once per adder, so everything added through one adder shares its mark; another scene
  // needs another adder.
  const mark = uniqueKey()
  return addOnce({
    // Other fields of the remark, such as the icon, are kept.
    add: ({ kind, homeId, body }: NewScene) =>
      KINDS[kind].create({ ...body, remark: JSON.stringify({ ...fieldsIn(body.remark), mark }) }, homeId),
    look: ({ kind, homeId }) => KINDS[kind].list(homeId),
    find: (scenes) => scenes.find(({ remark }) => remark.includes(mark)),
    remove: ({ id }, { kind, homeId }) => KINDS[kind].remove(homeId, id),
  })
}
