/*
 * Renders the connection part of a panel: a ConnectionWatch made for the device chooses a notice,
 * and the component turns that notice into title, picture, text and buttons. The watch is created
 * once per mount, started in an effect and published through `globals` and the panel context until
 * unmount. When a state other than offline has lasted, the watch calls back into McuUpdatePrompt
 * through a ref, so the firmware check waits for a settled connection. The buttons of a failure
 * lead back to the watch, which then picks the next notice.
 */
import { observer } from 'mobx-react'
import { type ReactNode, useContext, useEffect, useRef, useState } from 'react'
import { Image, View } from 'react-native'
import { globals } from '@/config/globals'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { IProduct } from '@/config/products/types'
import type { DeviceRecord } from '@/services/device/types'
import { navigation } from '@/services/navigation'
import { isBLE, isSupportBLEControl } from '@/services/products/abilities'
import { getItemCoveringPk } from '@/services/products/ProductLookups'
import { useStore } from '@/stores/context'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { type ConnectionNotice, ConnectionWatch } from './ConnectionWatch'
import { BulletText, DeviceStatusModal, FrameAnimationImage } from './DeviceStatusModal'
import { type McuUpdateHandle, McuUpdatePrompt } from './McuUpdatePrompt'
import { OpenPanelContext } from './panelContext'

interface Props {
  device: DeviceRecord
  /** Keeps the notice hidden; connecting goes on. */
  disabled?: boolean
  /** Hides the notices of an offline device. */
  disabledOffline?: boolean
  /** Called when the offer of new firmware appears or disappears. */
  isInOTA?: (shown: boolean) => void
}

const BLE_STEPS = [
  require('@/assets/images/connection/ble_gif_1.png'),
  require('@/assets/images/connection/ble_gif_2.png'),
  require('@/assets/images/connection/ble_gif_3.png'),
]
const WIFI_STEPS = [
  require('@/assets/images/connection/wifi_gif_1.png'),
  require('@/assets/images/connection/wifi_gif_2.png'),
  require('@/assets/images/connection/wifi_gif_3.png'),
]

/**
 * In React Native, `require` of an image yields a number, hence the type of `source`.
 */
const picture = (source: number, width: number, height: number) => (
  <Image source={source} style={{ width, height }} />
)

/** Texts and pictures of the notices. One without `content` shows `offlineAdvice`. */
const NOTICES: Record<ConnectionNotice, { title: TextKey; content?: TextKey; image: () => ReactNode }> = {
  bleConnecting: {
    title: 'BLUETOOTH_CONNECTING',
    content: 'SURE_BLUETOOTH_OPEN_AND_CLOSED',
    // Pictures are functions, so an element is built just for the notice on display.
    image: () => <FrameAnimationImage images={BLE_STEPS} style={{ width: 90, height: 70 }} />,
  },
  bleFailure: {
    title: 'BLUETOOTH_CONNECT_FAIL',
    content: 'BLUETOOTH_CONNECT_FAIL_TIP',
    image: () => picture(require('@/assets/images/connection/ble_offline.png'), 92, 70),
  },
  bleOffline: {
    title: 'BLUETOOTH_OFFLINE',
    content: 'BLUETOOTH_CONNECT_FAIL_TIP',
    image: () => picture(require('@/assets/images/connection/ble_offline.png'), 92, 70),
  },
  wifiConnecting: {
    title: 'WIFI_CONNECTING',
    content: 'MAKE_SURE_THE_NETWORK_IS_OPEN',
    image: () => <FrameAnimationImage images={WIFI_STEPS} style={{ width: 90, height: 90 }} />,
  },
  wifiFailure: {
    title: 'WIFI_CONNECT_FAIL',
    content: 'MAKE_SURE_THE_NETWORK_IS_OPEN',
    image: () => picture(require('@/assets/images/connection/wifi_offline.png'), 90, 90),
  },
  offline: {
    title: 'DEVICE_OFFLINE',
    image: () => picture(require('@/assets/images/connection/img_offline.png'), 110, 110),
  },
}

