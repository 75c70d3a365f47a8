/*
 * Asks the server side of the stores for MCU firmware and offers what it finds in a dialog. The
 * parent starts the check through the handle that is placed in `onRef`; the result is held in
 * `offer`, while visibility is worked out anew from the offer, the connection and the device's
 * activity. An offer ends when the user declines it, when accepting it closes it, or when the
 * update store reports that there is nothing to download.
 */
import { reaction } from 'mobx'
import { observer } from 'mobx-react'
import { type RefObject, useEffect, useImperativeHandle, useRef, useState } from 'react'
import { Text, TouchableOpacity, View } from 'react-native'
import { ScreenOverlay } from '@/components/layers/ScreenOverlay'
import { translate } from '@/config/i18n/translate'
import type { IProduct } from '@/config/products/types'
import { settings } from '@/config/settings'
import { keyValue } from '@/platform/keyValue'
import { debugLog } from '@/services/debugLog'
import { CapacityState } from '@/services/device/capacity'
import { getDeviceId } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { isBLE } from '@/services/products/abilities'
import type { FirmwareCheckResult } from '@/services/sdk/deviceManager'
import { useStore } from '@/stores/context'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

export interface McuUpdateHandle {
  checkUpdate(): Promise<void>
  /**
   * True while an offer is held, even if the dialog is hidden; the callback property of the same
   * name reports visibility instead.
   */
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
 * Offers new firmware, once each time the panel is opened. The offer covers the panel's buttons, so it can always be
 * declined, and shows only while the device is known to be idle.
 */
export const McuUpdatePrompt = observer(function McuUpdatePrompt(props: Props) {
  const { device, productConfig, isInOTA, goToOTA } = props
  const { deviceData, deviceOta, deviceList } = useStore()
  const styles = sheet.useDynamicStyle()
  const [offer, setOffer] = useState<FirmwareCheckResult>()
  // A ref, because a second call must see the change at once and no render depends on it.
  const hasChecked = useRef(false)
  const isOnceOnly = ONCE_ONLY.includes(device.productKey)
  // The strict comparison hides the dialog for any answer but false, undefined included. The offer
  // itself is kept, so the dialog comes back when the device is online and idle again.
  const isShown = Boolean(offer) && props.isOnline && deviceData.isAtWork(device) === false
  // Also runs after the first render, so the parent starts with a definite value.
  useEffect(() => isInOTA?.(isShown), [isShown])

  const close = () => setOffer(undefined)

  const checkUpdate = async () => {
    if (hasChecked.current) return
    const byBluetooth = isBLE(productConfig ?? undefined)
    const state = deviceList.bleCapacityMap.get(getDeviceId(device))
    // Returns before the check is marked as done, so a later call can still make it once Bluetooth
    // has control.
    if (byBluetooth && state !== CapacityState.controllable) return
    // Set before the request, so that calls arriving meanwhile don't send another. A failed
    // request counts as the one check too.
    hasChecked.current = true
    const { success, data } = await deviceOta.checkUpdate(device, 'MCU', byBluetooth ? 'BLE' : 'MQTT')
    // Stays falsy unless the request succeeded with both a download address and a version.
    const version = success && data?.downloadUrl && data.softVersion
    if (!version || data.pushNoticeType === SILENT_UPDATE) return
    // For a once-only product, a mandatory version that `update` has stored under its own number
    // is not offered again; a newer version has another key and is.
    if (isOnceOnly && data.coerce && (await keyValue.getItem(version))) {
      debugLog.log('The user has already opened the page of this update', version)
      return
    }
    setOffer(data)
  }

  // Rebuilt with each change of the offer to keep `isInOTA` current; `hasChecked` is shared by all
  // these handles.
  useImperativeHandle(props.onRef, () => ({ checkUpdate, isInOTA: Boolean(offer) }), [device, offer])

  useEffect(
    () =>
      reaction(
        () => deviceOta.data.get(device.mac),
        (latest) => {
          // A missing entry says nothing and leaves the offer alone; an entry without a download
          // address withdraws it.
          if (latest && !latest.downloadUrl) close()
        },
        { fireImmediately: true },
      ),
    [device.mac],
  )

  // An optional update closes on acceptance. A mandatory one stays on offer after the page has
  // opened, except for a once-only product, where it closes and its version is remembered. `offer`
  // can still be read after `close`, since this render's value doesn't change.
  const update = () => {
    goToOTA()
    if (offer?.coerce === false || isOnceOnly) close()
    if (offer?.coerce !== false && isOnceOnly) void keyValue.setItem(offer?.softVersion ?? '', 'true')
  }

  // The content is built even while there is no offer, hence the fallback for the version.
  return (
    <ScreenOverlay visible={isShown} mask>
      <View style={styles.card}>
        <Text style={styles.title}>{translate('更新版本')}</Text>
        <Text style={styles.text}>{`${translate('发现新版本')}:TAVEMI.${offer?.softVersion || '--'}`}</Text>
        <View style={styles.buttons}>
          <TouchableOpacity accessibilityRole="button" style={styles.button} onPress={close}>
            <Text style={styles.later}>{translate('稍后')}</Text>
          </TouchableOpacity>
          <TouchableOpacity accessibilityRole="button" style={styles.button} onPress={update}>
            <Text style={styles.now}>{translate('立即更新')}</Text>
          </TouchableOpacity>
        </View>
      </View>
    </ScreenOverlay>
  )
})

const sheet = QStyleSheet.create({
  card: {
    width: '74%',
    borderRadius: 18,
    overflow: 'hidden',
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  title: {
    marginTop: 24,
    fontSize: 18,
    lineHeight: 26,
    fontWeight: '600',
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
  text: {
    margin: 20,
    marginTop: 10,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
  buttons: { flexDirection: 'row', borderTopWidth: 1, borderColor: DynamicColors.borderBottomColor },
  button: { flex: 1, minHeight: 50, alignItems: 'center', justifyContent: 'center' },
  later: { fontSize: 16, color: DynamicColors.subTitleTextColor },
  now: { fontSize: 16, fontWeight: '600', color: DynamicColors.tintColor },
})
