import { translate } from '@/config/i18n/translate'
import { runManual } from '../rest/scenes'
import { showRefusal, Toast } from '../toast'

/** Runs a manual scene, and tells whether that worked. */
export async function runScene(homeId: number, sceneId: number) {
  const answer = await runManual(homeId, sceneId)
  if (answer.success) Toast.success(translate('EXECUTE_SUCCESSFULLY'))
  else showRefusal(answer, 'EXECUTE_FAILURE')
}
