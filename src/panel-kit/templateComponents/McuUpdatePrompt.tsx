import { reaction } from 'mobx'
import { observer } from 'mobx-react'
import { type RefObject, useEffect, useImperativeHandle, useRef, useState } from 'react'
import { Text, TouchableOpacity, View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import type { IProduct } from '@/config/products/types'
import { settings } from '@/config/settings'
import { keyValue } from '@/platform/keyValue'
import { debugLog } from '@/services/debugLog'
import { CapacityState } from '@/services/device/capacity'
import { getDeviceId } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { isBLE } from '@/services/products/abilities'
import type { FirmwareOffer } from '@/services/sdk/deviceManager'
import { useStores } from '@/stores/context'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

export interface McuUpdateHandle {
  checkUpdate(): Promise<void>
  isInOTA: boolean
}

interface Props {
  device: DeviceRecord
  productConfig: IProduct | null
  /** An offline device gets no offer. */
  isOnline: boolean
  goToOTA: () => void
  onRef: RefObject<McuUpdateHandle | null>
  /** Called when the offer appears or disappears. */
  isInOTA?: (shown: boolean) => void
}

/** Products that offer a mandatory update only until the user has opened its page. */
const ONCE_ONLY = [settings.products.pump64.productKey]
const SILENT_UPDATE = 1

/**
 * Offers new firmware, once each time the panel is opened. The panel stays usable, the offer can always be declined,
 * and it is hidden while the device is working.
 */
export const McuUpdatePrompt = observer(function McuUpdatePrompt(props: Props) {
  const { device, productConfig, isInOTA, goToOTA } = props
  const { deviceData, deviceOta, deviceList } = useStores()
  const styles = sheet.useDynamicStyle()
  const [offer, setOffer] = useState<FirmwareOffer>()
  const hasChecked = useRef(false)
  const isOnceOnly = ONCE_ONLY.includes(device.productKey)
  const isShown = Boolean(offer) && props.isOnline && deviceData.isAtWork(device) === false
  useEffect(() => isInOTA?.(isShown), [isShown])

  const close = () => setOffer(undefined)

  const checkUpdate = async () => {
    if (hasChecked.current) return
    const byBluetooth = isBLE(productConfig ?? undefined)
    const state = deviceList.bleCapacityMap.get(getDeviceId(device))
    if (byBluetooth && state !== CapacityState.controllable) return
    hasChecked.current = true
    const { success, data } = await deviceOta.checkUpdate(device, 'MCU', byBluetooth ? 'BLE' : 'MQTT')
    const version = success && data?.downloadUrl && data.softVersion
    if (!version || data.pushNoticeType === SILENT_UPDATE) return
    if (isOnceOnly && data.coerce && (await keyValue.getItem(version))) {
      debugLog.log('The user has already opened the page of this update', version)
      return
    }
    setOffer(data)
  }

  useImperativeHandle(props.onRef, () => ({ checkUpdate, isInOTA: Boolean(offer) }), [device, offer])

  useEffect(
    () =>
      reaction(
        () => deviceOta.data.get(device.mac),
        (latest) => {
          if (latest && !latest.downloadUrl) close()
        },
        { fireImmediately: true },
      ),
    [device.mac],
  )

  const update = () => {
    goToOTA()
    if (offer?.coerce === false || isOnceOnly) close()
    if (offer?.coerce !== false && isOnceOnly) void keyValue.setItem(offer?.softVersion ?? '', 'true')
  }

  return (
    isShown && (
      <View pointerEvents="box-none" style={styles.place}>
        <View style={styles.card}>
          <Text
            style={styles.text}
          >{`${translate('发现新版本')}: TAVEMI.${offer?.softVersion || '--'}`}</Text>
          <View style={styles.buttons}>
            <TouchableOpacity accessibilityRole="button" style={styles.button} onPress={close}>
              <Text style={styles.later}>{translate('稍后')}</Text>
            </TouchableOpacity>
            <TouchableOpacity accessibilityRole="button" style={styles.button} onPress={update}>
              <Text style={styles.now}>{translate('立即更新')}</Text>
            </TouchableOpacity>
          </View>
        </View>
      </View>
    )
  )
})

const sheet = QStyleSheet.create({
  place: { position: 'absolute', top: 0, left: 16, right: 16, zIndex: 20, alignItems: 'center' },
  card: {
    width: '100%',
    maxWidth: 440,
    paddingTop: 14,
    borderRadius: 16,
    backgroundColor: DynamicColors.cardBackgroundColor,
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 4 },
    shadowOpacity: 0.14,
    shadowRadius: 16,
    elevation: 8,
  },
  text: {
    paddingHorizontal: 16,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
  buttons: { flexDirection: 'row' },
  button: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  later: { fontSize: 16, color: DynamicColors.subTitleTextColor },
  now: { fontSize: 16, fontWeight: '600', color: DynamicColors.tintColor },
})
