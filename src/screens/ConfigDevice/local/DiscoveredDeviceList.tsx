/*
 * Draws the appliances found by a search, with a tick for those that are fully added and a spinner
 * for the rest. The list reduces each record to a few plain values, looks up the icon by product
 * key, and hands them to a memoized row. It keeps no state, so a row changes from spinner to tick
 * when the caller passes a newer record.
 */
import { memo } from 'react'
import { Image, View } from 'react-native'
import { SpinningImage } from '@/components/pictures/SpinningImage'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { DeviceRecord } from '@/services/device/types'
import { getItemForPk } from '@/services/products/productService'
import { FontText } from '@/theme/FontText'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'

/** Bound, connected, and registered in the cloud, which has given it a number. */
const isDone = ({ isBind, netStatus, sno }: DeviceRecord) => Boolean(isBind && netStatus === 2 && sno)

/**
 * `LocalSearch` builds new record objects at each render. Passing strings and a boolean instead of
 * the record lets `memo`, which compares props shallowly, skip the rows that didn't change. The
 * key falls back to `mac` while an appliance has no `did`.
 */
export const DiscoveredDeviceList = ({ data }: { data: DeviceRecord[] }) =>
  data.map((device) => (
    <DiscoveredDeviceRow
      key={device.did || device.mac}
      mac={device.mac}
      name={device.name}
      icon={getItemForPk(device.productKey)?.icon}
      isDone={isDone(device)}
    />
  ))

interface RowProps {
  mac: string
  /**
   * An empty name shows the placeholder `DEVICE_NAME`, but `LocalSearch` still treats it as
   * missing when the user completes.
   */
  name?: string
  icon?: string
  isDone: boolean
}

const DiscoveredDeviceRow = memo(function DiscoveredDeviceRow({ mac, name, icon, isDone }: RowProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <View {...testID(`ITEM_${mac}`)} style={styles.row}>
      <DeviceIcon source={icon ? { uri: icon } : undefined} style={styles.picture} />
      <FontText numberOfLines={1} style={styles.name}>
        {name || translate('DEVICE_NAME')}
      </FontText>
      {isDone ? (
        <Image
          accessibilityLabel={translate('COMPLETED')}
          source={require('@/assets/images/discoverDevice/found_icon_ok.png')}
          style={styles.done}
        />
      ) : (
        <SpinningImage
          accessibilityLabel={translate('LOADING')}
          source={require('@/assets/images/discoverDevice/loading.png')}
          style={styles.loading}
        />
      )}
    </View>
  )
})

const sheet = QStyleSheet.create({
  row: {
    height: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderBottomWidth: 1,
    borderBottomColor: new QDynamicValue('#eaeaea', '#333'),
  },
  picture: { width: 32, height: 32 },
  name: { flex: 1, minWidth: 0, fontSize: 16, lineHeight: 22, color: new QDynamicValue('#666', '#ABABAB') },
  done: { width: 28, height: 28 },
  loading: { width: 24, height: 24 },
})
