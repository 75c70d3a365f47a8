/*
 * Offers leaving or arriving as the trigger and then opens the region picker. The choice becomes a
 * place condition in the scene, and the flow goes on as after any other condition. If picking
 * fails, the scene stays as it was and a message may tell which permission is lacking.
 */
import { useTask } from '@/components/hooks/useTask'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { pickRegion, type Region } from '@/services/locationService'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { afterCondition, placeOf, type TaskIndex } from '../flow'

/**
 * Pairs of the stored status and its text key, in the order of the rows.
 */
const WAYS = [
  ['leave', 'LEAVING_SOMEWHERE'],
  ['enter', 'ARRIVE_SOMEWHERE'],
] as const

/**
 * Copies just the three fields of the region, so a stored condition's `type`, `status` and `path`
 * don't reach the picker, and nothing extra from the picker reaches the scene.
 */
const placeIn = ({ latitude, longitude, radius }: Region) => ({ latitude, longitude, radius })

/** Sets the condition that the phone arrives at a place or leaves it. */
export default function SceneGeoFence({ route }: ScreenProps<{ taskIndex: TaskIndex }>) {
  const { taskIndex = 'new' } = route.params ?? {}
  const { scenes } = useStore()
  const [choose] = useTask(async (status: 'leave' | 'enter') => {
    // Index -1 gives undefined, so for a new scene the picker starts without a region. The same
    // happens if the stored condition is of another type; a stored place is handed over to start
    // from.
    const stored = scenes.detail.conditions[taskIndex === 'new' ? -1 : taskIndex]
    const answer = await pickRegion(stored?.type === 'FENCE' ? placeIn(stored) : {})
    if (!answer.success) return showReason(answer)
    // Where the phone has no map to choose on, the answer has no data.
    if (!answer.data) return
    scenes.addCondition({ type: 'FENCE', status, ...placeIn(answer.data), path: 3 }, placeOf(taskIndex))
    afterCondition(taskIndex)
  })
  return (
    <CardPage>
      <Card>
        {WAYS.map(([status, text]) => (
          <Row key={status} label={translate(text)} onPress={() => void choose(status)} />
        ))}
      </Card>
    </CardPage>
  )
}

/**
 * Only an explicit false leads to a message; with both flags undefined the page stays silent. A
 * missing permission is tested first, so it wins over one that isn't granted for all times.
 */
function showReason({ showToast, permission, isAlways }: Awaited<ReturnType<typeof pickRegion>>) {
  if (!showToast) return
  if (permission === false) Toast.error(translate('GEOFENCE_REJESTED_TIPS'))
  else if (isAlways === false) Toast.error(translate('GEOFENCE_NOT_ALWALYS_ALLOW_TIPS'))
}