/** What to check when an appliance is offline, for the connections that it has. */
function offlineAdvice(product?: IProduct) {
  // A product that isn't Bluetooth-only by `isBLE` but supports Bluetooth control gets two
  // entries, and so a heading with two bullets. With a single entry the heading would be
  // pointless, so its tip is returned as a plain string, which DeviceStatusModal draws in its own
  // content style.
  const ways: [way: TextKey, tip: TextKey][] = []
  if (!isBLE(product)) ways.push(['WIFI', 'WIFI_OFFLINE_TIP'])
  if (isSupportBLEControl(product)) ways.push(['BLUETOOTH', 'BLUETOOTH_CONNECT_FAIL_TIP'])
  if (ways.length === 1) return translate(ways[0][1])
  return (
    <View>
      <BulletText text={translate('MAEK_SURE_ONE_CONNECT_CAN_USE')} ponit={false} />
      {ways.map(([way, tip]) => (
        <BulletText key={way} text={`${translate(way)}: ${translate(tip)}`} />
      ))}
    </View>
  )
}

/**
 * Part of a panel: connects its device, shows when that fails, and offers new firmware.
 * Downloaded panels rely on the names and meanings of its properties.
 */
export const DeviceCapacityModal = (props: Partial<Props>) =>
  props.device ? <Connection {...props} device={props.device} /> : null

/**
 * The product and the watch come from `useState` initialisers, so a later change of `device`
 * doesn't reach them; showing another device needs a new mount.
 */
const Connection = observer(function Connection(props: Props) {
  const { device, disabled = false, disabledOffline = false, isInOTA } = props
  const stores = useStore()
  const panel = useContext(OpenPanelContext)
  const firmware = useRef<McuUpdateHandle>(null)
  const [productConfig] = useState(() => getItemCoveringPk(device.productKey))
  const [watch] = useState(() => new ConnectionWatch(stores, device))

  // Has to stay above the effect that starts the watch. For an offline device `start` shows the
  // notice at once, without a delay, and the flag is read at that moment. Changing it later
  // affects the next notice, not one already on display.
  useEffect(() => {
    watch.silentOffline = disabledOffline
  }, [disabledOffline])
  // `checkFirmware` is set before `start`, since starting makes the first decision. The ref is
  // read at the time of the call, so the latest handle of the prompt is used.
  useEffect(() => {
    watch.checkFirmware = () => void firmware.current?.checkUpdate()
    globals.CapacityModal = watch
    panel?.setCapacityModal(watch)
    const stop = watch.start()
    return () => {
      // Closes the watch first: a decision or connection attempt that is still waiting can then no
      // longer change the notice.
      stop()
      // Another panel may have registered its own watch by now, and that one must stay.
      if (globals.CapacityModal === watch) globals.CapacityModal = undefined
      panel?.setCapacityModal(undefined)
    }
  }, [])

  // Reading `notice` inside the observer is what renders the dialog again when the watch changes
  // it.
  const { notice } = watch
  const dialog = notice && NOTICES[notice]
  // Just the two failures get buttons; an offline or connecting notice has none and goes away when
  // the state changes. `exit` and `retry` can be passed without a wrapper because the watch is
  // made with `autoBind`.
  const hasFailed = notice === 'bleFailure' || notice === 'wifiFailure'
  return (
    <>
      <DarkStatusBar barStyle="dark-content" />
      {!device.groupID && (
        <DeviceStatusModal
          visible={Boolean(dialog) && !disabled}
          title={dialog && translate(dialog.title)}
          image={dialog?.image()}
          content={
            dialog && (dialog.content ? translate(dialog.content) : offlineAdvice(productConfig ?? undefined))
          }
          buttons={
            hasFailed
              ? [
                  { text: translate('EXIT'), onClick: watch.exit },
                  { text: translate('RETRY'), onClick: watch.retry },
                ]
              : []
          }
        />
      )}
      <McuUpdatePrompt
        onRef={firmware}
        device={device}
        productConfig={productConfig}
        isOnline={watch.isOnline}
        goToOTA={() => navigation.navigate('DeviceOTA', { otaType: 'MCU', device })}
        isInOTA={isInOTA}
      />
    </>
  )
})
