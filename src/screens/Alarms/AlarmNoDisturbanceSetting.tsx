/*
 * Lets people switch the quiet hours on and off and choose their begin and end. The values come
 * from the `alarmPush` store, which the observer follows; `useAlarmPush` loads them and carries
 * out the changes. The switch goes through `change`, the hours through `run` with
 * `editNoDisturbTime`.
 */
import { observer } from 'mobx-react'
import { LoadState } from '@/components/loading/LoadState'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { useStore } from '@/stores/context'
import { QuietHoursRow } from '../Notifications/QuietHoursRow'
import { quietHours, useAlarmPush } from './useAlarmPush'

/** Quiet hours without notifications of alarms. */
const AlarmNoDisturbanceSetting = observer(function AlarmNoDisturbanceSetting() {
  const { alarmPush } = useStore()
  const { loaded, change, run } = useAlarmPush()
  const { noDisturbSwitch, beginHour, endHour } = alarmPush
  if (!loaded.data) return <LoadState of={loaded} />
  // The switch sets `noDisturbSwitch` and `jgDoNotDisturb` to the same value in one change. The
  // row for the hours exists only while the switch is on.
  return (
    <CardPage>
      <Card>
        <Row label={translate('NO_DISTURB_SWITCH')}>
          <ThemedSwitch
            {...testID('NO_DISTURB_SWITCH')}
            value={noDisturbSwitch}
            onValueChange={(on) => change({ noDisturbSwitch: on, jgDoNotDisturb: on })}
          />
        </Row>
        {noDisturbSwitch && (
          <QuietHoursRow
            beginHour={beginHour}
            endHour={endHour}
            value={quietHours(alarmPush)}
            onChange={(hours) => run(() => alarmPush.editNoDisturbTime(hours.beginHour, hours.endHour))}
          />
        )}
      </Card>
    </CardPage>
  )
})

export default AlarmNoDisturbanceSetting
