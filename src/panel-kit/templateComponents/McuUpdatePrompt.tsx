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
import { actionColour } from '@/theme/colours'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

export interface McuUpdateHandle {
  checkUpdate(): Promise<void>
  isInOTA: boolean
}

interface Props {
  device: DeviceRecord
  productConfig: IProduct | null
  /** Out of reach nothing is offered. */
  isOnline: boolean
  goToOTA: () => void
  onRef: RefObject<McuUpdateHandle | null>
  /** Hears whether an offer is shown. */
  isInOTA?: (shown: boolean) => void
}

/** The update that can't be put off is asked for once a version; then the user knows. */
const ONCE_ONLY = [settings.products.pump64.productKey]
const ASKED_TO_BE_SILENT = 1

/**
 * Offers new firmware of the device, once each time its panel is open. The offer leaves the panel usable, can always be
 * put off, and isn't there while the device works.
 */
export const McuUpdatePrompt = observer(function McuUpdatePrompt(props: Props) {
  const { device, productConfig, isInOTA, goToOTA } = props
  const { deviceData, deviceOta, deviceList } = useStores()
  const styles = sheet.useDynamicStyle()
  const [offer, setOffer] = useState<FirmwareOffer>()
  const done = useRef(false)
  const isOnceOnly = ONCE_ONLY.includes(device.productKey)
  const isShown = Boolean(offer) && props.isOnline && deviceData.isAtWork(device) === false
  useEffect(() => isInOTA?.(isShown), [isShown])

  const close = () => setOffer(undefined)

  const checkUpdate = async () => {
    if (done.current) return
    const byBluetooth = isBLE(productConfig ?? undefined)
    const state = deviceList.bleCapacityMap.get(getDeviceId(device))
    if (byBluetooth && state !== CapacityState.controllable) return
    done.current = true
    const { success, data } = await deviceOta.checkUpdate(device, 'MCU', byBluetooth ? 'BLE' : 'MQTT')
    const version = success && data?.downloadUrl && data.softVersion
    if (!version || data.pushNoticeType === ASKED_TO_BE_SILENT) return
    if (isOnceOnly && data.coerce && (await keyValue.getItem(version))) {
      debugLog.log('The update has been asked for before', version)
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
  now: { fontSize: 16, fontWeight: '600', color: actionColour },
})
