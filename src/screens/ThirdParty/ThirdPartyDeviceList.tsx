/*
 * Lists appliances under a brand's head, from one of two sources chosen by `pageType`. For
 * 'THIRD_PARTY_BRAND' they are loaded from the server for one account, can be refreshed, and can
 * be hidden or shown again one by one. Otherwise they are picked from the home's devices in the
 * store by product key, without a request. The header's button to the account's page follows the
 * same choice.
 */
import { observer } from 'mobx-react'
import { type ReactElement, useState } from 'react'
import { Image, TouchableOpacity, View } from 'react-native'
import { MoreButton } from '@/components/buttons/MoreButton'
import { PasswordEye } from '@/components/forms/PasswordEye'
import { useTask } from '@/components/hooks/useTask'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { SpinningImage } from '@/components/pictures/SpinningImage'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { ports } from '@/services/ports'
import { getBrand } from '@/services/products/brands'
import { hideDevices } from '@/services/rest/device'
import { getUserDevice, type MakerDevice } from '@/services/rest/makers'
import { showRefusal, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { BrandHead } from './BrandHead'
import type { BrandType } from './brands'

interface Params {
  manufacturerDisplayName: string
  manufacturerLogo: string
  manufacturerName: string
  mUserId: string
  pageType: BrandType
  brandID: string | number
  products: string[]
}
type Props = ScreenProps<Params>

/** The home's appliances of a brand. */
const BrandDevices = observer(function BrandDevices({ brandID, products }: Partial<Params>) {
  // As an observer, this list renders again when the store's observable devices change, so it
  // needs no refresh button.
  const { homes } = useStore()
  // Keys from the params win, even an empty list. Without them they come from the brand's
  // products, where `flatMap` joins the lists and skips missing ones: ['a', 'b'] and undefined
  // give ['a', 'b']. For an unknown brand `keys` is undefined, no device matches, and the empty
  // text shows.
  const keys = products ?? getBrand({ brandID })?.products.flatMap(({ productKey }) => productKey ?? [])
  const devices = homes.homeDevices.filter(({ productKey }) => keys?.includes(productKey))
  if (!devices.length) return <EmptyStateView text1={translate('NO_DEVICE_PLEASE_ADD')} />
  return (
    <Card title={translate('DEVICE_LIST')}>
      {devices.map(({ sno, mac, name }) => (
        <Row key={sno ?? mac} isName label={name ?? ''} />
      ))}
    </Card>
  )
})

/**
 * One appliance of the account. With a `mac` the row has the eye that hides or shows it; without
 * one it is pale, has no eye, and tells that other users have bound the appliance.
 */
function MakerDeviceRow({ device, onToggle }: { device: MakerDevice; onToggle: () => void }) {
  const styles = sheet.useDynamicStyle()
  // The serial number stands in when `name` is undefined. An empty name would stay empty.
  const { name = device.sno, mac, hide } = device
  if (mac) {
    return (
      <Row {...testID('MAKER_DEVICE')} isName isPale={hide} label={name}>
        <PasswordEye isHidden={hide} label={name} style={styles.eye} onPress={onToggle} />
      </Row>
    )
  }
  const notice = (
    <View style={styles.notice}>
      <View style={styles.sign}>
        <FontText style={styles.letter}>i</FontText>
      </View>
      <FontText style={styles.reason}>{translate('THE_DEVICE_HAS_BEEN_BOUND_BY_OTHER_USERS')}</FontText>
    </View>
  )
  return <Row {...testID('MAKER_DEVICE')} isName isPale label={name} below={notice} />
}

const refreshIcon = require('@/assets/images/icon_refresh.png')

/** The appliances of an account in a maker's cloud. Each can be hidden from the home. */
function AccountDevices({
  manufacturerName = '',
  mUserId = '',
  head,
}: Partial<Params> & { head: ReactElement }) {
  const styles = sheet.useDynamicStyle()
  const { homes } = useStore()
  // State keeps the home of the first render, so reloads go on asking for that home even if
  // another one becomes current while the page is open.
  const [{ id: homeId = '', rooms }] = useState(homes.curHome)
  // The request takes the id of the room marked as default, or '' when the home has no rooms or
  // none is marked.
  const roomId = rooms?.find((room) => room.default)?.id ?? ''
  const devices = useLoad(
    () => getUserDevice({ manufacturer: manufacturerName, mUserId, homeId, roomId }),
    mUserId,
  )
  const [refresh, isRefreshing] = useTask(devices.load)
  // Covers both a reload by tap and the list's own loading. It turns the icon and blocks the
  // button, so a tap can't start a second reload meanwhile.
  const isTurning = isRefreshing || devices.state === 'loading'
  // Sends the opposite of the row's present state: `hide` true asks for false, while false or
  // undefined asks for true. The list isn't changed here by hand, so after a refusal there is
  // nothing to undo.
  const toggle = async ({ sno, hide }: MakerDevice) => {
    const change = hideDevices({ hide: !hide, snos: [sno] })
    const answer = await whileLoading(
      change.then(async (changed) => {
        // The new state is read back from the server only after a success. This runs inside the
        // promise given to `whileLoading`, so the loading box covers both requests. Returning
        // `changed` keeps the answer to the hiding for the check below.
        if (changed.success) await devices.renew()
        return changed
      }),
      translate('LOADING'),
    )
    if (!answer.success) showRefusal(answer, 'UPDATE_FAILED')
  }
  // Both components get the same source and style, so swapping them only starts or stops the
  // turning.
  const Icon = isTurning ? SpinningImage : Image
  return (
    <CardPage>
      <Card>
        <View>
          {head}
          <TouchableOpacity
            accessibilityRole="button"
            accessibilityLabel={translate('REFRESH')}
            disabled={isTurning}
            style={styles.refresh}
            onPress={refresh}
          >
            <Icon source={refreshIcon} style={styles.icon} />
          </TouchableOpacity>
        </View>
      </Card>
      {devices.state === 'loading' ? (
        <EmptyStateView text1={translate('GETTING_DEVICE')} style={styles.nothing} />
      ) : (
        <LoadState of={devices}>
          {devices.data?.length ? (
            <Card title={translate('DEVICE_LIST')}>
              {devices.data.map((device) => (
                <MakerDeviceRow key={device.sno} device={device} onToggle={() => toggle(device)} />
              ))}
            </Card>
          ) : (
            <EmptyStateView text1={translate('NO_DEVICE_PLEASE_ADD')} style={styles.nothing} />
          )}
        </LoadState>
      )}
    </CardPage>
  )
}

/** The appliances of a brand, or of an account in a maker's cloud. */
export default function ThirdPartyDeviceList({ route: { params = {} } }: Props) {
  // Made once for both branches. The account's view gets it as a prop because it lays the refresh
  // button over the head, inside the same card.
  const head = <BrandHead logo={params.manufacturerLogo} name={params.manufacturerDisplayName} />
  if (params.pageType === 'THIRD_PARTY_BRAND') return <AccountDevices {...params} head={head} />
  return (
    <CardPage>
      <Card>{head}</Card>
      <BrandDevices {...params} />
    </CardPage>
  )
}

ThirdPartyDeviceList.navigationOptions = ({ navigation, route: { params = {} } }: Props) => {
  // The next page reads the name as `manufacturer`, hence the renaming.
  const { manufacturerName: manufacturer, mUserId } = params
  // The home is read at the tap, not when the header's options are made.
  const openMore = () =>
    navigation.navigate('ThirdPartyMore', { manufacturer, mUserId, homeId: ports.currentHome() })
  // For other page types the spread of `false` adds nothing, so no `headerRight` is set.
  return {
    title: params.manufacturerDisplayName,
    ...(params.pageType === 'THIRD_PARTY_BRAND' && { headerRight: () => <MoreButton onPress={openMore} /> }),
  }
}

const alarm = new QDynamicValue('#d02500', '#ff8a70')

const sheet = QStyleSheet.create({
  refresh: { position: 'absolute', top: 6, right: 6, padding: 10 },
  icon: { width: 25, height: 25, tintColor: DynamicColors.subTitleTextColor },
  nothing: { paddingTop: 40, paddingBottom: 20 },
  eye: { marginRight: -16 },
  notice: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  sign: { width: 14, height: 14, borderRadius: 7, alignItems: 'center', backgroundColor: alarm },
  letter: { fontSize: 10, lineHeight: 14, color: '#fff' },
  reason: { flex: 1, minWidth: 0, fontSize: 13, lineHeight: 18, color: alarm },
})
