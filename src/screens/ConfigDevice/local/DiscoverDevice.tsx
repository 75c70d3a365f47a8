/*
 * Finds appliances for the chosen onboarding mode and lets the user name and confirm them.
 * `BT_WIFI` has its own list; the other modes use `LocalSearch`, where `useLocalSearch` reports
 * start and failure through callbacks. Rows are built from the appliances in `configWifi` and
 * their records in `deviceCacheList`. The page shows a percentage until the first rows may be
 * listed, then the list, whose button leads on to the room check. The `times` object links the
 * callbacks, the effect and the button for statistics.
 */
import { observer } from 'mobx-react'
import { useEffect, useRef } from 'react'
import { View } from 'react-native'
import { LoadingType } from '@/components/loading/DiscoverLoading'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { isSameDevice } from '@/services/device/identity'
import type { ConfigModel } from '@/services/onboarding/modes'
import { getConfigFailRouterName, goToCheckRoom, goToFailPage } from '@/services/onboarding/routing'
import { isGateway } from '@/services/products/abilities'
import { StatisticsUtil } from '@/services/statistics'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import BtWifiDiscoverList from '../batch/BtWifiDiscoverList'
import { FoundDeviceHeader } from '../discover/FoundDeviceHeader'
import { HalfButton } from '../HalfButton'
import { StepPage } from '../StepPage'
import { DiscoveredDeviceList } from './DiscoveredDeviceList'
import { SearchPage, SearchStep } from './SearchPage'
import { useLocalSearch } from './useLocalSearch'
import { withConfigModel } from './withConfigModel'

interface Params {
  configModel: ConfigModel
  /** The chosen onboarding mode; by default that of `configModel`. */
  activeTab?: string
  from?: string
}
type Props = ScreenProps<Params>

/**
 * `activeTab` wins over the type of the model. Without either, the empty string leads to
 * `LocalSearch` with no particular animation.
 */
const modeOf = ({ route }: Props) => route.params?.activeTab ?? route.params?.configModel?.type ?? ''

const loaders: Partial<Record<string, LoadingType>> = {
  WAVE_CAST: LoadingType.WaveCast,
  LAN: LoadingType.WaveCast,
  SOFT_AP: LoadingType.SoftAp,
  BLE: LoadingType.Bluetooth,
  NFC: LoadingType.NFC,
}

const timeSince = (time = 0) => StatisticsUtil.timeDiff(time, Date.now())
const count = (id: string, extra: Record<string, unknown>) =>
  void StatisticsUtil.postCalculateEvent({ id, extra })

/** Searches the local network. Appliances that join it, or are in it already, are added to the home at once. */
const LocalSearch = observer(function LocalSearch(props: Props) {
  const { navigation, route } = props
  const { configModel, from } = route.params as Params
  const { configWifi, deviceCacheList } = useStore()
  const mode = modeOf(props)
  const { productKey } = configModel.productConfig
  // Kept in a ref because these times are just for statistics: they must outlast a render, and
  // writing them must not cause one.
  const times = useRef<{ begun?: number; found?: number }>({}).current

  // `time` is `failTime` or `firstDeviceShowTime`, depending on the result. A search begun from
  // `Reset` is counted a second time under its own event.
  const countResult = (success: boolean, time: Record<string, unknown>) => {
    count('AutoAddDeviceResultCount', { success, productKey, ...time })
    if (from === 'Reset') count('ConfigDeviceAfterReset', { success })
  }
  const { percent, mayList } = useLocalSearch(configModel, ['WAVE_CAST', 'LAN'].includes(mode), {
    onStart() {
      times.begun = Date.now()
      if (from) count('AutoAddDevicePageCount', { productKey, from })
      count('ConfigDeviceTypeCount', { type: 'WAVE_CAST' })
    },
    onMissing(reason) {
      countResult(false, { failTime: timeSince(times.begun) })
      const routeName = getConfigFailRouterName(configModel)
      // A gateway in this mode returns to the previous page with a toast instead of opening the
      // failure page. For the rest, a missing `routeName` means that no navigation happens here.
      if (mode === 'WAVE_CAST' && isGateway(configModel.productConfig)) {
        navigation.goBack()
        Toast.info(translate('NO_DEVICE_FOUND'))
      } else if (routeName)
        goToFailPage({ routeName, params: { configModel, key: mode, reason } }, navigation)
    },
  })

  // Joins both stores: the cached record supplies the state, while `mac`, `name` and `sno` come
  // from `configWifi` and override it. An appliance without a cached record gets no row, so `rows`
  // can be shorter than `deviceList`.
  const rows = configWifi.deviceList.flatMap((device) => {
    const { mac, name, sno } = device
    const seen = deviceCacheList.cache.find((one) => isSameDevice(one, device))
    return seen ? [{ ...seen, mac, name, sno }] : []
  })
  // Once shown, the list stays, even while an appliance is out of reach for a moment.
  const hasListed = useRef(false)
  // Set while rendering, so the check further down already sees it and the list appears in this
  // same render.
  hasListed.current ||= mayList && rows.length > 0

  useEffect(() => {
    // `found` records the first appliance alone; later changes in the number of rows stop here and
    // don't count a second success.
    if (!rows.length || !times.begun || times.found) return
    times.found = Date.now()
    countResult(true, { firstDeviceShowTime: timeSince(times.begun) })
  }, [rows.length])

  const complete = () => {
    // Looks at the whole `deviceList`, so an unnamed appliance that has no row at the moment also
    // holds the user back.
    if (configWifi.deviceList.some(({ name }) => !name)) return Toast.error(translate('ENTER_DEVICE_NAME'))
    // With a start at 0 s, the first appliance at 12 s and the tap at 30 s, `totalTime` spans 30 s
    // and `waitTime` 18 s. If `found` was never set, both span the same time.
    if (times.begun) {
      count('AutoAddDeviceTime', {
        productKey,
        totalTime: timeSince(times.begun),
        waitTime: timeSince(times.found ?? times.begun),
        deviceNumber: `${rows.length}台`,
      })
    }
    goToCheckRoom({ from: 'DiscoverDevice' }, navigation)
  }

  if (!hasListed.current) {
    return <SearchPage type={loaders[mode]} text={`${translate('DISCOVERING_DEVICE')}${percent}%...`} />
  }
  return (
    <StepPage
      header={<SearchStep />}
      footer={<HalfButton testId="COMPLETED" title={translate('COMPLETED')} onPress={complete} />}
    >
      <View style={{ paddingHorizontal: 16, paddingTop: 8 }}>
        <FoundDeviceHeader num={rows.length} />
        <DiscoveredDeviceList data={rows} />
      </View>
    </StepPage>
  )
})

/**
 * The choice is made outside `LocalSearch`, so its hooks, and with them the local search, don't
 * run in `BT_WIFI` mode.
 */
function DiscoverDevice(props: Props) {
  return modeOf(props) === 'BT_WIFI' ? <BtWifiDiscoverList {...props} /> : <LocalSearch {...props} />
}

export default withConfigModel(DiscoverDevice)
