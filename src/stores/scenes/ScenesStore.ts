import { makeAutoObservable, observableRef, reaction } from 'mobx'
import { isLoggedIn } from '@/config/globals'
import { getSceneSupport } from '@/config/templateAccess'
import { shortcuts } from '@/platform/shortcuts'
import { afterTurns, inTurn } from '@/services/request/inSession'
import { listOf } from '@/services/request/readers'
import type { RequestResult } from '@/services/request/types'
import type { FavoriteRecord } from '@/services/rest/homes'
import * as api from '@/services/rest/scenes'
import {
  fromAutoScene,
  fromManualScene,
  knownScene,
  toDeviceSceneList,
  toSceneList,
  uniqueKey,
} from '@/services/scenes/fromServer'
import {
  type ManualSceneResult,
  type NewSceneResult,
  newScene,
  type SceneCondition,
  type SceneListItem,
  type SceneRecord,
  type SceneResult,
} from '@/services/scenes/types'
import { LatestAnswer } from '../latestAnswer'
import type { RootStores } from '../registry'
import { watchRegions } from './regions'
import { saveScene, switchScene } from './saveScene'

/** Shared by the pages on which a condition is edited. */
export interface EditingCache {
  /** Indices of `REPEAT_TYPES`, joined by commas; -1 for once. */
  repeat?: string | number
  /** Number of pages that the user has opened for it, for the usage statistics. */
  path?: number
  /** What the wheels of the timer show: "MOR" or "AFT", hour, minute. */
  repeatTime?: ['MOR' | 'AFT', number, number]
}

/** Replaces the entry at `index`; an index past the end appends it. */
const withEntry = <T>(list: T[], entry: T, index: number) =>
  index < list.length ? list.map((other, i) => (i === index ? entry : other)) : [...list, entry]

const withoutEntry = <T>(list: T[], index: number) => list.filter((_, i) => i !== index)

/** The list with one scene switched on or off. */
export const withSwitchedScene = (scenes: SceneListItem[], sceneId: number, open: boolean) =>
  scenes.map((scene) => (scene.id === sceneId ? { ...scene, open } : scene))

const withKey = (result: NewSceneResult) => ({ ...result, uniqueKey: uniqueKey() }) as SceneResult

async function markShortcuts(scenes: SceneListItem[]) {
  for (const { sceneId } of await shortcuts.all()) {
    const scene = scenes.find(({ id }) => Number(id) === Number(sceneId))
    if (scene) scene.inShortcut = true
  }
}

/** The scenes of the current home, and the one that is being looked at or edited. */
export class ScenesStore {
  manualData: SceneListItem[] = []
  autoData: SceneListItem[] = []
  /** Manual scenes of all the user's homes. */
  allManualData: SceneListItem[] = []
  /** Id of the home whose scenes have been loaded, even if it has none. */
  answeredHome = 0
  /** The scene that is being looked at or edited: replaced with every change, never changed in place. */
  detail: SceneRecord = newScene()
  cache: EditingCache = {}
  /** Values that were chosen so far for a step with several data points, by data point. */
  tempMultipleData: Record<string, any> = {}

  readonly persisted = {
    manualData: listOf(knownScene),
    autoData: listOf(knownScene),
    allManualData: listOf(knownScene),
  }
  readonly #stores: RootStores
  readonly #lists = new LatestAnswer()
  readonly #allLists = new LatestAnswer()
  readonly #details = new LatestAnswer()
  #refreshing: Promise<boolean> | undefined = undefined
  /** The lists of homes that were open before, by the home's id. */
  readonly #known = new Map<number, Pick<ScenesStore, 'manualData' | 'autoData'>>()

  /** The registry has to create `homes` before this store. */
  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(
      this,
      {
        persisted: false,
        manualData: observableRef,
        autoData: observableRef,
        allManualData: observableRef,
        detail: observableRef,
        cache: observableRef,
        tempMultipleData: observableRef,
      },
      { autoBind: true },
    )
    reaction(
      () => this.#stores.homes.current,
      (homeId, former) => {
        if (former) {
          const { manualData, autoData } = this
          this.#known.set(former, { manualData, autoData })
          this.update(this.#known.get(homeId) ?? { manualData: [], autoData: [] })
        }
        if (homeId && isLoggedIn() && getSceneSupport()) void this.query()
      },
    )
  }

  resetAccount() {
    const lists = { manualData: [], autoData: [], allManualData: [] }
    this.update({ ...lists, answeredHome: 0, cache: {}, tempMultipleData: {} })
    this.#known.clear()
    this.resetDetail()
  }

  /** The manual scenes that the current home shows on its first page. */
  get collectionManualData() {
    const favorites = this.#stores.homes.curHome.favorites ?? []
    return this.manualData.filter(({ id }) => favorites.some(({ sceneId }) => sceneId === id))
  }

  // --- Lists

