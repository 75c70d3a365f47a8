import { navigation } from '@/services/navigation'
import { getProductsConfig } from '@/services/products/productLists'
import { panelProductOf } from '@/services/products/productService'
import type { RequestResult } from '@/services/request/types'
import type { AutoScene, ManualScene } from '@/services/rest/scenes'
import { showRefusal, whileLoading } from '@/services/toast'
import type { RootStores } from '../registry'

type Stores = Pick<RootStores, 'homes' | 'scenes' | 'favorites' | 'templates'>

/** Whoever waits longer sees that something is on its way. */
const SLOW = 2000

const place = () => navigation.routes().at(-1)?.key

/** The products whose tasks the scene names: their panels know how these read. */
function productsIn({ actions = [], conditionDeviceReport = [] }: Partial<AutoScene>) {
  const keys = [
    ...actions.map(({ controlDevice }) => controlDevice?.cmds?.[0]?.productKey),
    ...conditionDeviceReport.map(({ productKey }) => productKey),
  ]
  return getProductsConfig([...new Set(keys.filter((key) => typeof key === 'string'))]).map(
    (product) => panelProductOf(product) ?? product,
  )
}

async function load({ homes, scenes, favorites, templates }: Stores, id: number, isAuto: boolean) {
  const answer: RequestResult<Partial<AutoScene> | ManualScene> = isAuto
    ? await scenes.selectAuto(id, homes.current)
    : await scenes.selectManual(id, homes.current, favorites.data)
  const { detail } = scenes
  if (!answer.success || !answer.data) return { ...answer, success: false }
  const withPanel = productsIn(answer.data).filter(({ templateDownloadUrl }) => templateDownloadUrl)
  const panels = await templates.asyncGetComponents(withPanel)
  // Another scene was opened or begun meanwhile.
  if (scenes.detail !== detail) return { success: false, isStale: true }
  return { success: panels.every(Boolean) }
}

/** Opens a scene of the current home in the editor, unless somebody has gone elsewhere in the meantime. */
export async function openScene(stores: Stores, id: number, isAuto = false, params?: object) {
  const from = place()
  const answer = await whileLoading(load(stores, id, isAuto), '', SLOW)
  if (place() !== from) return
  if (answer.success) navigation.navigate('SceneDetail', params, 'SceneDetail')
  else showRefusal(answer, 'LOAD_FAILED_PLS_RETRY')
}

/** Begins a new scene: first it is asked what starts it. `from` is counted. */
export function beginScene(scenes: Pick<RootStores['scenes'], 'resetDetail'>, from?: string) {
  scenes.resetDetail()
  navigation.navigate('SceneSelectCondition', { taskIndex: 'new', from }, 'SceneSelectCondition')
}
