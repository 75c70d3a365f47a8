import { useLoad } from '@/components/loading/useLoad'
import { getItemForPk, panelProductOf } from '@/services/products/productService'
import { getAlertTaskTypes, getSceneTasks } from '@/services/products/sceneTasks'
import { useStore } from '@/stores/context'

/** What a product offers to scenes: its tasks and alerts. Loads its panel, which defines them. */
export function useTasks(productKey = '') {
  const { templates } = useStore()
  const productItem = getItemForPk(productKey)
  const source = panelProductOf(productItem)
  const loaded = useLoad(async () => {
    templates.priorityDownloads([source])
    const panel = source && (await templates.asyncGetComponent(source))
    return { success: Boolean(panel) || !source?.templateDownloadUrl }
  }, productKey)
  const templateComp =
    source && templates.getComponent({ id: source.templateId, url: source.templateDownloadUrl })
  const taskSource = { productItem, templateComp }
  const tasks = getSceneTasks(taskSource)
  return {
    tasks,
    alerts: getAlertTaskTypes(taskSource),
    // The panel also has the texts. Tasks from the product's own record can be shown without it.
    state: templateComp || (tasks.length && loaded.state === 'failed') ? ('ready' as const) : loaded.state,
    load: loaded.load,
  }
}
