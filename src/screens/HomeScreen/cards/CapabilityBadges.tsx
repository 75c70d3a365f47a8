/*
 * Shows how a device can be reached as a Bluetooth and a Wi-Fi badge, depending on what its
 * product supports. Two pure functions turn the capacity states and a busy flag into a look: a
 * picture, whether it turns, and what a tap does. The component takes the states from the device
 * store, draws the looks and passes a tap on to the store. Connecting and disconnecting run
 * through `useBusy`, which keeps a badge turning meanwhile.
 */
import { computed } from 'mobx'
import { observer } from 'mobx-react'
import { useEffect, useRef, useState } from 'react'
import { Pressable, StyleSheet, View } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { SpinningImage } from '@/components/pictures/SpinningImage'
import { translate } from '@/config/i18n/translate'
import { CapacityState } from '@/services/device/capacity'
import type { DeviceRecord } from '@/services/device/types'
import { isSupportBLEControl, isSupportWIFIControl } from '@/services/products/abilities'
import { getItemCoveringPk } from '@/services/products/ProductLookups'
import { useStore } from '@/stores/context'

/**
 * Each path is written out because the bundler resolves `require` from literal strings. The keys
 * also serve as test IDs.
 */
const PICTURES = {
  home_icon_ble_loarding: require('@/assets/images/home/home_icon_ble_loarding.png'),
  home_icon_ble_offline: require('@/assets/images/home/home_icon_ble_offline.png'),
  home_icon_ble_sel: require('@/assets/images/home/home_icon_ble_sel.png'),
  home_icon_ble_unsel: require('@/assets/images/home/home_icon_ble_unsel.png'),
  home_icon_wifi_loading: require('@/assets/images/home/home_icon_wifi_loading.png'),
  home_icon_wifi_offline: require('@/assets/images/home/home_icon_wifi_offline.png'),
  home_icon_wifi_sel: require('@/assets/images/home/home_icon_wifi_sel.png'),
  home_icon_wifi_unsel: require('@/assets/images/home/home_icon_wifi_unsel.png'),
}

interface Look {
  picture: keyof typeof PICTURES
  turns?: boolean
  /**
   * Names the entry of `actions` that a tap runs; without it the badge is no button.
   */
  press?: 'connect' | 'disconnect' | 'subscribe'
}

const { offline, online, inPreparation, connecting, controllable } = CapacityState

/**
 * A device without an entry in the map counts as offline. `busy` goes before the state, so the
 * spinner shows at once after a tap, even while the store still says online.
 */
export function bluetoothLook(state: CapacityState = offline, busy = false): Look {
  if (busy || state === connecting) return { picture: 'home_icon_ble_loarding', turns: true }
  if (state === online) return { picture: 'home_icon_ble_unsel', press: 'connect' }
  // Offline and in preparation look the same here. A controllable device has no action on this
  // badge: Bluetooth is ended from the Wi-Fi badge.
  return { picture: state === controllable ? 'home_icon_ble_sel' : 'home_icon_ble_offline' }
}

/** While a device is controlled over Bluetooth, its Wi-Fi shows as unused. */
export function wifiLook(state: CapacityState = offline, ble: CapacityState = offline, busy = false): Look {
  if (busy) return { picture: 'home_icon_wifi_loading', turns: true }
  // Turns like the busy look, but can still be tapped to subscribe again.
  if (state === inPreparation) return { picture: 'home_icon_wifi_loading', turns: true, press: 'subscribe' }
  if (state === connecting) return { picture: 'home_icon_wifi_unsel' }
  if (state === online) return { picture: 'home_icon_wifi_unsel', press: 'subscribe' }
  // With both ways controllable, Wi-Fi shows as unused and a tap disconnects Bluetooth. Once
  // Bluetooth is no longer controllable, the same Wi-Fi state gives the selected picture.
  if (state === controllable)
    return ble === controllable
      ? { picture: 'home_icon_wifi_unsel', press: 'disconnect' }
      : { picture: 'home_icon_wifi_sel' }
  return { picture: 'home_icon_wifi_offline' }
}

const LONGEST_CONNECT = 5000

