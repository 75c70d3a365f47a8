import { observer } from 'mobx-react'
import { useState } from 'react'
import { LoadState } from '@/components/loading/LoadState'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { useStores } from '@/stores/context'
import { PushSwitch, pushPermission } from '../Notifications/PushSwitch'
import { FirstPhoneDialog } from './FirstPhoneDialog'
import { PhoneSlot } from './PhoneSlot'
import { formatPhone } from './people'
import { quietHours, useAlarmPush } from './useAlarmPush'
import { usePhones } from './usePhones'

const SLOTS = [1, 2, 3]

type Way = { phoneMessageSwitch: boolean } | { phoneSwitch: boolean }

/** How the user is told of alarms (notification, text message or call), and at which numbers. */
const AlarmPush = observer(function AlarmPush({ navigation }: ScreenProps) {
  const { alarmPush, homes, language } = useStores()
  const { loaded, change } = useAlarmPush()
  const { save, remove } = usePhones(loaded.renew)
  /** The switch that somebody turned on before there was a phone number: it is saved with the first number. */
  const [waiting, setWaiting] = useState<Way>()
  if (!loaded.data) return <LoadState of={loaded} />

  const { appNotiSwitch, noDisturbSwitch, phoneMessageSwitch, phoneSwitch, concatList } = alarmPush
  const turn = (way: Way, on: boolean) => {
    if (!on || concatList.length) void change(way)
    else if (homes.checkHomeOwner()) setWaiting(way)
  }
  return (
    <>
      <CardPage isForm>
        <Card>
          <Row label={translate('APP_SERVICE_NOTI')}>
            <PushSwitch
              {...testID('APP_SERVICE_NOTI')}
              value={appNotiSwitch}
              onValueChange={(on) => change({ appNotiSwitch: on })}
            />
          </Row>
          {appNotiSwitch && pushPermission.isGranted && (
            <Row
              {...testID('DO_NOT_DIATURB')}
              label={translate('DO_NOT_DIATURB')}
              value={noDisturbSwitch ? quietHours(alarmPush) : translate('NOT_SET')}
              onPress={() => navigation.push('AlarmNoDisturbanceSetting')}
            />
          )}
        </Card>
        <Card title={translate('紧急事件通知')}>
          <Row label={translate('PHONE_MESSAGE_NOTI')}>
            <ThemedSwitch
              {...testID('PHONE_MESSAGE_NOTI')}
              value={phoneMessageSwitch}
              onValueChange={(on) => turn({ phoneMessageSwitch: on }, on)}
            />
          </Row>
          <Row label={translate('PHONE_NOTI')}>
            <ThemedSwitch
              {...testID('PHONE_NOTI')}
              value={phoneSwitch}
              onValueChange={(on) => turn({ phoneSwitch: on }, on)}
            />
          </Row>
        </Card>
        {homes.checkHomeOwner(false) ? (
          <Card title={translate('NOTI_PHONE')}>
            {SLOTS.map((slot) => {
              const phone = concatList[slot - 1]
              // Keyed by contact: when one is deleted, a number that is being typed stays with its own.
              const key = phone ? `contact ${phone.id}` : slot
              return <PhoneSlot key={key} slot={slot} phone={phone} onSave={save} onDelete={remove} />
            })}
          </Card>
        ) : (
          !!concatList.length && (
            <Card title={translate('NOTI_PHONE')}>
              {concatList.slice(0, SLOTS.length).map((phone) => (
                <Row key={phone.id} label={formatPhone(phone, language.phoneCode)} />
              ))}
            </Card>
          )
        )}
      </CardPage>
      {waiting && (
        <FirstPhoneDialog
          onCancel={() => setWaiting(undefined)}
          onSave={async (typed) => {
            if (!(await save(typed))) return
            setWaiting(undefined)
            await change(waiting)
          }}
        />
      )}
    </>
  )
})

export default AlarmPush
