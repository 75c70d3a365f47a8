import { observer } from 'mobx-react'
import { useEffect, useRef } from 'react'
import { useLast } from '@/components/hooks/useLast'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { RouteName } from '@/services/navigation'
import { ConfigState } from '@/services/onboarding/types'
import { useStores } from '@/stores/context'
import { ConnectProgress } from './ConnectProgress'

/** Watches the appliance that its caller has begun to connect, and tells the caller once how that ended. */
const BleConnectProgress = observer(function BleConnectProgress({ navigation }: ScreenProps) {
  const { bleConnectState } = useStores()
  const { active, configState, milestone } = bleConnectState
  // The caller may take a while to lead on; until then the page shows how it ended.
  const shown = useLast(active ? { state: configState, milestone } : undefined)
  const isTold = useRef(false)

  const tell = (outcome: 'onSuccess' | 'onFailure') => {
    if (isTold.current) return
    isTold.current = true
    const { handlers, device } = bleConnectState
    bleConnectState.reset()
    const go = (route: string, params?: object) => navigation.replace(route as RouteName, params)
    handlers[outcome]?.({ navigation, device, go })
  }
  useEffect(() => {
    if (configState === ConfigState.Failure) tell('onFailure')
  }, [configState])
  useEffect(
    () => () => {
      if (!isTold.current) bleConnectState.reset()
    },
    [],
  )
  return (
    <ConnectProgress
      state={configState}
      milestone={milestone}
      {...shown}
      pace={9000}
      connecting="正在连接蓝牙..."
      connected="连接蓝牙成功"
      hint="请将手机尽量靠近设备，连接过程中请勿关闭电源。"
      onFull={() => tell('onSuccess')}
    />
  )
})

export default Object.assign(BleConnectProgress, {
  navigationOptions: () => ({ title: translate('设备连接') }),
})
