import { wait } from '@/config/utils/wait'
import { frontPage } from '@/services/layers'
import { navigation } from '@/services/navigation'
import { getItemForPk, panelProductOf } from '@/services/products/productService'
import type { SceneRecord } from '@/services/scenes/types'
import { showRefusal, whileLoading } from '@/services/toast'
import type { RootStores } from '../registry'

const LOADING_DELAY = 2000
const LONGEST_WAIT = 10_000

interface Options {
  isAuto?: boolean
  /** Also loads the panels of the scene's appliances, which have the texts for its conditions and results. */
  withPanels?: boolean
  /** "deviceTemplates" for an appliance's panel. */
  from?: string
}

/** Loads a scene of the current home and opens it in the editor, unless the user has left the page meanwhile. */
export async function openScene(
  { homes, scenes, templates }: Pick<RootStores, 'homes' | 'scenes' | 'templates'>,
  id: number,
  { isAuto, withPanels, from }: Options = {},
) {
  const page = frontPage()?.key
  const load = async () => {
    const select = isAuto ? scenes.selectAuto : scenes.selectManual
    const answer = await select(homes.current, id)
    const isReady = answer.success && (!withPanels || (await loadPanels(templates, scenes.detail)))
    return { ...answer, success: isReady }
  }
  const answer = await whileLoading(load(), '', LOADING_DELAY)
  if (frontPage()?.key !== page) return
  if (answer.success) navigation.navigate('SceneDetail', from ? { from } : undefined, 'SceneDetail')
  else showRefusal(answer, 'LOAD_FAILED_PLS_RETRY')
}

/** Resolves to whether all panels are there. */
async function loadPanels(templates: RootStores['templates'], { conditions, results }: SceneRecord) {
  const products = [...conditions, ...results].flatMap((entry) => {
    const product = 'productKey' in entry ? panelProductOf(getItemForPk(entry.productKey)) : undefined
    return product?.templateDownloadUrl ? product : []
  })
  templates.priorityDownloads(products)
  const loading = Promise.all(products.map(templates.asyncGetComponent))
  const panels = await Promise.race([loading, wait(LONGEST_WAIT)])
  return Boolean(panels?.every(Boolean))
}

/** Starts a new scene with the choice of its condition. `from` names the caller, for the usage statistics. */
export function beginScene(scenes: Pick<RootStores['scenes'], 'resetDetail'>, from?: string) {
  scenes.resetDetail()
  navigation.navigate('SceneSelectCondition', { taskIndex: 'new', from }, 'SceneSelectCondition')
}
