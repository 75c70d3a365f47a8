import { useIsFocused } from '@react-navigation/native'
import { useEffect, useRef, useState } from 'react'
import { useReturn } from '@/components/hooks/useReturn'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { isSameDevice } from '@/services/device/identity'
import { type ConfigQueueItem, ConfigState, isAdded, type WifiCredentials } from '@/services/onboarding/types'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { Toast } from '@/services/toast'
import { useStores } from '@/stores/context'
import { leadOn } from '../batch/ending'
import { useSearch } from './useSearch'
import { useWifiCredentials } from './useWifiCredentials'

export interface Params {
  /** How often the failure page has led back here to choose another Wi-Fi. */
  resetSsid: number
}

interface Options {
  /** Keys of the products that the page is about; none means all. */
  keys?: string[]
  /** The Wi-Fi that was chosen before. */
  network?: WifiCredentials
}

/** Until a list that stood there has gone. */
const BEFORE_QUESTION = 800

const hasWifi = ({ productKey }: ConfigQueueItem) => !isBLE(getItemForPk(productKey))
/** Its network may be to blame. */
const isKeptOut = (entry: ConfigQueueItem) =>
  entry.configState === ConfigState.Failure && hasWifi(entry) && (!entry.reason || !!entry.reason.isWifi)

/** For every page that finds appliances nearby: which there are, and which way a tap on one takes. */
export function useAdding({ navigation, route }: ScreenProps<Params>, { keys = [], network }: Options = {}) {
  const stores = useStores()
  const { connectState, deviceList, quenmarSdk } = stores
  const list = connectState.deviceList.filter(({ productKey }) => !keys.length || keys.includes(productKey))
  const isFocused = useIsFocused()
  const [isEnabled, setEnabled] = useState(false)
  const [isAsking, setAsking] = useState(false)
  const wifi = useWifiCredentials(isEnabled && !isAsking, network)
  const { resetSsid = 0 } = route.params ?? {}
  const isRefused = list.some(isKeptOut)
  const lastReset = useRef(resetSsid)
  /** It waits for the answer to the question for the Wi-Fi. */
  const picked = useRef<ConfigQueueItem>(undefined)
  const question = useRef<ReturnType<typeof setTimeout>>(undefined)

  useSearch(isFocused)
  useEffect(() => () => clearTimeout(question.current), [])
  useReturn(() => {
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
    question.current = setTimeout(setAsking, BEFORE_QUESTION, true)
  }

  /** The network is for all that the last one has kept out, too. */
  const confirm = (credentials: WifiCredentials) => {
    wifi.confirm(credentials)
    setAsking(false)
    const { current: chosen } = picked
    const isPicked = (entry: ConfigQueueItem) => !!chosen && isSameDevice(entry, chosen)
    const due = list.filter((entry) => isPicked(entry) || isKeptOut(entry))
    const watched = due.find(isPicked) ?? due[0]
    picked.current = undefined
    if (watched) begin(due, watched, credentials)
    // It was lost, or somebody else has added it, while the password was typed.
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
    finish: () => leadOn(stores, navigation.navigate),
    isFocused,
    isEnabled,
    /** For the gate of the page. */
    onEnable(isNow: boolean, missing?: string) {
      setEnabled(isNow)
      if (missing) connectState.failAll(missing)
    },
    /** For the question for the Wi-Fi. */
    question: {
      visible: isAsking && isFocused,
      mustConfirm: !wifi.isConfirmed,
      isRefused,
      onClose: dismiss,
      onConfirm: confirm,
    },
  }
}
