import { useIsFocused } from '@react-navigation/native'
import { useEffect, useRef, useState } from 'react'
import { useRefocus } from '@/components/hooks/useRefocus'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { type ConfigQueueItem, hasEnded, type WifiCredentials } from '@/services/onboarding/types'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { finishAdding } from '../batch/afterAdding'
import { useSearch } from './useSearch'
import { useWifiCredentials } from './useWifiCredentials'

export interface Params {
  /** How often the failure page has led back here to try again. */
  retry: number
  /** How often it has led back here to choose another Wi-Fi. */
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

/** Shared by all pages that find nearby appliances: the list, adding the tapped one, and the question for its Wi-Fi. */
export function useAdding({ navigation, route }: ScreenProps<Params>, { keys = [], network }: Options = {}) {
  const stores = useStore()
  const { connectState, quenmarSdk } = stores
  const list = connectState.deviceList.filter(({ productKey }) => !keys.length || keys.includes(productKey))
  const isFocused = useIsFocused()
  const [isEnabled, setEnabled] = useState(false)
  const [isAsking, setAsking] = useState(false)
  const wifi = useWifiCredentials(isEnabled && !isAsking, network)
  const { retry = 0, resetSsid = 0 } = route.params ?? {}
  /** The appliance for which the user is asked for the Wi-Fi. */
  const picked = useRef<ConfigQueueItem>(undefined)
  const question = useRef<ReturnType<typeof setTimeout>>(undefined)

  useSearch(isFocused)
  useEffect(() => () => clearTimeout(question.current), [])
  useRefocus(() => quenmarSdk.startBleScan())
  useEffect(() => {
    if (retry || resetSsid) wifi.forget()
  }, [retry, resetSsid])
  useEffect(() => {
    if (!resetSsid) return
    picked.current = connectState.lastFailed
    setAsking(true)
  }, [resetSsid])

  const begin = (entry: ConfigQueueItem, credentials?: WifiCredentials) => {
    connectState.markDeviceWaiting(entry, credentials)
    const { mac, productKey } = entry
    navigation.navigate(hasWifi(entry) ? 'WifiConfigProgress' : 'BleConnectProgress', { mac, productKey })
  }

  const add = (entry: ConfigQueueItem) => {
    if (!hasWifi(entry)) return begin(entry)
    const isRefused = list.some(({ reason, network }) => reason?.isWifi && network === wifi.credentials)
    if (wifi.credentials && !isRefused) return begin(entry, wifi.credentials)
    picked.current = entry
    if (isRefused) wifi.forget()
    question.current = setTimeout(setAsking, QUESTION_DELAY, true)
  }

  const close = () => {
    setAsking(false)
    picked.current = undefined
  }

  const confirm = (credentials: WifiCredentials) => {
    const { current: entry } = picked
    wifi.confirm(credentials)
    close()
    if (!entry) return
    if (connectState.find(entry)) begin(entry, credentials)
    // It got out of reach, or somebody else has added it, while the password was typed.
    else Toast.error(translate('找不到设备'), entry.name)
  }

  return {
    list,
    hasEnded: list.some(hasEnded),
    add,
    finish: () => void finishAdding(stores, navigation.navigate),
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
      onClose: close,
      onConfirm: confirm,
    },
  }
}
