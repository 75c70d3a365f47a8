import { aepRequest } from '../request/aepRequest'
import { pathSegment as at } from '../request/path'

type Id = string | number

/** One step of a scene. */
export interface SceneAction {
  /** Milliseconds to wait before it. */
  delay: number
  sort: number
  type?: 'manual_scene' | 'notice' | 'control'
  id?: number
  manualSceneId?: number
  notice?: { noticeType: 'notice' | 'sms' | 'tel'; targets: string; remark: string }
  controlDevice?: {
    id?: number
    controlType: 'group' | 'device'
    /** A serial number or a group's id. */
    groupOrSno: string
    /** `attrs` is the JSON text of data points and their values. */
    cmds: { id?: number; attrs: string; productKey: string }[]
    /** JSON text of `{ taskType, dataType }`. */
    remark: string
  }
}

interface SceneBody {
  id: number
  name: string
  /** JSON text of `{ icon }`. */
  remark: string
  homeId?: number
  actions?: SceneAction[]
}

export interface ManualScene extends SceneBody {
  /** Absent in lists of manual scenes; "auto" or another word in a device's list. */
  type?: string
}

/** Its conditions come in four lists, each of which may be missing. */
export interface AutoScene extends SceneBody {
  open: boolean
  also: boolean
  conditionTiming?: Record<string, any>[]
  conditionEnclosure?: Record<string, any>[]
  conditionWeather?: Record<string, any>[]
  conditionDeviceReport?: Record<string, any>[]
}

/** A scene that a home shows on its first page. */
export interface FavoriteRecord {
  id: number
  homeId: number
  /** 2 stands for a scene. */
  type: number
  sceneId: number
}

const call = <T = any>(method: string, path: string, body?: unknown) =>
  aepRequest<T>(`app/smartHome/homes/${path}`, { method, body })

export const queryManual = (homeId: Id) => call<ManualScene[]>('GET', `${at(homeId)}/manual_scenes`)
export const queryManualDetail = (homeId: Id, sceneId: Id) =>
  call<ManualScene>('GET', `${at(homeId)}/manual_scenes/${at(sceneId)}`)
export const runManual = (homeId: Id, sceneId: Id) =>
  call('POST', `${at(homeId)}/manual_scenes/${at(sceneId)}/execute`)
/** Home 0 stands for all homes of the user. */
export const queryAllManual = () => queryManual(0)

export const queryAutoDetail = (homeId: Id, sceneId: Id) =>
  call<AutoScene>('GET', `${at(homeId)}/auto_scenes/${at(sceneId)}`)

/** Each scene of the list carries its full record as `detail`, an empty one when that could not be had. */
export async function queryAuto(homeId: Id) {
  const answer = await call<(AutoScene & { detail?: Partial<AutoScene> })[]>(
    'GET',
    `${at(homeId)}/auto_scenes`,
  )
  if (!answer.success || !answer.data) return answer
  const data = await Promise.all(
    answer.data.map(async (scene) => {
      const detail = await queryAutoDetail(homeId, scene.id)
      return { ...scene, detail: (detail.success && detail.data) || {} }
    }),
  )
  return { ...answer, data }
}

/** The scenes in which a device or a device group takes part. */
export const queryScenesWithSno = (groupOrSno: Id, type: 'device' | 'group') =>
  call<ManualScene[]>('POST', 'scenes/list', { groupOrSno, type })

export const addFavorite = (favorite: Omit<FavoriteRecord, 'id'>) =>
  call('POST', `${at(favorite.homeId)}/favorites`, favorite)
export const deleteFavorite = (id: Id) => call('DELETE', `favorites/${at(id)}`)
