import { type TextKey, translate } from '@/config/i18n/translate'
import type { RequestResult } from '@/services/request/types'
import { addFavorite, deleteFavorite, type FavoriteRecord } from '@/services/rest/homes'
import type { AutoSceneBody } from '@/services/rest/scenes'
import * as api from '@/services/rest/scenes'
import { fromAutoScene } from '@/services/scenes/fromServer'
import { foldDelays, toAutoSceneBody, toManualSceneBody, withComingDay } from '@/services/scenes/toServer'
import type { SceneRecord } from '@/services/scenes/types'
import { StatisticsUtil } from '@/services/statistics'
import { Toast } from '@/services/toast'

/** A scene that wasn't saved; a message has said why. */
interface SaveRefusal {
  code: number
  msg: string
  success?: undefined
}

interface Saved extends RequestResult {
  /** The scene is saved, but couldn't be added to the home's first page or removed from it. A message has said so. */
  markFailed?: boolean
}

const LONGEST_PAUSE = 10 * 60 * 1000

const refusal = (code: number, key: TextKey): SaveRefusal => ({ code, msg: translate(key) })

/** Why a scene can't be saved; undefined if it can. */
function faultOf({ name, conditions, results }: SceneRecord) {
  const pause = results.reduce((sum, { delay = 0 }) => sum + delay, 0)
  if (pause > LONGEST_PAUSE) return refusal(5, 'THE_TOTAL_TIME_DELAY')
  if (!results.length) return refusal(3, 'THE_RESULT_CANNOT_BE_EMPTY')
  if (!conditions.length) return refusal(2, 'THE_CONDITION_CANNOT_BE_NULL')
  if (results[0].type === 'DELAY') return refusal(4, 'YOU_CAN_NOT_JUST_SET_THE_DELAY')
  return name ? undefined : refusal(1, 'THE_NAME_CANNOT_BE_EMPTY')
}

/** The scene with its delays as they are saved; a delay after the last step is dropped. */
function withFoldedDelays(scene: SceneRecord): SceneRecord {
  const results = foldDelays(scene.results)
  const isIdle = results.length > 1 && results.at(-1)?.type === 'DELAY'
  return { ...scene, results: isIdle ? results.slice(0, -1) : results }
}

/** Adds a scene to the home's first page or removes it, if the user has chosen that. Returns whether it worked. */
async function setShown(
  isShown: boolean | undefined,
  sceneId: number,
  homeId: number,
  favorites: FavoriteRecord[],
) {
  if (isShown === undefined) return true
  const known = favorites.find((favorite) => favorite.sceneId === sceneId)
  if (isShown === Boolean(known)) return true
  const answer = await (known ? deleteFavorite(known.id) : addFavorite({ sceneId, type: 2, homeId }))
  void StatisticsUtil.postCalculateEvent({ id: 'ShowInHomePageCount', extra: { isShow: isShown } })
  return answer.success
}

async function saveManual(scene: SceneRecord, homeId: number, favorites: FavoriteRecord[]): Promise<Saved> {
  const is = toManualSceneBody(scene, homeId)
  const answer = await (scene.kept ? api.editManual(is, homeId, scene.kept.id) : api.createManual(is, homeId))
  const sceneId = Number((answer as Saved).data?.id ?? scene.id)
  if (answer.code !== 200) return answer
  const isMarked = sceneId ? await setShown(scene.collection, sceneId, homeId, favorites) : !scene.collection
  return isMarked ? answer : { ...answer, markFailed: true }
}

/** The request body that saves an automatic scene as the server has it. */
const autoBody = (stored: AutoSceneBody, homeId: number) =>
  toAutoSceneBody(withFoldedDelays(fromAutoScene(stored)), homeId)

function saveAuto(scene: SceneRecord, homeId: number): Promise<Saved> {
  const is = toAutoSceneBody(scene, homeId)
  const asBody = (stored: AutoSceneBody) => autoBody(stored, homeId)
  return scene.kept
    ? api.editAuto({ homeId, was: scene.kept as AutoSceneBody, is, asBody })
    : api.createAuto(is, homeId)
}

/**
 * Switches an automatic scene on or off. One whose only condition is a time that has passed is saved with the next day
 * on which that time comes: otherwise it would never run.
 */
export async function switchScene(homeId: number, sceneId: number, open: boolean): Promise<RequestResult> {
  if (open) {
    const { data } = await api.queryAutoDetail(homeId, sceneId)
    const scene = data && withComingDay(data)
    if (scene) return api.replaceAuto(autoBody({ ...scene, open }, homeId), homeId, sceneId)
  }
  return api.toggleAutoScenes(homeId, sceneId, open)
}

function postCreation({ results, conditions }: SceneRecord, type: 'manual' | 'auto') {
  const pages = conditions.reduce((sum, { path = 0 }) => sum + path, 2 * results.length)
  void StatisticsUtil.postCalculateEvent({
    id: 'AddSceneCount',
    extra: { type, pathCounts: `${pages} Path` },
  })
}

/** Saves a scene; if that fails, a message says why. */
export async function saveScene(
  edited: SceneRecord,
  homeId: number,
  favorites: FavoriteRecord[],
): Promise<Saved | SaveRefusal> {
  const scene = withFoldedDelays(edited)
  const fault = faultOf(scene)
  if (fault) {
    Toast.error(fault.msg)
    return fault
  }
  const isManual = scene.conditions[0].type === 'COMPLETE_MANUALLY'
  const answer = await (isManual ? saveManual(scene, homeId, favorites) : saveAuto(scene, homeId))
  if (!scene.id) postCreation(scene, isManual ? 'manual' : 'auto')
  const failure = scene.id ? 'EDIT_FAILURE_PLEASE_RETRY' : 'CREATE_FAILURE_PLEASE_RETRY'
  if (answer.code === 200) {
    if (answer.markFailed) Toast.error(translate('EDIT_FAILURE_PLEASE_RETRY'))
    return answer
  }
  if (!answer.isStale) Toast.error(translate(failure))
  return refusal(-1, 'OTHER_ERRORS')
}
