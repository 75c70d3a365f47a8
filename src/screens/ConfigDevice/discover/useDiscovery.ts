/*
 * Decides for the page of found appliances when the list and the question for the Wi-Fi are open,
 * and starts the adding. A tapped entry goes one of three ways: without Wi-Fi straight to its
 * connection, with known credentials straight to the progress page, or into `picked` until
 * `confirm` or `dismiss` settles the question. What the page reports through `setEnabled` switches
 * the batch provisioning and lets the credentials follow the phone's network.
 */
import { useIsFocused } from '@react-navigation/native'
import { useEffect, useRef, useState } from 'react'
import { useReturn } from '@/components/hooks/useReturn'
import type { ScreenProps } from '@/screens/screenProps'
import { isSameDevice } from '@/services/device/identity'
import { type ConfigQueueItem, ConfigState, isAdded, type WifiCredentials } from '@/services/onboarding/types'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { useStores } from '@/stores/context'
import { leadOn, showFailure } from '../batch/ending'
import { useBatchProvisioning } from '../batch/useBatchProvisioning'
import { useSearch } from './useSearch'
import { useWifiCredentials } from './useWifiCredentials'

export interface Params {
  /** How often the failure page has led back here: to try again, and to choose another Wi-Fi. */
  retry: number
  resetSsid: number
}

/** Until the list has gone. */
const BEFORE_QUESTION = 800

/**
 * True for products that need no Wi-Fi: their entries are queued without credentials and never
 * raise the question.
 */
const isPump = ({ productKey }: ConfigQueueItem) => isBLE(getItemForPk(productKey))
/** Its network may be to blame. */
const isKeptOut = (entry: ConfigQueueItem) =>
  entry.configState === ConfigState.Failure && !isPump(entry) && (!entry.reason || !!entry.reason.isWifi)

/** What the page that finds appliances shows, and which way each tap there takes. */
export function useDiscovery({ navigation, route }: ScreenProps<Params>) {
  const stores = useStores()
  const { bleConnectState, connectState } = stores
  const { deviceList: list } = connectState
  const isFocused = useIsFocused()
  const [gate, setGate] = useState<{ isEnabled: boolean; missing?: string }>({ isEnabled: false })
  const [isListOpen, setListOpen] = useState(false)
  const [isAsking, setAsking] = useState(false)
  // Following rests while the question is open, so a change of network can't replace the
  // credentials behind it.
  const wifi = useWifiCredentials(gate.isEnabled && !isAsking)
  const { retry = 0, resetSsid = 0 } = route.params ?? {}
  const isRefused = list.some(isKeptOut)
  // The last `resetSsid` that was dealt with. When it goes from 0 to 1 the question is asked once;
  // further returns with 1 don't ask again.
  const lastReset = useRef(resetSsid)
  /** It waits for the answer to the question for the Wi-Fi. */
  const picked = useRef<ConfigQueueItem>(undefined)
  const question = useRef<ReturnType<typeof setTimeout>>(undefined)

  useBatchProvisioning({ enable: gate.isEnabled, missing: gate.missing })
  useSearch(isFocused)
  useEffect(() => () => clearTimeout(question.current), [])
  // The list opens by itself as soon as it has something; whoever closes it isn't bothered again.
  const hasFound = useRef(false)
  useEffect(() => {
    if (!list.length || hasFound.current) return
    hasFound.current = true
    setListOpen(true)
  }, [list.length])
  useReturn(() => {
    // A single entry that is waiting, running or done is enough to bring the list back.
    if (list.some(({ configState }) => configState !== ConfigState.Idle)) setListOpen(true)
    if (resetSsid === lastReset.current) return
    lastReset.current = resetSsid
    // Also clears `isConfirmed`, so `mustConfirm` is true when the question appears and the
    // phone's own Wi-Fi isn't simply taken again.
    wifi.forget()
    setAsking(true)
  })

  const watch = ({ mac, productKey }: ConfigQueueItem) =>
    navigation.navigate('WifiConfigProgress', { mac, productKey, retry, resetSsid })

  const add = (entry: ConfigQueueItem) => {
    setListOpen(false)
    if (isPump(entry)) {
      const back = { retry, resetSsid }
      bleConnectState.start(entry, {
        onSuccess: ({ go }) => void leadOn(stores, go),
        onFailure: ({ go }) => {
          // Looks for the entry anew when the failure happens, since the tapped object may no
          // longer be the one in the list. If it has left the list, the tapped one has to do.
          const failed = connectState.deviceList.find((one) => isSameDevice(one, entry))
          showFailure(failed ?? entry, go, back)
        },
      })
      connectState.markDeviceWaiting(entry)
      return navigation.navigate('BleConnectProgress')
    }
    // One entry that was kept out is enough to distrust the known credentials for the others as
    // well.
    if (wifi.credentials && !isRefused) {
      connectState.markDeviceWaiting(entry, wifi.credentials)
      return watch(entry)
    }
    picked.current = entry
    if (isRefused) wifi.forget()
    // `true` is the argument that the timer hands to `setAsking`. The ref lets the cleanup cancel
    // a question that is still pending when the page goes.
    question.current = setTimeout(setAsking, BEFORE_QUESTION, true)
  }

  /** The network is for all that the last one has kept out, too. */
  const confirm = (credentials: WifiCredentials) => {
    wifi.confirm(credentials)
    setAsking(false)
    const isPicked = (entry: ConfigQueueItem) => !!picked.current && isSameDevice(entry, picked.current)
    // If A was tapped, B failed because of its Wi-Fi and C is added, A and B are queued with the
    // new credentials and the progress of A is shown. After a reset nothing is picked, so the
    // first failed entry is shown, or the list if there is none.
    const due = list.filter((entry) => isPicked(entry) || isKeptOut(entry))
    for (const entry of due) connectState.markDeviceWaiting(entry, credentials)
    const watched = due.find(isPicked) ?? due[0]
    // Must come after the search for `watched`, because `isPicked` reads the ref each time it is
    // called.
    picked.current = undefined
    if (watched) watch(watched)
    else setListOpen(true)
  }

  // Leaves the entries as they are: the tapped one isn't queued, and failed ones stay failed.
  const dismiss = () => {
    setAsking(false)
    picked.current = undefined
  }

  return {
    list,
    hasAdded: list.some(isAdded),
    finish: () => leadOn(stores, navigation.navigate),
    isFocused,
    isEnabled: gate.isEnabled,
    // Replaces the whole gate, so a call without `missing` also clears the former reason.
    setEnabled: (isEnabled: boolean, missing?: string) => setGate({ isEnabled, missing }),
    isListOpen,
    setListOpen,
    add,
    isAsking,
    isRefused,
    mustConfirm: !wifi.isConfirmed,
    confirm,
    dismiss,
  }
}
