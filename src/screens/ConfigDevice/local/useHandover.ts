import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { wait } from '@/config/utils/wait'
import { stayAwake } from '@/platform/awake'
import type { ScreenProps } from '@/screens/screenProps'
import type { DeviceRecord, SdkResult } from '@/services/device/types'
import type { ConfigModel } from '@/services/onboarding/modes'
import { bindRefusal, isRefusedForGood } from '@/services/onboarding/refusals'
import { getConfigFailRouterName, goToCheckRoom, goToFailPage } from '@/services/onboarding/routing'
import type { Refusal } from '@/services/onboarding/types'
import type { RequestResult } from '@/services/request/types'
import { setSubscribe } from '@/services/sdk/deviceManager'
import { StatisticsUtil } from '@/services/statistics'
import { Toast } from '@/services/toast'
import { getSSIDPassword } from '@/services/wifiPasswords'
import { useStore } from '@/stores/context'

/** Seconds. */
const LONGEST_RUN = 60
/** The SDK's error code when no appliance has answered in time. */
const UNANSWERED = 8318
/** Milliseconds that the device list needs to take in a new appliance. */
const LIST_DELAY = 100
/** Milliseconds before binding is tried again: a phone that has just left the hotspot reaches no server for a while. */
const RETRY_DELAY = 2000

interface Params {
  configModel: ConfigModel
}
export type HandoverProps = ScreenProps<Params>

interface Options {
  /** Milliseconds between two updates of `count`. The page gives up at the first one after LONGEST_RUN. */
  step: number
  /** Name of the usage event that reports the outcome. */
  event: string
  onUnanswered?: () => void
  onAdded?: () => void
}

const codeOf = ({ data, error }: Partial<SdkResult>) => data?.errorCode ?? error

/** Sends the home's Wi-Fi to one appliance and adds it to the home, each time the page comes into sight. */
export function useHandover({ navigation, route }: HandoverProps, { step, event, ...options }: Options) {
  const { configWifi, deviceList, homes, rooms } = useStore()
  const configModel = route.params?.configModel as ConfigModel
  const [count, setCount] = useState(0)
  const isAdded = useRef(false)
  const giveUp = useRef(() => {})

  useEffect(() => stayAwake(event), [])
  // Appliances that were added before already have a room.
  useLayoutEffect(() => configWifi.clearData(), [])

  const run = useCallback(() => {
    // Back from the choice of a room: nothing is left to do here.
    if (isAdded.current) return navigation.popToTop()
    const begun = Date.now()
    const { session } = globals
    const homeId = homes.current
    const last = (LONGEST_RUN * 1000) / step
    let isOver = false
    let isBinding = false

    const report = (success: boolean) => {
      const time = StatisticsUtil.timeDiff(begun, Date.now())
      const { productKey } = configModel.productConfig
      const extra = { success, productKey, ...(success ? { successTime: time } : { failTime: time }) }
      void StatisticsUtil.postCalculateEvent({ id: event, extra })
      void StatisticsUtil.postCalculateEvent({
        id: 'ConfigDeviceTypeCount',
        extra: { type: configModel.type },
      })
    }
    const fail = (reason?: Refusal) => {
      if (isOver) return
      clearInterval(ticker)
      report(false)
      const routeName = getConfigFailRouterName(configModel)
      const params = { ...route.params, configModel, key: configModel.type, reason }
      if (routeName) goToFailPage({ routeName, params }, navigation)
    }
    giveUp.current = fail
    setCount(0)
    const ticker = setInterval(() => {
      const now = Math.round((Date.now() - begun) / step)
      if (now <= last) setCount(now)
      else if (!isBinding) fail()
    }, step)

    /** Repeats a failed binding until the time is over, unless the server's refusal is final. */
    const bindWithRetries = async (device: DeviceRecord): Promise<RequestResult> => {
      const answer = await rooms.newDevice({ device, homeId })
      const isTimeLeft = Date.now() - begun + RETRY_DELAY < LONGEST_RUN * 1000
      if (answer.success || answer.isStale || isRefusedForGood(answer) || !isTimeLeft) return answer
      await wait(RETRY_DELAY)
      return session === globals.session ? bindWithRetries(device) : { ...answer, isStale: true }
    }
    const bind = async (device: DeviceRecord) => {
      const answer = await bindWithRetries(device)
      configModel.paasRes = answer
      configModel.saasRes = answer
      if (!answer.success) {
        const reason = bindRefusal(answer)
        if (isOver && !answer.isStale) Toast.error(reason.text)
        return fail(reason)
      }
      isAdded.current = true
      if (isOver) {
        Toast.success(translate('BIND_SUCCEED'))
        void homes.initUserHomeInfo()
        void deviceList.getDeviceList(true)
        return
      }
      clearInterval(ticker)
      report(true)
      configWifi.addDevice([{ ...device, sno: answer.data?.sno }])
      void setSubscribe({ device, subscribed: true })
      void StatisticsUtil.postCalculateEvent({ id: 'AddDeviceTypeCount', extra: { type: configModel.type } })
      await wait(LIST_DELAY)
      options.onAdded?.()
      await deviceList.getDeviceList(true)
      await wait(LIST_DELAY)
      if (!isOver) goToCheckRoom({ ...route.params, configModel }, navigation)
    }
    const begin = async () => {
      const { NETWORKED_SSID: wifiName = '' } = configWifi
      const password = (await getSSIDPassword(wifiName)) || (configWifi.password ?? '')
      if (isOver) return
      const outcome = await configModel.startConfig({ wifiName, password, timeout: LONGEST_RUN })
      if (isOver) return
      if (outcome.success && outcome.data?.device) {
        isBinding = true
        return bind(outcome.data.device)
      }
      if (codeOf(outcome) === UNANSWERED) options.onUnanswered?.()
      else fail()
    }
    void begin()
    return () => {
      isOver = true
      clearInterval(ticker)
      configModel.endConfig()
    }
  }, [])
  useFocusEffect(run)

  return { count, giveUp: () => giveUp.current() }
}
