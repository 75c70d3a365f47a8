/*
 * Shows a gateway over the home's wallpaper, with a row for each appliance whose rootDeviceId is
 * the gateway's did. The did comes from the route, and the records come from the stores, so the
 * observer renders again when they change. From here the user can open a sub-device, start adding
 * another one, or edit either kind through one shared pair of dialogs. The navigation header is
 * set from an effect and changes its colours with the gateway's online state.
 */
import { observer } from 'mobx-react'
import { useContext, useEffect, useState } from 'react'
import { Image, ScrollView, StyleSheet, View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { QButton } from '@/components/buttons/QButton'
import { useLeave } from '@/components/hooks/useLeave'
import { DeviceLoading } from '@/components/loading/DeviceLoading'
import { DeviceOffline } from '@/components/loading/DeviceOffline'
import { Card } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { DeviceRecord } from '@/services/device/types'
import { WaveCastConfigModel } from '@/services/onboarding/modes'
import { getItemForPk } from '@/services/products/productService'
import { useStore } from '@/stores/context'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { DeviceEdits, type Edit } from './DeviceEdits'
import { GatewayMenu } from './GatewayMenu'
import { withReach } from './reach'
import { SubDeviceRow } from './SubDeviceRow'

const HEADER_HEIGHT = 64

/** A gateway with the appliances that are connected through it. */
const GatewayScreen = observer(function GatewayScreen({ navigation, route }: ScreenProps<{ did: string }>) {
  const stores = useStore()
  const { homes, deviceList } = stores
  const did = route.params?.did
  // Without a did nothing is looked up; otherwise a device that has no did either would match.
  const record = did ? homes.homeDevices.find((device) => device.did === did) : undefined
  const gateway = record && withReach(stores, record)
  // Empty when no gateway was found, which also keeps devices without a rootDeviceId from matching
  // a missing did.
  const subDevices = gateway ? deviceList.data.filter(({ rootDeviceId }) => rootDeviceId === did) : []
  // Serves the gateway's menu as well as the rows. After a removal the screen is left only if the
  // removed device has the gateway's did; removing a sub-device keeps it open.
  const [edit, setEdit] = useState<Edit>()
  // Space for the status bar and the header: an inset of 44 gives 108. Without the context the
  // inset counts as 0.
  const top = (useContext(SafeAreaInsetsContext)?.top ?? 0) + HEADER_HEIGHT
  const leave = useLeave()

  // An unknown state counts as not online for the colours, while the offline overlay waits for an
  // explicit false.
  const isOnline = gateway?.isOnline === true
  const styles = sheet.useDynamicStyle()
  const color = isOnline ? homes.mainTextColor : styles.header.color
  // The result isn't used here, since the rows are read from deviceList.data.
  useEffect(() => {
    if (did) void deviceList.getSubDeviceList(did)
  }, [did])
  // Runs again only for the listed values. If the menu is to show another field of the gateway,
  // that field must join the list, or the header keeps the old one.
  useEffect(() => {
    navigation.setOptions({
      title: gateway?.name ?? '',
      headerStyle: { backgroundColor: isOnline ? 'transparent' : styles.header.backgroundColor },
      headerTitleStyle: { fontSize: 17, fontWeight: '600', color },
      headerTintColor: color,
      headerRight: () =>
        gateway ? (
          <GatewayMenu
            color={color}
            gateway={gateway}
            onEdit={(type) => setEdit({ type, device: gateway })}
          />
        ) : (
          <View />
        ),
    })
  }, [gateway?.name, gateway?.roomName, isOnline, color])

  // The parameter hides the screen's own did, so the next page gets that of the tapped device.
  const open = ({ did, productKey, deviceId }: DeviceRecord) =>
    navigation.navigate('TemplateScreen', { did, productKey, deviceId })
  const add = () => {
    const product = getItemForPk(gateway?.productKey)
    if (!product) return
    // The flag is set on a copy, which leaves the shared product entry unchanged. Without a known
    // product nothing opens.
    const configModel = new WaveCastConfigModel({ productConfig: { ...product, isGatewayProduct: true } })
    navigation.navigate('DiscoverDevice', { configModel, gatewayDevice: gateway })
  }
  return (
    <View style={{ flex: 1 }}>
      <DarkStatusBar barStyle={isOnline ? 'light-content' : 'dark-content'} />
      <Image source={homes.curHome.wallpaperSource} style={styles.wallpaper} />
      <ScrollView contentContainerStyle={[styles.content, { paddingTop: top + spacing.gap }]}>
        <Card>
          {subDevices.map((device) => (
            <SubDeviceRow
              key={device.deviceId}
              device={device}
              onPress={() => open(device)}
              onEdit={(type) => setEdit({ type, device })}
            />
          ))}
          {!subDevices.length && <FontText style={styles.empty}>{translate('NO_EQUIPMENT')}</FontText>}
        </Card>
        {gateway && (
          <QButton testId="ADD_BLUETOOTH_DEVICE" text={translate('ADD_BLUETOOTH_DEVICE')} onPress={add} />
        )}
      </ScrollView>
      <DeviceLoading visible={gateway?.netStatus === 1} />
      <DeviceOffline visible={gateway?.isOnline === false} />
      <DeviceEdits
        edit={edit}
        onClose={() => setEdit(undefined)}
        onRemoved={(device) => device.did === did && leave()}
      />
    </View>
  )
})

export default GatewayScreen

/**
 * The header entry styles no view; its colours are read above for the navigation options. The
 * wallpaper is positioned absolutely and rendered before the list, so the list lies over it.
 */
const sheet = QStyleSheet.create({
  header: { color: DynamicColors.navTitleColor, backgroundColor: DynamicColors.navBarColor },
  wallpaper: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  content: { flexGrow: 1, paddingHorizontal: spacing.side, paddingBottom: 40, gap: 20 },
  empty: {
    padding: 24,
    fontSize: 16,
    lineHeight: 22,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
})
