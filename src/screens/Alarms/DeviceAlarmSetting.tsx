/*
 * Shows three alarm switches for the open appliance and a way to its contacts. The settings are
 * loaded for its product key and mac, and a change sends only the field that was switched. The
 * switches then take their values from the server's answer, so a refused change leaves them as
 * they were. The row for contacts stands outside the loaded part and can be used even when the
 * settings can't be loaded.
 */
import { observer } from 'mobx-react'
import { useTask } from '@/components/hooks/useTask'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { fetchDeviceAlarmSetting, switchAlarmWays } from '@/services/rest/deviceNotices'
import { showRefusal, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { PushSwitch } from '../Notifications/PushSwitch'

/**
 * Each entry holds the settings field, the text key of its label and the component that draws the
 * switch. Only the app's own notifications use PushSwitch.
 */
const WAYS = [
  ['jgNotice', 'APP 推送', PushSwitch],
  ['smsNotice', '短信推送', ThemedSwitch],
  ['callNotice', '电话报警', ThemedSwitch],
] as const
type Way = (typeof WAYS)[number][0]

/** How the user is told of alarms of the open appliance: notification, text message or call. */
const DeviceAlarmSetting = observer(function DeviceAlarmSetting({ navigation }: ScreenProps) {
  const { mac = '', productKey = '' } = useStore().deviceList.activeDevice ?? {}
  const setting = useLoad(() => fetchDeviceAlarmSetting({ mac, productKey }), `${productKey} ${mac}`)
  const { data } = setting

  const [change] = useTask(async (way: Way, on: boolean) => {
    const answer = await whileLoading(switchAlarmWays({ mac, productKey }, { [way]: on }))
    // The answer replaces the loaded settings without another request. A success that brings no
    // data counts as a failure and goes on to the message below.
    if (answer.success && answer.data) return setting.set(answer.data)
    showRefusal(answer, '设置失败，请重试')
  })
  return (
    <CardPage>
      {data ? (
        <Card>
          {WAYS.map(([way, text, Switch]) => (
            <Row key={way} label={translate(text)}>
              <Switch {...testID(way)} value={data[way] ?? false} onValueChange={(on) => change(way, on)} />
            </Row>
          ))}
        </Card>
      ) : (
        <LoadState of={setting} />
      )}
      <Card>
        <Row
          {...testID('DEVICE_CONTACTS')}
          label={translate('紧急联系人')}
          onPress={() => navigation.push('DeviceEmergencyContact')}
        />
      </Card>
    </CardPage>
  )
})

export default DeviceAlarmSetting
