/*
 * Turns the records handed over by the route into one text field each and writes the typed names
 * to the store. `names` holds the drafts by id, starting from each record's own name, and the
 * records themselves stay unchanged. `goOn` refuses blank names, puts copies with the new names
 * into `configWifi`, starts saving them and moves on without waiting for the result.
 */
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
import type { DeviceRecord } from '@/services/device/types'
import { goToCheckRoom } from '@/services/onboarding/routing'
import { getItemForPk } from '@/services/products/productService'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** Asks for names of the appliances that were just added. The choice of a room follows. */
export default function DeviceNaming({ navigation, route }: ScreenProps<{ devices: DeviceRecord[] }>) {
  const { configWifi } = useStore()
  const styles = sheet.useDynamicStyle()
  // Opened without params, the page shows no fields rather than failing on `devices.map`.
  const { devices = [] } = route.params ?? {}
  /** By `getDeviceId`. */
  const [names, setNames] = useState(() =>
    Object.fromEntries(devices.map((device) => [getDeviceId(device), device.name ?? ''])),
  )
  const goOn = () => {
    // Only this check trims: a name of two spaces is refused, while one with a space at its end is
    // kept as typed.
    if (Object.values(names).some((name) => !name.trim())) {
      return Toast.error(translate('ENTER_DEVICE_NAME'))
    }
    // `saveNames` is not given the names, so they have to be in the store before it is called.
    configWifi.update({
      deviceList: devices.map((device) => ({ ...device, name: names[getDeviceId(device)] })),
    })
    // The next page sends the names again, and then tells if one is refused.
    void configWifi.saveNames(false)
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
        // A product that isn't found has no icon, and DeviceIcon then gets no source.
        const icon = getItemForPk(device.productKey)?.icon
        const id = getDeviceId(device)
        // Numbers start at 1 and serve to tell several cards apart; a single appliance gets no
        // title.
        return (
          <Card key={id} title={devices.length > 1 ? translate('DEVICE_NUMBER', { num: i + 1 }) : undefined}>
            <View style={styles.row}>
              <DeviceIcon source={icon ? { uri: icon } : undefined} style={styles.icon} />
              <PlainTextInput
                {...testID(`DEVICE_NAME_${device.mac}`)}
                accessibilityLabel={translate('DEVICE_NAME')}
                placeholder={device.name}
                maxLength={32}
                returnKeyType="done"
                clearButtonMode="while-editing"
                value={names[id]}
                onChangeText={(name) => setNames((before) => ({ ...before, [id]: name }))}
                style={styles.input}
              />
            </View>
          </Card>
        )
      })}
    </CardPage>
  )
}

/**
 * `minWidth: 0` lets the field shrink beside the icon: in the browser a flex item may otherwise
 * keep its natural width.
 */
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
