import { useIsFocused } from '@react-navigation/native'
import { useEffect, useRef, useState } from 'react'
import { useRefocus } from '@/components/hooks/useRefocus'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { isSameDevice } from '@/services/device/identity'
import { type ConfigQueueItem, ConfigState, isAdded, type WifiCredentials } from '@/services/onboarding/types'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { Toast } from '@/services/toast'
import { useStores } from '@/stores/context'
import { continueToNaming } from '../batch/afterAdding'
import { useSearch } from './useSearch'
import { useWifiCredentials } from './useWifiCredentials'

export interface Params {
  /** How often the failure page has led back here to choose another Wi-Fi. */
  resetSsid: number
}

interface Options {
  /** Keys of the products to list; an empty list means all products. */
  keys?: string[]
  /** The Wi-Fi that was chosen before. */
  network?: WifiCredentials
}

/** Milliseconds in which the open list can close, before the question for the Wi-Fi appears. */
const QUESTION_DELAY = 800

const hasWifi = ({ productKey }: ConfigQueueItem) => !isBLE(getItemForPk(productKey))
/** Whether an appliance couldn't be added because of the Wi-Fi's name or password, or for a reason that isn't known. */
const hasWifiFailed = (entry: ConfigQueueItem) =>
  entry.configState === ConfigState.Failure && hasWifi(entry) && (!entry.reason || !!entry.reason.isWifi)

/** Shared by all pages that find nearby appliances: the list, adding the tapped one, and the question for its Wi-Fi. */
export function useAdding({ navigation, route }: ScreenProps<Params>, { keys = [], network }: Options = {}) {
  const stores = useStores()
  const { connectState, deviceList, quenmarSdk } = stores
  const list = connectState.deviceList.filter(({ productKey }) => !keys.length || keys.includes(productKey))
  const isFocused = useIsFocused()
  const [isEnabled, setEnabled] = useState(false)
  const [isAsking, setAsking] = useState(false)
  const wifi = useWifiCredentials(isEnabled && !isAsking, network)
  const { resetSsid = 0 } = route.params ?? {}
  const isRefused = list.some(hasWifiFailed)
  const lastReset = useRef(resetSsid)
  /** The tapped appliance, while the user is asked for the Wi-Fi. */
  const picked = useRef<ConfigQueueItem>(undefined)
  const question = useRef<ReturnType<typeof setTimeout>>(undefined)

  useSearch(isFocused)
  useEffect(() => () => clearTimeout(question.current), [])
  useRefocus(() => {
    quenmarSdk.startBleScan()
    if (resetSsid === lastReset.current) return
    lastReset.current = resetSsid
    wifi.forget()
    setAsking(true)
  })

  const begin = (entries: ConfigQueueItem[], watched: ConfigQueueItem, credentials?: WifiCredentials) => {
    for (const entry of entries) connectState.markDeviceWaiting(entry, credentials)
    const { mac, productKey } = watched
    navigation.navigate(hasWifi(watched) ? 'WifiConfigProgress' : 'BleConnectProgress', { mac, productKey })
  }

  const add = (entry: ConfigQueueItem) => {
    if (!hasWifi(entry)) return begin([entry], entry)
    if (wifi.credentials && !isRefused) return begin([entry], entry, wifi.credentials)
    picked.current = entry
    if (isRefused) wifi.forget()
    question.current = setTimeout(setAsking, QUESTION_DELAY, true)
  }

  /** Also retries the appliances that failed because of the former network or password. */
  const confirm = (credentials: WifiCredentials) => {
    wifi.confirm(credentials)
    setAsking(false)
    const { current: chosen } = picked
    const isPicked = (entry: ConfigQueueItem) => !!chosen && isSameDevice(entry, chosen)
    const due = list.filter((entry) => isPicked(entry) || hasWifiFailed(entry))
    const watched = due.find(isPicked) ?? due[0]
    picked.current = undefined
    if (watched) begin(due, watched, credentials)
    // The appliance got out of reach, or somebody else has added it, while the password was typed.
    else if (chosen) Toast.error(translate('找不到设备'), deviceList.nameOf(chosen))
  }

  const dismiss = () => {
    setAsking(false)
    picked.current = undefined
  }

  return {
    list,
    hasAdded: list.some(isAdded),
    add,
    finish: () => continueToNaming(stores, navigation.navigate),
    isFocused,
    isEnabled,
    /** For the page's `BleReadinessGate`. */
    onEnable(isNow: boolean, missing?: TextKey) {
      setEnabled(isNow)
      if (missing) connectState.failAll(missing)
    },
    /** For the page's `SsidConfirmModal`. */
    question: {
      visible: isAsking && isFocused,
      mustConfirm: !wifi.isConfirmed,
      isRefused,
      onClose: dismiss,
      onConfirm: confirm,
    },
  }
}
