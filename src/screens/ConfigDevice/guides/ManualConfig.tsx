import { useFocusEffect } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useCallback, useEffect, useRef } from 'react'
import { useLatest } from '@/components/hooks/useLatest'
import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import type { IProduct } from '@/config/products/types'
import { getAppName } from '@/config/templateAccess'
import { appLife } from '@/platform/appLife'
import type { ConfigModel } from '@/services/onboarding/modes'
import { StatisticsUtil } from '@/services/statistics'
import { useStore } from '@/stores/context'
import { WifiDetail } from '../wifi/WifiDetail'
import { GuideLine, StepGuideList } from './StepGuideList'
import { stepsOfMode } from './steps'
import { watchHotspot } from './watchHotspot'

interface Props {
  configModel?: ConfigModel
  /** Another try: the appliance's hotspot counts even if the phone was in it before. */
  isRetry?: boolean
  from?: string
  onJoin: () => void
}

/** Guide to joining the appliance's own Wi-Fi hotspot. Calls `onJoin` once the phone is in it. */
export const ManualConfig = observer(function ManualConfig(props: Props) {
  useHotspot(props)
  const product = props.configModel?.productConfig
  const last = { renderBox: () => <JoinStep product={product} /> }
  return <StepGuideList data={[...stepsOfMode(props.configModel), last]} />
})

function useHotspot(props: Props) {
  const { configWifi } = useStore()
  const latest = useLatest(props)
  const lastWifi = useRef(configWifi.NETWORKED_SSID)
  /** When the app last went to the background, mostly for the phone's settings. */
  const leftAt = useRef(0)

  useEffect(
    () =>
      appLife.onStateChange((state) => {
        if (state === 'background') leftAt.current = Date.now()
      }),
    [],
  )
  // Warnings about a missing connection pause on this page, since an appliance's hotspot has no internet.
  useEffect(() => () => globals.NetworkModal?.start(), [])
  useFocusEffect(
    useCallback(() => {
      let hasJoined = false
      if (latest.current.isRetry) lastWifi.current = configWifi.NETWORKED_SSID
      globals.NetworkModal?.pause()
      const end = watchHotspot({
        previous: lastWifi.current,
        isHotspot(name) {
          const prefix = latest.current.configModel?.productConfig.softAPSSIDPrefix ?? ''
          return name !== '' && name !== configWifi.NETWORKED_SSID && name.includes(prefix)
        },
        onCheck(name) {
          lastWifi.current = name
        },
        onJoin() {
          hasJoined = true
          countJoin(latest.current, leftAt.current)
          latest.current.onJoin()
        },
      })
      return () => {
        end()
        if (!hasJoined) globals.NetworkModal?.start()
      }
    }, []),
  )
}

function countJoin({ configModel, from }: Props, leftAt: number) {
  const { productKey } = configModel?.productConfig ?? {}
  if (from) {
    void StatisticsUtil.postCalculateEvent({ id: 'ManualAddDevicePageCount', extra: { productKey, from } })
  }
  if (!leftAt) return
  const hotPointTime = StatisticsUtil.timeDiff(leftAt, Date.now())
  void StatisticsUtil.postCalculateEvent({ id: 'ManualAddDeviceHotPointTime', extra: { hotPointTime } })
}

/** The last step, with the hotspot's name and password. */
const JoinStep = observer(function JoinStep({ product }: { product?: IProduct }) {
  const { language } = useStore()
  const name = `${product?.softAPSSIDPrefix ?? ''}${product?.notSoftAPSSIDSuffix ? '' : 'XXX'}`
  const tips = translate('MANUAL_ADD_TIP_3', { name, appName: getAppName(language.key) })
  return (
    <>
      <GuideLine step={{ tips }} />
      <WifiDetail label={`${translate('WIFI_NAME')}：`} value={name} valueStyle={underlined} />
      {!!product?.softAPPassword && (
        <WifiDetail
          label={`${translate('WIFI_PASSWORD')}：`}
          value={product.softAPPassword}
          valueStyle={underlined}
        />
      )}
    </>
  )
})

const underlined = { textDecorationLine: 'underline' } as const
