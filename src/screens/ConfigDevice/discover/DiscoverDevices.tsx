import { useIsFocused } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useEffect, useRef, useState } from 'react'
import { BackArrow } from '@/components/BackArrow'
import { CardPage } from '@/components/Card'
import { FormSubmitButton } from '@/components/FormSubmitButton'
import { useTask } from '@/components/useTask'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/navigation/screenProps'
import { isSameDevice } from '@/services/device/identity'
import { type ConfigQueueItem, ConfigState, type WifiCredentials } from '@/services/onboarding/types'
import { getItemForPk, haveSupportBLEConfig, isBLE } from '@/services/products/productService'
import { getDeviceList } from '@/services/sdk/deviceManager'
import { useStores } from '@/stores/context'
import { useBatchProvisioning } from '../batch/useBatchProvisioning'
import { BleReadinessGate } from './BleReadinessGate'
import { NearbyDeviceSheet } from './NearbyDeviceSheet'
import { ScanRippleView } from './ScanRippleView'
import { SsidConfirmModal } from './SsidConfirmModal'
import { TextLink } from './TextLink'
import { useWifiCredentials } from './useWifiCredentials'

interface Params {
  /** How often the failure page has led back here: to try again, and to choose another Wi-Fi. */
  retry: number
  resetSsid: number
}

const POLLING = 10_000
/** Until the list has gone. */
const BEFORE_QUESTION = 800

const canBegin = ({ configState }: ConfigQueueItem) =>
  configState !== ConfigState.Processing && configState !== ConfigState.Success

/** Finds the new appliances near the phone; a tap brings one into the home. */
const DiscoverDevices = observer(function DiscoverDevices({ navigation, route }: ScreenProps<Params>) {
  const { bleConnectState } = useStores()
  const isFocused = useIsFocused()
  const [isSupported] = useState(haveSupportBLEConfig)
  const [isEnabled, setEnabled] = useState(false)
  const [isListOpen, setListOpen] = useState(false)
  /** The list opens by itself as soon as it has something. */
  const [isListDue, setListDue] = useState(true)
  const [isAsking, setAsking] = useState(false)
  const wifi = useWifiCredentials(isEnabled && !isAsking)
  const { retry = 0, resetSsid = 0 } = route.params ?? {}
  const seen = useRef({ retry, resetSsid })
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
  const [finish, isFinishing] = useTask(controller.finish)

  useSearch(isFocused)
  useEffect(() => () => clearTimeout(question.current), [])
  useEffect(() => {
    if (!list.length || !isListDue) return
    setListDue(false)
    setListOpen(true)
  }, [list.length, isListDue])

  /** Each way back from the failure page counts once. */
  const comeBack = () => {
    const isOtherWifi = resetSsid !== seen.current.resetSsid
    if (!isOtherWifi && retry === seen.current.retry) return
    seen.current = { retry, resetSsid }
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

  if (!isSupported) return null
  const footer = hasFinish ? (
    <FormSubmitButton title={translate('COMPLETED')} isLoading={isFinishing} onPress={finish} />
  ) : (
    <TextLink text={translate('手动添加 >')} onPress={() => navigation.navigate('ManualAdd')} />
  )
  return (
    <>
      <CardPage footer={isEnabled && footer}>
        <BleReadinessGate onEnable={setEnabled}>
          <ScanRippleView hasDevices={list.length > 0} isCovered={!isFocused} />
          {list.length > 0 && !isListOpen && (
            <TextLink
              text={translate('DISCOVER_DEVICE_NUM', { num: list.length })}
              onPress={() => setListOpen(true)}
            />
          )}
        </BleReadinessGate>
      </CardPage>
      <NearbyDeviceSheet
        visible={isEnabled && isListOpen && list.length > 0 && isFocused}
        ssidModalVisible={isAsking}
        list={list}
        onConfig={add}
        onClose={() => setListOpen(false)}
        onFinish={finish}
      />
      <SsidConfirmModal
        visible={isAsking && isFocused}
        mustConfirm={!wifi.isConfirmed}
        onClose={dismiss}
        onConfirm={confirm}
      />
    </>
  )
})

/** Asks the SDK again and again what it sees, while the page is in sight. */
function useSearch(isInSight: boolean) {
  const { connectState, deviceList } = useStores()
  useEffect(() => {
    // What is being added isn't in the home yet; its connection must stand all the same.
    deviceList.lockDisConnectLossDevice = true
    return () => {
      connectState.removeFinishedDevices()
      deviceList.lockDisConnectLossDevice = false
      void deviceList.getDeviceList()
    }
  }, [])
  useEffect(() => {
    if (!isInSight) return
    void getDeviceList()
    const timer = setInterval(getDeviceList, POLLING)
    return () => clearInterval(timer)
  }, [isInSight])
}

export default Object.assign(DiscoverDevices, {
  navigationOptions: ({ navigation }: ScreenProps) => ({
    title: translate('搜索设备'),
    headerLeft: () => <BackArrow onPress={() => navigation.popToTop()} />,
  }),
})