  /**
   * Reloads the homes, which know the scenes on their first page, and the scenes of the current home. Resolves to
   * whether that worked. Simultaneous calls share one refresh.
   */
  refresh() {
    this.#refreshing ??= afterTurns('scenes', this.fetch).finally(() => {
      this.#refreshing = undefined
    })
    return this.#refreshing
  }

  private async fetch() {
    const { homes } = this.#stores
    // Before the homes are loaded for the first time, no current one is known.
    const homeId = homes.curHome.id
    const scenes = homeId && this.query()
    const { success } = await homes.initUserHomeInfo()
    return success && (scenes && homeId === homes.current ? scenes : this.query())
  }

  /** Reloads the scenes of the current home. If that fails, the lists stay as they are. */
  async query() {
    const homeId = this.#stores.homes.current
    const isLatest = this.#lists.beginRequest()
    const [manual, auto] = await afterTurns('scenes', () =>
      Promise.all([api.queryManual(homeId), api.queryAuto(homeId)]),
    )
    const manualData = toSceneList(manual)
    await markShortcuts(manualData)
    const success = manual.success && auto.success
    // Ignored if another home was opened meanwhile.
    if (homeId === this.#stores.homes.current && isLatest()) {
      this.update({
        answeredHome: success ? homeId : 0,
        ...(manual.success && { manualData }),
        ...(auto.success && { autoData: toSceneList(auto) }),
      })
    }
    void this.syncGeoFencies()
    return success
  }

  /** Loads the manual scenes of all homes; resolves to whether that worked. */
  async queryAllManualScenes() {
    const isLatest = this.#allLists.beginRequest()
    const answer = await api.queryAllManual()
    if (answer.success && isLatest()) this.update({ allManualData: toSceneList(answer) })
    return answer.success
  }

  /** The scenes of one device or device group, which the store doesn't keep. */
  async queryDeviceScenes(groupOrSno: string | number, type: 'device' | 'group') {
    const answer = await afterTurns('scenes', () => api.queryScenesWithSno(groupOrSno, type))
    const scenes = toDeviceSceneList(answer)
    const manualData = scenes.filter((scene) => scene.type !== 'auto')
    await markShortcuts(manualData)
    return {
      success: answer.success,
      manualData,
      autoData: scenes.filter((scene) => scene.type === 'auto'),
    }
  }

  async toggleAutoScenes(homeId: number, sceneId: number, open: boolean) {
    const answer = await inTurn('scenes', () => switchScene(homeId, sceneId, open))
    if (answer.success) this.update({ autoData: withSwitchedScene(this.autoData, sceneId, open) })
    return answer
  }

  /** Makes the phone watch the places in the scenes of all homes. */
  syncGeoFencies() {
    return watchRegions(this.#stores.homes.data.map(({ id }) => id))
  }

  // --- One scene

  /** Loads a scene into `detail`. Fails with `isStale`, and without a message, if another one is opened meanwhile. */
  private async select<T>(
    ask: () => Promise<RequestResult<T>>,
    read: (scene: T) => SceneRecord,
  ): Promise<RequestResult> {
    const isLatest = this.#details.beginRequest({})
    const answer = await afterTurns('scenes', ask)
    if (!isLatest()) return { ...answer, success: false, isStale: true }
    if (answer.success) this.update({ detail: read(answer.data!) })
    return answer
  }

  selectManual(homeId: number, sceneId: number) {
    return this.select(() => api.queryManualDetail(homeId, sceneId), fromManualScene)
  }

  selectAuto(homeId: number, sceneId: number) {
    return this.select(() => api.queryAutoDetail(homeId, sceneId), fromAutoScene)
  }

  /** Begins a new scene. */
  resetDetail() {
    this.#details.beginRequest({})
    this.detail = newScene()
  }

  deleteScenes(homeId: number, sceneId: number, scenesType: SceneRecord['scenesType']) {
    const remove = scenesType === 'AUTO' ? api.deleteAutoScenes : api.deleteManualScenes
    return inTurn('scenes', () => remove(homeId, sceneId))
  }

  /** Saves the scene that is being edited. Without `success` it wasn't saved, and a toast has told why. */
  createAndEdit(homeId: number, favorites: FavoriteRecord[]) {
    const scene = this.detail
    return inTurn('scenes', () => saveScene(scene, homeId, favorites))
  }

  // --- Editing it

  private change(fields: Partial<SceneRecord>) {
    this.detail = { ...this.detail, ...fields, hasChange: true }
  }

  addCondition(condition: SceneCondition, index: number) {
    this.change({ conditions: withEntry(this.detail.conditions, condition, index) })
  }

  addResult(result: NewSceneResult, index: number) {
    this.change({ results: withEntry(this.detail.results, withKey(result), index) })
  }

  /** Sets the manual scenes that this one runs. Known ones keep their places, new ones follow at the end. */
  addManualSceneResult(list: Omit<ManualSceneResult, 'uniqueKey'>[]) {
    const added = [...list]
    const kept = this.detail.results.filter((result) => {
      if (result.type !== 'COMPLETE_MANUALLY') return true
      const at = added.findIndex(({ manualSceneId }) => manualSceneId === result.manualSceneId)
      return at >= 0 && added.splice(at, 1)
    })
    this.change({ results: [...kept, ...added.map(withKey)] })
  }

  setName(name: string) {
    this.change({ name })
  }

  setIcon(icon: string) {
    this.change({ icon })
  }

  setAlso(also: boolean) {
    this.change({ also })
  }

  setCollection(collection: boolean) {
    this.change({ collection })
  }

  setChange() {
    this.change({})
  }

  deleteCondition(index: number) {
    this.change({ conditions: withoutEntry(this.detail.conditions, index) })
  }

  deleteResult(index: number) {
    this.change({ results: withoutEntry(this.detail.results, index) })
  }

  /** Moves a step; `to` may be past the end. */
  resultMove({ from, to }: { from: number; to: number }) {
    const results = withoutEntry(this.detail.results, from)
    results.splice(to, 0, ...this.detail.results.slice(from, from + 1))
    this.change({ results })
  }

  setTempMultipleData(name?: string, value?: unknown, reset = false) {
    this.tempMultipleData = reset || !name ? {} : { ...this.tempMultipleData, [name]: value }
  }

  update(
    fields: Partial<
      Pick<
        ScenesStore,
        'manualData' | 'autoData' | 'allManualData' | 'answeredHome' | 'detail' | 'cache' | 'tempMultipleData'
      >
    >,
  ) {
    Object.assign(this, fields)
  }
}
