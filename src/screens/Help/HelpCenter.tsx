/*
 * Shows a tile for each known product among the user's appliances, and a button to the feedback
 * form. The tiles are worked out from the stores during rendering, and the MobX observer draws
 * them again when observable data read there changes. `useAppliances` adds only the state of
 * loading, which matters while there are no tiles.
 */
import { observer } from 'mobx-react'
import { Pressable, View } from 'react-native'
import { ButtonLabel } from '@/components/buttons/ButtonLabel'
import { QButton } from '@/components/buttons/QButton'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { LoadState } from '@/components/loading/LoadState'
import { useAppliances } from '@/components/loading/useAppliances'
import { ProductIcon } from '@/components/pictures/ProductIcon'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { goToDeviceHelp } from '@/services/device/help'
import type { DeviceRecord } from '@/services/device/types'
import { getItemForPk, getProductName } from '@/services/products/productService'
import { useStore } from '@/stores/context'
import type { RootStores } from '@/stores/registry'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { HelpPage } from './HelpPage'

/** One appliance of each product, among the user's own and those shared with them. */
function productsOf({ homes, deviceList }: RootStores) {
  // A Map keeps the order of insertion, so tiles stand in the order in which products first
  // appear. Own appliances with the keys A, B, A and a shared one with the key B give two tiles, A
  // and B, both for the user's own appliances, because those are visited first.
  const byProduct = new Map<string, DeviceRecord>()
  for (const device of [...homes.homeDevices, ...deviceList.sharedDevice]) {
    const { productKey } = device
    // Products that `getItemForPk` doesn't find get no tile. The entry is a shallow copy:
    // assigning to its fields leaves the store's record alone, but nested objects are still shared
    // with it.
    if (!byProduct.has(productKey) && getItemForPk(productKey)) byProduct.set(productKey, { ...device })
  }
  return [...byProduct.values()]
}

/** Leads to the questions about each of the user's products, and to the feedback form. */
const HelpCenter = observer(function HelpCenter({ navigation }: ScreenProps) {
  const stores = useStore()
  const styles = sheet.useDynamicStyle()
  // This has to run during rendering, not in a callback or an effect, since the observer tracks
  // only what is read while it renders.
  const devices = productsOf(stores)
  // Consulted only when there are no tiles. Products already in the stores are shown even while
  // loading is under way or after it has failed.
  const appliances = useAppliances()
  return (
    <HelpPage>
      <FontText style={styles.heading}>{translate('我的设备')}</FontText>
      {devices.length ? (
        <View style={styles.tiles}>
          {devices.map((device) => (
            <Pressable
              key={device.productKey}
              accessibilityRole="button"
              {...testID('PRODUCT_HELP')}
              style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
              onPress={() => goToDeviceHelp(device)}
            >
              <ProductIcon productKey={device.productKey} size={56} />
              <FontText numberOfLines={2} style={styles.name}>
                {getProductName(device.productKey, stores.language.key)}
              </FontText>
            </Pressable>
          ))}
        </View>
      ) : (
        <LoadState of={appliances}>
          <EmptyStateView text1={translate('暂无数据')} style={styles.empty} />
        </LoadState>
      )}
      <QButton
        primary
        testId="FEED_BACK"
        style={styles.button}
        text={<ButtonLabel primary icon="HelpEdit" text={translate('FEED_BACK')} />}
        onPress={() => navigation.navigate('Feedback')}
      />
    </HelpPage>
  )
})

export default HelpCenter

const sheet = QStyleSheet.create({
  heading: { marginTop: 20, fontSize: 14, lineHeight: 20, color: '#999999' },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', paddingVertical: 8 },
  tile: { width: '33.33%', minHeight: 110, alignItems: 'center', gap: 8, padding: 10 },
  pressed: { opacity: 0.7 },
  name: { fontSize: 12, lineHeight: 16, textAlign: 'center', color: DynamicColors.titleTextColor },
  empty: { paddingVertical: 32 },
  button: { alignSelf: 'center', minWidth: '50%', marginTop: 24, marginHorizontal: 0, paddingHorizontal: 20 },
})
