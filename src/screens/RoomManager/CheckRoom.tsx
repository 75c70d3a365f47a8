/*
 * Lets the user name the appliances that were just added and put them into a room. The appliances
 * come from `configWifi`, and their present rooms are looked up in the home's room list, which is
 * reloaded when the page gets the focus. `complete` saves the names first and then moves the
 * appliances or just refreshes the rooms. After a success it sets `isPlaced`, which keeps the
 * leave listener from saving again.
 */
import { observer } from 'mobx-react'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { KeyboardDismissArea } from '@/components/forms/KeyboardDismissArea'
import { KeyboardScrollView } from '@/components/forms/KeyboardScrollView'
import { StepHeader } from '@/components/frames/StepHeader'
import { useTask } from '@/components/hooks/useTask'
import { translate } from '@/config/i18n/translate'
import { getSecondAreaName } from '@/config/templateAccess'
import type { ScreenProps } from '@/screens/screenProps'
import type { DeviceRecord } from '@/services/device/types'
import { StatisticsUtil } from '@/services/statistics'
import { showRefusal, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { NewDeviceNameRow } from './NewDeviceNameRow'
import { RoomChooser } from './RoomChooser'
import { useFreshHomes } from './useFreshHomes'

interface Params {
  hid: number
  from: string
  /** Called once the appliances are in their room. */
  onCancel: () => void
}

/** The last step of adding appliances: their names and their room. */
const CheckRoom = observer(function CheckRoom({ navigation, route }: ScreenProps<Params>) {
  const { configWifi, homes, rooms, deviceList } = useStore()
  const styles = sheet.useDynamicStyle()
  const { hid = 0, from, onCancel } = route.params ?? {}
  const name = getSecondAreaName()
  // Empty as long as the home isn't in the store. `roomOf` then gives undefined, and no room is
  // preselected.
  const list = homes.data.find(({ id }) => id === hid)?.rooms ?? []
  const [chosen, choose] = useState<number>()
  const { deviceList: devices } = configWifi
  // Finds the room that lists the appliance's `sno`. An appliance that no room lists counts as
  // being in the first one.
  const roomOf = ({ sno }: DeviceRecord) =>
    (list.find((room) => room.devices.some((one) => one.sno === sno)) ?? list[0])?.id
  // A room that all appliances share is selected at first. Without a choice each stays in its own.
  const [sharedRoom, ...others] = new Set(devices.map(roomOf))
  // The set drops duplicates. Appliances in rooms 5 and 5 leave `others` empty, so 5 is selected;
  // rooms 5 and 7 leave 7 in `others`, so nothing is. A tapped room takes precedence over both.
  const roomId = chosen ?? (others.length ? undefined : sharedRoom)
  // A ref, so that the leave listener sees the new value at once, without waiting for a render.
  const isPlaced = useRef(false)
  useFreshHomes()

  useEffect(() => {
    const extra = { type: 'Home' }
    // Counted once per mount, and only if the page was opened without a `from`.
    if (!from) void StatisticsUtil.postCalculateEvent({ id: 'AllotDeviceToRoomCount', extra })
  }, [])
  // The typed names are saved even if somebody leaves without choosing a room.
  useEffect(() =>
    navigation.addListener('beforeRemove', async () => {
      // `popToTop` in `complete` removes this page too and so fires this event.
      if (isPlaced.current) return
      // The names are saved before the reloads start, so that these can bring the new names.
      // Nothing holds the page back meanwhile: it closes while this is still running.
      await configWifi.saveNames()
      void homes.initUserHomeInfo()
      void deviceList.getDeviceList(true)
    }),
  )

  const [complete, isMoving] = useTask(async () => {
    // `chosen` decides here, not `roomId`: a room that is merely preselected moves nothing, and
    // the rooms are just reloaded. If the names can't be saved, the result is undefined and the
    // appliances stay where they are.
    const place = async () => {
      if (!(await configWifi.saveNames())) return
      return chosen ? rooms.moveAdded(chosen) : rooms.refresh()
    }
    const answer = await whileLoading(place(), translate('LOADING'), 2000)
    // `saveNames` has already said which name was refused.
    if (!answer) return
    if (!answer.success) return showRefusal(answer, 'UPDATE_FAILED')
    // Must be set before the navigation below, or the leave listener would save the names a second
    // time.
    isPlaced.current = true
    onCancel?.()
    // `onCancel` runs first and may navigate by itself. The page goes back to the first one only
    // if it still has the focus after that.
    if (navigation.isFocused()) navigation.popToTop()
    return true
  })

  return (
    <KeyboardDismissArea>
      <View style={styles.page}>
        <StepHeader isDashed num={4} title={translate('ADD_FINISH')} />
        <KeyboardScrollView style={styles.panel} contentContainerStyle={styles.content}>
          {devices.map((device) => (
            <NewDeviceNameRow key={device.did || device.mac} device={device} />
          ))}
          <FontText style={styles.title}>{translate('SELECT_ROOM', { name })}</FontText>
          <RoomChooser hid={hid} selectRoomId={roomId} onSelect={({ id }) => choose(id)} />
        </KeyboardScrollView>
        <FormSubmitButton
          testId="COMPLETED"
          title={translate('COMPLETED')}
          isLoading={isMoving}
          style={styles.button}
          textStyle={styles.buttonText}
          onPress={complete}
        />
      </View>
    </KeyboardDismissArea>
  )
})

export default CheckRoom

const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.normalBackgroundColor },
  panel: {
    marginHorizontal: 20,
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: new QDynamicValue('#F4F4F4', '#232323'),
  },
  content: { padding: 10, gap: 10 },
  title: { marginTop: 6, fontSize: 15, lineHeight: 22, color: DynamicColors.titleTextColor },
  button: { width: '50%', alignSelf: 'center' },
  buttonText: { color: DynamicColors.stepColor },
})
