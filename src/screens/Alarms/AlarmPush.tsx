/*
 * Shows the switches for push notifications, text messages and calls together with up to three
 * phone numbers. Switches are changed through useAlarmPush and numbers through usePhones, and both
 * load the settings again after a successful change. The page reads its values from the observable
 * alarmPush store; `loaded` only decides whether the page or its loading state is shown. A text or
 * call switch turned on without a number goes through FirstPhoneDialog, which saves the number
 * first and the switch after it. The home's owner gets editable slots, other members plain rows.
 */
import { observer } from 'mobx-react'
import { useState } from 'react'
import { View } from 'react-native'
import { LoadState } from '@/components/loading/LoadState'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { RowName } from '@/components/rows/rowName'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { PushSwitch, pushPermission } from '../Notifications/PushSwitch'
import { FirstPhoneDialog } from './FirstPhoneDialog'
import { PhoneSlot } from './PhoneSlot'
import { formatPhone } from './people'
import { quietHours, useAlarmPush } from './useAlarmPush'
import { usePhones } from './usePhones'

/**
 * Slot numbers count from 1, as in their labels, so slot 1 belongs to `concatList[0]`.
 */
const SLOTS = [1, 2, 3]

/**
 * Each pair holds a settings field and the text key of its label. The field is used both to read
 * the store and as the key of the change that is sent, so it must match both.
 */
const WAYS = [
  ['phoneMessageSwitch', 'PHONE_MESSAGE_NOTI'],
  ['phoneSwitch', 'PHONE_NOTI'],
] as const
type Way = (typeof WAYS)[number][0]

/** How the user is told of alarms (notification, text message or call), and at which numbers. */
const AlarmPush = observer(function AlarmPush({ navigation }: ScreenProps) {
  const { alarmPush, homes, language } = useStore()
  const styles = sheet.useDynamicStyle()
  const { loaded, change } = useAlarmPush()
  // Renewing instead of a plain load matters when the reload fails: the page then gives way to the
  // load state, so a number that was just deleted can't stay on the screen.
  const { save, remove } = usePhones(loaded.renew)
  /** The switch that somebody turned on before there was a phone number: it is saved with the first number. */
  const [waiting, setWaiting] = useState<Way>()
  // This return must stay below the hooks, because React needs the same hooks in the same order at
  // every render.
  if (!loaded.data) return <LoadState of={loaded} />

  const { appNotiSwitch, noDisturbSwitch, concatList } = alarmPush
  const isOwner = homes.checkHomeOwner(false)
  // Turning a switch off, or on while a number exists, is sent at once. Without a number an
  // owner's choice is only remembered in `waiting`, which opens the dialog; the switch itself
  // stays off until the number is saved.
  const turn = (way: Way, on: boolean) => {
    if (!on || concatList.length) void change({ [way]: on })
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
          <View style={styles.ways}>
            {WAYS.map(([way, text]) => (
              <View key={way} style={styles.way}>
                <FontText style={styles.text}>{translate(text)}</FontText>
                <RowName value={translate(text)}>
                  <ThemedSwitch
                    {...testID(text)}
                    value={alarmPush[way]}
                    onValueChange={(on) => turn(way, on)}
                  />
                </RowName>
              </View>
            ))}
          </View>
          {(isOwner || !!concatList.length) && <Row label={translate('NOTI_PHONE')} />}
          {isOwner
            ? SLOTS.map((slot) => {
                // Slots past the end of the list get undefined and become empty inputs: with two
                // contacts, slot 3 reads index 2 and is keyed by its slot number.
                const phone = concatList[slot - 1]
                // Keyed by contact: when one is deleted, a number that is being typed stays with its own.
                const key = phone ? `contact ${phone.id}` : slot
                return <PhoneSlot key={key} slot={slot} phone={phone} onSave={save} onDelete={remove} />
              })
            : concatList
                .slice(0, SLOTS.length)
                .map((phone) => <Row key={phone.id} label={formatPhone(phone, language.phoneCode)} />)}
        </Card>
      </CardPage>
      {waiting && (
        <FirstPhoneDialog
          onCancel={() => setWaiting(undefined)}
          onSave={async (typed) => {
            // A refused or failed save gives false, and the dialog stays open with the typed text.
            if (!(await save(typed))) return
            setWaiting(undefined)
            // `waiting` still has its old value here, because this closure belongs to the render
            // in which the dialog was open.
            await change({ [waiting]: true })
          }}
        />
      )}
    </>
  )
})

export default AlarmPush

const sheet = QStyleSheet.create({
  ways: { flexDirection: 'row', gap: 18, paddingHorizontal: 18 },
  way: { flex: 1, justifyContent: 'space-between', alignItems: 'flex-start', gap: 8, paddingVertical: 12 },
  text: { fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
})
