import { aepRequest } from '../request/aepRequest'
import { callsTo } from '../request/calls'
import { pathSegment as at } from '../request/path'
import {
  fields,
  flag,
  listOf,
  number,
  or,
  type Read,
  type ReadAs,
  readData,
  readList,
  record,
  text,
} from '../request/readers'
import { saveMerged } from '../request/saveMerged'

type Id = string | number

/** One step of a scene. */
export interface SceneAction {
  /** Milliseconds to wait before it. */
  delay: number
  sort: number
  type: 'manual_scene' | 'notice' | 'control'
  id?: number | null
  manualSceneId?: number
  notice?: { noticeType: 'notice' | 'sms' | 'tel'; targets?: string; remark: string }
  controlDevice?: {
    id?: number | null
    controlType: 'group' | 'device'
    /** A serial number or a group's id. */
    groupOrSno: string
    /** `attrs` is the JSON text of data points and their values. */
    cmds: { id?: number | null; attrs: string; productKey: string }[]
    /** JSON text of `{ taskType, dataType }`. */
    remark: string
  }
}

const needed = {
  id: number,
  name: or(text, ''),
  /** JSON text of `{ icon }`. */
  remark: or(text, ''),
}
const body = { homeId: number, actions: listOf(fields as Read<SceneAction>) }

export type ManualSceneBody = ReadAs<typeof manualSceneBody>
const manualSceneBody = record(needed, {
  ...body,
  /** Absent in lists of manual scenes; "auto" or another word in a device's list. */
  type: text,
})

/** A scene that starts by itself. Its conditions are in one list for each kind, which may be missing. */
export type AutoSceneBody = ReadAs<typeof autoSceneBody>
const autoSceneBody = record(
  { ...needed, open: or(flag, false), also: or(flag, false) },
  {
    ...body,
    conditionTiming: listOf(fields),
    conditionEnclosure: listOf(fields),
    conditionWeather: listOf(fields),
    conditionDeviceReport: listOf(fields),
  },
)

export type ConditionList = Extract<keyof AutoSceneBody, `condition${string}`>

const call = callsTo('app/smartHome/homes/')

export const queryManual = (homeId: Id) =>
  call('GET', `${at(homeId)}/manual_scenes`).then(readList(manualSceneBody))
export const queryManualDetail = (homeId: Id, sceneId: Id) =>
  call('GET', `${at(homeId)}/manual_scenes/${at(sceneId)}`).then(readData(manualSceneBody))
export const runManual = (homeId: Id, sceneId: Id) =>
  call('POST', `${at(homeId)}/manual_scenes/${at(sceneId)}/execute`)
export const deleteManualScenes = (homeId: Id, sceneId: Id) =>
  call('DELETE', `${at(homeId)}/manual_scenes/${at(sceneId)}`)
export const createManual = (scene: object, homeId: Id) => call('POST', `${at(homeId)}/manual_scenes`, scene)
export const editManual = (scene: object, homeId: Id, sceneId: Id) =>
  call('PUT', `${at(homeId)}/manual_scenes/${at(sceneId)}`, scene)
/** Home 0 stands for all homes of the user. */
export const queryAllManual = () => queryManual(0)

/** As the server sends it, for panels. */
export const rawAutoDetail = (homeId: Id, sceneId: Id) =>
  call('GET', `${at(homeId)}/auto_scenes/${at(sceneId)}`)
export const queryAutoDetail = (homeId: Id, sceneId: Id) =>
  rawAutoDetail(homeId, sceneId).then(readData(autoSceneBody))

const rawAuto = (homeId: Id) => call('GET', `${at(homeId)}/auto_scenes`)
export const queryAuto = (homeId: Id) => rawAuto(homeId).then(readList(autoSceneBody))

/**
 * The scenes as the server sends them, for panels. Each also has its full record as `detail`, or an empty one if that
 * couldn't be loaded.
 */
export async function rawAutoDetails(homeId: Id) {
  const answer = await rawAuto(homeId)
  if (!answer.success || !Array.isArray(answer.data)) return answer
  const data = await Promise.all(
    answer.data.map(async (scene) => {
      const detail = await rawAutoDetail(homeId, scene.id)
      return { ...scene, detail: (detail.success && detail.data) || {} }
    }),
  )
  return { ...answer, data }
}

export const deleteAutoScenes = (homeId: Id, sceneId: Id) =>
  call('DELETE', `${at(homeId)}/auto_scenes/${at(sceneId)}`)
export const createAuto = (scene: object, homeId: Id) => call('POST', `${at(homeId)}/auto_scenes`, scene)
interface AutoSceneEdit {
  homeId: Id
  /** The scene as it was when its page opened. */
  was: AutoSceneBody
  is: object
  /** Turns a scene from the server into the body that is sent back. */
  asBody: (scene: AutoSceneBody) => object
}
/** Keeps what others have changed meanwhile. */
export const editAuto = ({ homeId, was, is, asBody }: AutoSceneEdit) =>
  saveMerged(`scene ${was.id}`, {
    was: asBody(was),
    is,
    load: async () => {
      const { data, ...answer } = await queryAutoDetail(homeId, was.id)
      return { ...answer, data: answer.success && data ? asBody(data) : undefined }
    },
    save: (scene) => replaceAuto(scene, homeId, was.id),
  })
/** Saves a scene as it is given, without regard to changes that others have made meanwhile. */
export const replaceAuto = (scene: object, homeId: Id, sceneId: Id) =>
  call('PUT', `${at(homeId)}/auto_scenes/${at(sceneId)}`, scene)
export const toggleAutoScenes = (homeId: Id, sceneId: Id, open: boolean) =>
  call('POST', `${at(homeId)}/auto_scenes/${at(sceneId)}/open?open=${open}`)

const geoFence = record({ id: number, latitude: number, longitude: number, radius: number }, { status: text })
/** The geofences of these homes' automatic scenes. */
export const queryGeoFencies = (homeIds: Id[]) =>
  aepRequest('app/smartHome/auto_scenes/enclosure/list', {
    method: 'POST',
    body: homeIds,
  }).then(readList(geoFence))

/** The scenes in which a device or a device group takes part, as the server sends them, for panels. */
export const rawScenesWithSno = (groupOrSno: Id, type: 'device' | 'group') =>
  call('POST', 'scenes/list', { groupOrSno, type })
export const queryScenesWithSno = (groupOrSno: Id, type: 'device' | 'group') =>
  rawScenesWithSno(groupOrSno, type).then(readList(manualSceneBody))
