import { makeAutoObservable, observableRef, reaction } from 'mobx'
import { globals } from '@/config/globals'
import { getSceneSupport } from '@/config/templateAccess'
import { shortcuts } from '@/platform/shortcuts'
import type { FavoriteRecord } from '@/services/rest/scenes'
import * as api from '@/services/rest/scenes'
import { LatestAnswer } from '../latestAnswer'
import type { RootStores } from '../registry'
import { fromAutoScene, fromManualScene, toSceneList } from './fromServer'
import { newScene, type SceneListItem, type SceneRecord } from './types'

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
  loading = false
  /** The home for which the servers have answered, with its scenes or without. */
  answeredHome = 0
  detail: SceneRecord = newScene()

  readonly persisted = { manualData: 'list', autoData: 'list', allManualData: 'list' } as const
  private readonly stores: RootStores
  private readonly lists = new LatestAnswer()
  private readonly allLists = new LatestAnswer()
  private readonly details = new LatestAnswer()

  /** The homes must be in the registry before. */
  constructor(stores: RootStores) {
    this.stores = stores
    makeAutoObservable<this, 'stores' | 'lists' | 'allLists' | 'details'>(
      this,
      {
        stores: false,
        lists: false,
        allLists: false,
        details: false,
        persisted: false,
        manualData: observableRef,
        autoData: observableRef,
        allManualData: observableRef,
      },
      { autoBind: true },
    )
    reaction(
      () => this.stores.homes.current,
      (homeId, former) => {
        if (former) this.update({ manualData: [], autoData: [] })
        if (homeId && globals.token && getSceneSupport()) void this.query(true)
      },
    )
  }

  resetAccount() {
    const lists = { manualData: [], autoData: [], allManualData: [] }
    this.update({ ...lists, loading: false, answeredHome: 0, detail: newScene() })
  }

  /** The manual scenes that the current home shows on its first page. */
  get collectionManualData() {
    const favorites = this.stores.homes.curHome.favorites ?? []
    return this.manualData.filter(({ id }) => favorites.some(({ sceneId }) => sceneId === id))
  }

  async query(skipLoading = false) {
    if (!skipLoading) this.loading = true
    const homeId = this.stores.homes.current
    const isDue = this.lists.ask()
    const manualData = toSceneList(await api.queryManual(homeId))
    await markShortcuts(manualData)
    const autoData = toSceneList(await api.queryAuto(homeId))
    // The scenes of a home that was left meanwhile belong to no page.
    const belong = homeId === this.stores.homes.current && isDue()
    this.update({ loading: false, ...(belong && { manualData, autoData, answeredHome: homeId }) })
  }

  async queryAllManualScenes() {
    const isDue = this.allLists.ask()
    const scenes = toSceneList(await api.queryAllManual())
    if (isDue()) this.update({ allManualData: scenes })
  }

  /** The scenes of one device or device group, which the store doesn't keep. */
  async queryDeviceScenes(groupOrSno: string | number, type: 'device' | 'group', skipLoading = false) {
    if (!skipLoading) this.loading = true
    const scenes = toSceneList(await api.queryScenesWithSno(groupOrSno, type))
    const manualData = scenes.filter((scene) => scene.type !== 'auto')
    await markShortcuts(manualData)
    this.update({ loading: false })
    return { manualData, autoData: scenes.filter((scene) => scene.type === 'auto') }
  }

  async selectManual(sceneId: number, homeId: number, favorites: FavoriteRecord[]) {
    const isDue = this.details.ask(`manual ${sceneId}`)
    const answer = await api.queryManualDetail(homeId, sceneId)
    if (answer.success && answer.data && isDue())
      this.update({ detail: fromManualScene(answer.data, favorites) })
    return answer
  }

  async selectAuto(sceneId: number, homeId: number) {
    const isDue = this.details.ask(`auto ${sceneId}`)
    const answer = await api.queryAutoDetail(homeId, sceneId)
    if (answer.success && answer.data && isDue()) this.update({ detail: fromAutoScene(answer.data) })
    return answer
  }

  /** Begins a new scene. */
  resetDetail() {
    this.detail = newScene()
  }

  /** The lists are left as they are: whoever shows them asks anew. */
  deleteScenes(homeId: number, sceneId: number, scenesType: SceneRecord['scenesType']) {
    return scenesType === 'AUTO'
      ? api.deleteAutoScenes(homeId, sceneId)
      : api.deleteManualScenes(homeId, sceneId)
  }

  update(
    fields: Partial<
      Pick<ScenesStore, 'manualData' | 'autoData' | 'allManualData' | 'loading' | 'answeredHome' | 'detail'>
    >,
  ) {
    Object.assign(this, fields)
  }
}