/** Whether a badge's call is running; ends after `limit` milliseconds at the latest. */
function useBusy(limit?: number) {
  const [busy, setBusy] = useState(false)
  // Numbers the calls. If call 1 runs into the limit and call 2 starts, the late end of call 1
  // finds 2 here and changes nothing.
  const latest = useRef(0)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  const during = async (call: Promise<unknown>) => {
    latest.current += 1
    const turn = latest.current
    const end = () => turn === latest.current && setBusy(false)
    setBusy(true)
    clearTimeout(timer.current)
    // Without a limit the badge stays busy until the call settles.
    if (limit) timer.current = setTimeout(end, limit)
    // A failed call is logged and then ends the busy state like a successful one.
    await call.catch(console.warn)
    end()
  }
  return [busy, during] as const
}

const BADGE_WIDTH = 36

/** Width of a product's badges, which the card's texts leave free. */
export function badgesWidth(productKey: string) {
  const product = getItemCoveringPk(productKey) ?? undefined
  // 72 for a product with both abilities, 36 with one and 0 with none.
  return BADGE_WIDTH * [isSupportBLEControl(product), isSupportWIFIControl(product)].filter(Boolean).length
}

/** Shows whether a device is connected over Bluetooth and over Wi-Fi; a tap on a badge connects it that way. */
export const CapabilityBadges = observer(function CapabilityBadges(props: {
  deviceId: string
  productKey: string
}) {
  const { deviceId, productKey } = props
  const { deviceList } = useStore()
  const [isConnecting, whileConnecting] = useBusy(LONGEST_CONNECT)
  const [isDisconnecting, whileDisconnecting] = useBusy()
  // Reduces the list to a yes or no, so that changes to other devices don't rerender the badges.
  const isListed = computed(() => deviceList.data.some((device) => device.deviceId === deviceId)).get()
  // Must stay below the hooks, which have to run in the same order in each render.
  if (!productKey || !isListed) return null

  const product = getItemCoveringPk(productKey) ?? undefined
  const ble = deviceList.bleCapacityMap.get(deviceId)
  const wifi = deviceList.wifiCapacityMap.get(deviceId)
  const actions = {
    connect: (device: DeviceRecord) => void whileConnecting(deviceList.connectBleDevice(device)),
    disconnect: (device: DeviceRecord) => void whileDisconnecting(deviceList.disconnectBleDevice(device)),
    // Not tracked as busy: what the badge shows meanwhile depends on the Wi-Fi state in the store.
    subscribe: (device: DeviceRecord) => deviceList.setDeviceSubscribe(device, false),
  }
  const badge = ({ picture, turns, press }: Look) => {
    const Icon = turns ? SpinningImage : Picture
    const icon = <Icon source={PICTURES[picture]} style={styles.picture} />
    if (!press) {
      return (
        <View testID={picture} style={styles.badge}>
          {icon}
        </View>
      )
    }
    const act = () => {
      // Looked up at the time of the tap, in the SDK's list and not in the one checked above; if
      // the device is missing there, nothing happens.
      const device = deviceList.sdkDeviceList.find((record) => record.deviceId === deviceId)
      if (device) actions[press](device)
    }
    return (
      <Pressable
        testID={picture}
        accessibilityRole="button"
        accessibilityLabel={press === 'connect' ? translate('BLUETOOTH') : 'Wi-Fi'}
        style={styles.badge}
        onPress={act}
      >
        {icon}
      </Pressable>
    )
  }
  return (
    <View style={styles.row}>
      {isSupportBLEControl(product) && badge(bluetoothLook(ble, isConnecting))}
      {isSupportWIFIControl(product) && badge(wifiLook(wifi, ble, isDisconnecting))}
    </View>
  )
})

/**
 * A badge is 36 wide and 26 + 2 × 9 = 44 high. The row's margins take back the 9 above and below,
 * and on the right the (36 − 26) / 2 = 5 beside the last picture.
 */
const styles = StyleSheet.create({
  // The badges are larger than their pictures, to be easier to tap; negative margins keep the pictures in place.
  row: {
    flexShrink: 1,
    flexDirection: 'row',
    justifyContent: 'flex-end',
    marginVertical: -9,
    marginRight: -5,
    pointerEvents: 'box-none',
  },
  badge: { flexShrink: 1, width: BADGE_WIDTH, alignItems: 'center', paddingVertical: 9 },
  picture: { width: 26, height: 26 },
})
