import { translate } from '@/config/i18n/translate'
import { DOUBLE_TAP_TIME } from '../layers'
import { runManual } from '../rest/scenes'
import { showRefusal, Toast, whileLoading } from '../toast'
import { hasRun } from './hasRun'

/** Milliseconds until the loading box shows. */
const LOADING_BOX_DELAY = 1000

const running = new Set<number>()

/**
 * The request is never sent twice: when its answer gets lost, the appliances' reports tell whether the scene has run.
 */
async function run(homeId: number, sceneId: number) {
  const answer = await runManual(homeId, sceneId)
  const isLost = answer.code === 0 && !answer.isStale
  return isLost && (await hasRun(homeId, sceneId)) ? { success: true } : answer
}

/** Runs a manual scene, and shows whether that worked. Further taps meanwhile are ignored. */
export async function runScene(homeId: number, sceneId: number) {
  if (running.has(sceneId)) return
  running.add(sceneId)
  const answer = await whileLoading(run(homeId, sceneId), '', LOADING_BOX_DELAY)
  setTimeout(() => running.delete(sceneId), DOUBLE_TAP_TIME)
  if (answer.success) Toast.success(translate('EXECUTE_SUCCESSFULLY'))
  else showRefusal(answer, 'EXECUTE_FAILURE', { 0: 'MAKE_SURE_THE_NETWORK_IS_OPEN' })
}
