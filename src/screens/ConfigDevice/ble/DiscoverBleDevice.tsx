/*
 * Joins a running search with the naming of what it finds. useBleSearch reports devices and
 * progress, the rows are the matching entries of the configWifi store, and typing writes straight
 * back to that store. The button saves these names and leads on to the room or, for the type BLE,
 * back to the first page.
 */
import { observer } from 'mobx-react'
import { View } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { KeyboardScrollView } from '@/components/forms/KeyboardScrollView'
import { TitleLabel } from '@/components/frames/TitleLabel'
import { useTask } from '@/components/hooks/useTask'
import { DeviceNameItem } from '@/components/rows/DeviceNameItem'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import { getConfigFailRouterName, goToFailPage } from '@/services/onboarding/routing'
import type { OnboardingMode } from '@/services/onboarding/types'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { BleScanAnimation } from './BleScanAnimation'
import { useBleSearch } from './useBleSearch'

/** Finds appliances over Bluetooth, adds them to the home at once and asks for their names. */
const DiscoverBleDevice = observer(function DiscoverBleDevice({
  navigation,
  route,
}: ScreenProps<{ configModel: OnboardingMode }>) {
  const styles = sheet.useDynamicStyle()
  const { configWifi, homes } = useStore()
  const configModel = route.params?.configModel
  // Runs when the search fails. Without a fail page for this mode the person stays here.
  const { devices, progress } = useBleSearch(configModel, (reason) => {
    const routeName = getConfigFailRouterName(configModel)
    const params = { configModel, key: configModel?.type, reason }
    if (routeName) goToFailPage({ routeName, params }, navigation)
  })
  // The rows come from the store because the typed names live there; the search only says which
  // entries belong to this page. A device that was found but isn't in the store yet has no row,
  // and one left in the store by something else stays out.
  const rows = configWifi.deviceList.filter((device) => devices.some((one) => isSameDevice(one, device)))
  // Also keeps the button disabled while there are no rows; the check for blank names would let an
  // empty list pass.
  const hasFound = rows.length > 0

  const [complete, isCompleting] = useTask(async () => {
    // One blank name stops the whole step before anything is saved, and a name of spaces only
    // counts as blank.
    if (rows.some(({ name }) => !name?.trim())) return Toast.error(translate('ENTER_DEVICE_NAME'))
    // The focus is checked after the saving, since the person may have left the page meanwhile and
    // mustn't be pulled on to another one.
    if (!(await configWifi.saveNames()) || !navigation.isFocused()) return
    if (configModel?.type === 'BLE') return navigation.popToTop()
    navigation.navigate('SelectRoom', { hid: homes.current, type: 'distribution', from: 'DiscoverDevice' })
  })

  // The same words serve both states: with progress 42 they are followed by '42%...', and once
  // something is found by '...' alone, without the space at their end.
  const searching = translate('DISCOVERING_DEVICE')
  return (
    <View style={styles.page}>
      <KeyboardScrollView contentContainerStyle={styles.content}>
        <TitleLabel
          title={translate(hasFound ? 'FOUND_DEVICE_NUM' : 'DISCOVER_DEVICE', { num: rows.length })}
          subTitle={
            <BleScanAnimation
              active={hasFound}
              text={hasFound ? `${searching.trimEnd()}...` : `${searching}${progress}%...`}
            />
          }
        />
        <View style={styles.list}>
          {rows.map((device) => (
            <DeviceNameItem
              key={getDeviceId(device)}
              device={device}
              name={device.name}
              onChange={(name) => configWifi.editDeviceName({ ...device, name })}
              style={styles.row}
            />
          ))}
        </View>
      </KeyboardScrollView>
      <View style={styles.footer}>
        <FormSubmitButton
          testId="COMPLETED"
          title={translate('COMPLETED')}
          disabled={!hasFound}
          isLoading={isCompleting}
          onPress={complete}
        />
      </View>
    </View>
  )
})

export default DiscoverBleDevice

/**
 * The animation's parts are placed absolutely and don't push the list down. Its small text reaches
 * 11 + 24 = 35 points below its place, so the list's margin of 58 keeps the first row clear of it.
 */
const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.navBarColor },
  content: { flexGrow: 1, paddingHorizontal: 30, paddingTop: 15 },
  list: { marginTop: 58 },
  row: { height: 60, borderBottomWidth: 1, borderBottomColor: new QDynamicValue('#eaeaea', '#333') },
  footer: { paddingHorizontal: 30, paddingVertical: 16 },
})
