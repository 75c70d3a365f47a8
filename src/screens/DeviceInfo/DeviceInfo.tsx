/*
 * Gathers what is known of one appliance from several places: the device list, the SDK, the time
 * zone hook and `networkOf`. The rows appear at once, and the version and network fill in when
 * their requests are answered.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { useLoad } from '@/components/loading/useLoad'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { isSameDevice } from '@/services/device/identity'
import type { DeviceIdentity } from '@/services/device/types'
import { isBLE, isGPRS, isNB } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { getDeviceInfo } from '@/services/sdk/deviceManager'
import { useStore } from '@/stores/context'
import { networkOf } from './network'
import { useTimeZone } from './useTimeZone'

/**
 * The default keeps a missing value from being printed as "undefined".
 */
const line = (label: TextKey, value = '') => `${translate(label)}：${value}`

/** An appliance's addresses, the version of its module, its time zone and its network. */
const DeviceInfo = observer(function DeviceInfo({ navigation, route }: ScreenProps<DeviceIdentity>) {
  const { deviceList, deviceShare, language } = useStore()
  const { mac = '', productKey = '' } = route.params ?? {}
  const isThis = (one: DeviceIdentity) => isSameDevice(one, { mac, productKey })
  // Looked up in the store so that the page follows its changes. If the appliance isn't there, the
  // address rows are hidden, but those for version and time zone remain.
  const device = deviceList.data.find(isThis)
  const product = getItemForPk(productKey)
  const isCellular = isNB(product) || isGPRS(product)
  const timeZone = useTimeZone(device)
  const network = useLoad(() => networkOf(device?.did, language.key), device?.did ?? null).data

  const [version, setVersion] = useState('')
  // `getDeviceInfo` needs the id from the SDK's own list. That entry may turn up later, so the
  // effect depends on the id.
  const sdkId = deviceList.sdkDeviceList.find(isThis)?.id
  useEffect(() => {
    if (!sdkId) return
    const type = isBLE(product) ? 'BLE' : 'MQTT'
    void getDeviceInfo({ device: { id: sdkId }, type }).then(({ data }) => {
      // An answer without data leaves the shown version as it is.
      if (data) setVersion(data.moduleSoftVersion ?? '')
    })
  }, [sdkId])

  // Passes the selection object itself, not a copy: the time zone page writes the chosen `cityId`
  // into it.
  const chooseTimeZone = () => navigation.navigate('DeviceTimeZone', { deviceTimeZone: timeZone.selection })
  return (
    <CardPage>
      <Card>
        {device && <Row label={line(isCellular ? 'DEVICE_IMEI' : 'DEVICE_MAC', mac)} />}
        {device && <Row label={line('DEVICE_ID', device.did)} />}
        {device?.isLAN && !isCellular && !device.rootDeviceId && (
          <Row label={line('DEVICE_IP_ADDRESS', device.ip)} />
        )}
        <Row label={line('CURRENT_MODULE_VERSION', version)} />
        <Row
          {...testID('TIME_ZONE')}
          label={line('DEVICE_TIMEZONE', timeZone.text)}
          onPress={deviceShare.isReadOnly({ mac, productKey }) ? undefined : chooseTimeZone}
        />
      </Card>
      {network && (
        <Card title={translate('NETWORK_INFO')}>
          <Row label={translate(network.label)} value={network.name} />
        </Card>
      )}
    </CardPage>
  )
})

export default DeviceInfo
