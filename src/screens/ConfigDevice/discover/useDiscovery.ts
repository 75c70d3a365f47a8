import { useIsFocused } from '@react-navigation/native'
import { useEffect, useRef, useState } from 'react'
import type { ScreenProps } from '@/screens/screenProps'
import { isSameDevice } from '@/services/device/identity'
import { type ConfigQueueItem, ConfigState, type WifiCredentials } from '@/services/onboarding/types'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { useStores } from '@/stores/context'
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

const canBegin = ({ configState }: ConfigQueueItem) =>
  configState !== ConfigState.Processing && configState !== ConfigState.Success

/** What the page that finds appliances shows, and which way each tap there takes. */
export function useDiscovery({ navigation, route }: ScreenProps<Params>) {
  const { bleConnectState, connectState } = useStores()
  const isFocused = useIsFocused()
  const [isEnabled, setEnabled] = useState(false)
  const [isListOpen, setListOpen] = useState(false)
  /** The list opens by itself as soon as it has something. */
  const [isListDue, setListDue] = useState(true)
  const [isAsking, setAsking] = useState(false)
  const wifi = useWifiCredentials(isEnabled && !isAsking)
  const { retry = 0, resetSsid = 0 } = route.params ?? {}
  const seen = useRef({ retry, resetSsid })
  const seenFailure = useRef(connectState.lastFailure)
  /** The last one that needs a network. */
  const picked = useRef<ConfigQueueItem>(undefined)
  const question = useRef<ReturnType<typeof setTimeout>>(undefined)

  const controller = useBatchProvisioning({
    navigation,
    ssid: wifi.credentials,
    enable: isEnabled,
    getConfigFailNavigateParam: () => ({
      goBackRouteName: 'DiscoverDevices',
      ...seen.current,
      hideResetBtn: true,
    }),
  })
  const { list, hasFinish } = controller

  useSearch(isFocused)
  useEffect(() => () => clearTimeout(question.current), [])
  useEffect(() => {
    if (!list.length || !isListDue) return
    setListDue(false)
    setListOpen(true)
  }, [list.length, isListDue])

  /** Each failure counts once, whichever way leads back: the network is asked for again. */
  const comeBack = () => {
    const { lastFailure } = connectState
    const isOtherWifi = resetSsid !== seen.current.resetSsid
    if (!isOtherWifi && retry === seen.current.retry && lastFailure === seenFailure.current) return
    seen.current = { retry, resetSsid }
    seenFailure.current = lastFailure
    wifi.forget()
    setListDue(true)
    if (isOtherWifi) setAsking(true)
  }
  useEffect(() => {
    if (isFocused) return comeBack()
    if (!controller.hasStartConfig) return
    setListOpen(false)
    setAsking(false)
  }, [isFocused])

  const watch = ({ mac, productKey }: ConfigQueueItem) =>
    navigation.navigate('WifiConfigProgress', { mac, productKey, ...seen.current })

  const add = (entry: ConfigQueueItem) => {
    setListOpen(false)
    if (isBLE(getItemForPk(entry.productKey))) {
      const end = ({ navigation }: { navigation: ScreenProps['navigation'] }) =>
        void controller.finishWithNavigator(navigation)
      bleConnectState.start(entry, { onSuccess: end, onFailure: end })
      controller.configDevice(entry)
      return navigation.navigate('BleConnectProgress')
    }
    picked.current = entry
    controller.configDevice(entry)
    if (wifi.credentials) watch(entry)
    else question.current = setTimeout(setAsking, BEFORE_QUESTION, true)
  }

  /** A pump is simply tried again. Others may need another Wi-Fi, which is then for the one that was tapped. */
  const tryAgain = (entry: ConfigQueueItem) => {
    if (isBLE(getItemForPk(entry.productKey))) return add(entry)
    setListOpen(false)
    picked.current = entry
    controller.explain(entry)
  }

  const confirm = (credentials: WifiCredentials) => {
    wifi.confirm(credentials)
    setAsking(false)
    // After a failure it no longer waits.
    const entry = list.find((one) => picked.current && isSameDevice(one, picked.current))
    const isDue = entry && canBegin(entry)
    setListOpen(!isDue)
    if (!isDue) return
    controller.configDevice(entry)
    watch(entry)
  }

  const dismiss = () => {
    setAsking(false)
    controller.cancelWaitDevices()
  }

  return {
    list,
    hasFinish,
    finish: controller.finish,
    isFocused,
    isEnabled,
    setEnabled,
    isListOpen,
    setListOpen,
    add,
    tryAgain,
    isAsking,
    mustConfirm: !wifi.isConfirmed,
    confirm,
    dismiss,
  }
}
