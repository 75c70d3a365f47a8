import { observer } from 'mobx-react'
import { useEffect } from 'react'
import { View } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { useTask } from '@/components/hooks/useTask'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { Card, CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { getDeviceId } from '@/services/device/identity'
import { goToCheckRoom } from '@/services/onboarding/routing'
import { getItemForPk } from '@/services/products/productService'
import { showHint } from '@/services/toast'
import { useStores } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { finishAdding } from '../batch/afterAdding'

/** Asks for names of the appliances that were just added, or are added meanwhile. The choice of a room follows. */
const DeviceNaming = observer(function DeviceNaming({ navigation }: ScreenProps) {
  const stores = useStores()
  const { configWifi } = stores
  const styles = sheet.useDynamicStyle()
  const devices = configWifi.deviceList
  const [goOn, isSaving] = useTask(async () => {
    if (devices.some(({ name }) => !name?.trim())) return showHint(translate('ENTER_DEVICE_NAME'))
    if (!(await configWifi.saveNames()) || !navigation.isFocused()) return
    const onCancel = () => finishAdding(stores, configWifi.deviceList)
    goToCheckRoom({ from: 'DeviceNaming', onCancel }, navigation)
  })
  // The typed names are saved even if somebody goes back.
  useEffect(() => navigation.addListener('beforeRemove', () => void configWifi.saveNames()), [])
  return (
    <CardPage
      isForm
      footer={
        <FormSubmitButton
          testId="NEXT_STEP"
          title={translate('NEXT_STEP')}
          isLoading={isSaving}
          onPress={goOn}
        />
      }
    >
      <FontText accessibilityRole="header" style={styles.title}>
        {translate('DEVICE_NAMING_TITLE')}
      </FontText>
      {devices.map((device, i) => {
        const icon = getItemForPk(device.productKey)?.icon
        return (
          <Card
            key={getDeviceId(device)}
            title={devices.length > 1 ? translate('DEVICE_NUMBER', { num: i + 1 }) : undefined}
          >
            <View style={styles.row}>
              <DeviceIcon source={icon ? { uri: icon } : undefined} style={styles.icon} />
              <PlainTextInput
                {...testID(`DEVICE_NAME_${device.mac}`)}
                accessibilityLabel={translate('DEVICE_NAME')}
                placeholder={translate('DEVICE_NAME')}
                maxLength={32}
                returnKeyType="done"
                clearButtonMode="while-editing"
                value={device.name}
                onChangeText={(name) => configWifi.editDeviceName({ ...device, name })}
                style={styles.input}
              />
            </View>
          </Card>
        )
      })}
    </CardPage>
  )
})

export default DeviceNaming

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
