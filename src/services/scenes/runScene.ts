import { translate } from '@/config/i18n/translate'
import { HASTE } from '../layers'
import { runManual } from '../rest/scenes'
import { showRefusal, Toast, whileLoading } from '../toast'

/** Whoever waits longer sees that something is on its way. */
const SLOW = 1000

const running = new Set<number>()

/** Runs a manual scene, and tells whether that worked. Further taps until then are for the same run. */
export async function runScene(homeId: number, sceneId: number) {
  if (running.has(sceneId)) return
  running.add(sceneId)
  const answer = await whileLoading(runManual(homeId, sceneId), '', SLOW)
  setTimeout(() => running.delete(sceneId), HASTE)
  if (answer.success) Toast.success(translate('EXECUTE_SUCCESSFULLY'))
  else showRefusal(answer, 'EXECUTE_FAILURE')
}
