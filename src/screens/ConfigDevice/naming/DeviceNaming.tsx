import { useState } from 'react'
import { View } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { Card, CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { getDeviceId } from '@/services/device/identity'
import { goToCheckRoom } from '@/services/onboarding/routing'
import type { NamingEntry } from '@/services/onboarding/types'
import { getItemForPk } from '@/services/products/productService'
import { Toast } from '@/services/toast'
import { useStores } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** Names for what was just added; its room comes next. */
export default function DeviceNaming({ navigation, route }: ScreenProps<{ devices: NamingEntry[] }>) {
  const { configWifi, deviceList } = useStores()
  const styles = sheet.useDynamicStyle()
  const devices = route.params?.devices ?? []
  const [names, setNames] = useState<Record<string, string>>(() =>
    Object.fromEntries(devices.map((device) => [getDeviceId(device), device.name ?? ''])),
  )
  const goOn = () => {
    if (Object.values(names).some((name) => !name.trim())) {
      return Toast.error(translate('ENTER_DEVICE_NAME'))
    }
    const named = devices.map((device) => ({ ...device, name: names[getDeviceId(device)] }))
    // The next page sends the names once more and says so when that fails.
    for (const device of named) {
      if (device.sno && device.did) {
        void deviceList.renameDevice({ device, name: device.name, showTip: false })
      }
    }
    configWifi.update({ deviceList: named })
    goToCheckRoom({ from: 'DeviceNaming' }, navigation)
  }
  return (
    <CardPage
      isForm
      footer={<FormSubmitButton testId="NEXT_STEP" title={translate('NEXT_STEP')} onPress={goOn} />}
    >
      <FontText accessibilityRole="header" style={styles.title}>
        {translate('DEVICE_NAMING_TITLE')}
      </FontText>
      {devices.map((device, i) => {
        const id = getDeviceId(device)
        const icon = getItemForPk(device.productKey)?.icon
        return (
          <Card key={id} title={devices.length > 1 ? translate('DEVICE_NUMBER', { num: i + 1 }) : undefined}>
            <View style={styles.row}>
              <DeviceIcon source={icon ? { uri: icon } : undefined} style={styles.icon} />
              <PlainTextInput
                {...testID(`DEVICE_NAME_${device.mac}`)}
                accessibilityLabel={translate('DEVICE_NAME')}
                placeholder={device.name || translate('DEVICE_NAME')}
                maxLength={32}
                returnKeyType="done"
                clearButtonMode="while-editing"
                value={names[id]}
                onChangeText={(name) => setNames((all) => ({ ...all, [id]: name }))}
                style={styles.input}
              />
            </View>
          </Card>
        )
      })}
    </CardPage>
  )
}

DeviceNaming.navigationOptions = () => ({ title: translate('ADD_DEVICE') })

const sheet = QStyleSheet.create({
  title: {
    marginVertical: 12,
    fontSize: 22,
    lineHeight: 30,
    fontWeight: '600',
    color: DynamicColors.titleTextColor,
  },
  row: { minHeight: 68, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 18 },
  icon: { width: 40, height: 40 },
  input: { flex: 1, minWidth: 0, height: 52, fontSize: 17, color: DynamicColors.titleTextColor },
})
