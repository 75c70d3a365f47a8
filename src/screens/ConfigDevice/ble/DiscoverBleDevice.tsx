import { useState } from 'react'
import { View } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { KeyboardScrollView } from '@/components/forms/KeyboardScrollView'
import { TitleLabel } from '@/components/frames/TitleLabel'
import { useTask } from '@/components/hooks/useTask'
import { DeviceNameRow } from '@/components/rows/DeviceNameRow'
import { translate } from '@/config/i18n/translate'
import { wait } from '@/config/utils/wait'
import type { ScreenProps } from '@/screens/screenProps'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import { getConfigFailRouterName, goToFailPage } from '@/services/onboarding/routing'
import type { OnboardingMode } from '@/services/onboarding/types'
import { Toast } from '@/services/toast'
import { useStores } from '@/stores/context'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { LONGEST_WAIT } from '../batch/ending'
import { BleScanAnimation } from './BleScanAnimation'
import { useBleSearch } from './useBleSearch'

/** Finds appliances over Bluetooth, brings them into the home at once and asks for their names. */
export default function DiscoverBleDevice({
  navigation,
  route,
}: ScreenProps<{ configModel: OnboardingMode }>) {
  const styles = sheet.useDynamicStyle()
  const { configWifi, deviceList, homes } = useStores()
  const configModel = route.params?.configModel
  const [names, setNames] = useState<Record<string, string>>({})
  const { devices, progress } = useBleSearch(configModel, () => {
    const routeName = getConfigFailRouterName(configModel)
    if (routeName) goToFailPage({ routeName, params: { configModel, key: configModel?.type } }, navigation)
  })
  const rows = devices.map((device) => ({
    ...device,
    alias: names[getDeviceId(device)] ?? device.mac,
  }))
  const hasFound = rows.length > 0

  const sendNames = () =>
    configWifi.deviceList.map((device) => {
      const row = rows.find((one) => isSameDevice(one, device))
      return device.sno && row && deviceList.renameDevice({ device, name: row.alias, showTip: false })
    })
  const [complete, isCompleting] = useTask(async () => {
    if (rows.some(({ alias }) => !alias.trim())) return Toast.error(translate('ENTER_DEVICE_NAME'))
    await Promise.race([Promise.allSettled(sendNames()), wait(LONGEST_WAIT)])
    if (configModel?.type === 'BLE') return navigation.popToTop()
    navigation.navigate('SelectRoom', { hid: homes.current, type: 'distribution', from: 'DiscoverDevice' })
  })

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
          {rows.map((device) => {
            const id = getDeviceId(device)
            return (
              <DeviceNameRow
                key={id}
                device={device}
                name={device.alias}
                onChange={(name) => setNames((all) => ({ ...all, [id]: name }))}
                style={styles.row}
              />
            )
          })}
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
}

DiscoverBleDevice.navigationOptions = () => ({ title: '' })

const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.navBarColor },
  content: { flexGrow: 1, paddingHorizontal: 30, paddingTop: 15 },
  list: { marginTop: 58 },
  row: { height: 60, borderBottomWidth: 1, borderBottomColor: new QDynamicValue('#eaeaea', '#333') },
  footer: { paddingHorizontal: 30, paddingVertical: 16 },
})
