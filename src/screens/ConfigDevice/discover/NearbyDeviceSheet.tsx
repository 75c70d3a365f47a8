/*
 * Shows the found appliances in a bottom sheet, with a scrolling list and a button to finish. It
 * holds no state: the caller decides on visibility and supplies the list, and taps on a row go
 * straight to the caller's handlers. Each row also gets the whole list, which it needs to tell
 * appliances of the same name apart.
 */
import { observer } from 'mobx-react'
import { FlatList, View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { BottomSheet } from '@/components/layers/BottomSheet'
import { SpinningImage } from '@/components/pictures/SpinningImage'
import { translate } from '@/config/i18n/translate'
import { breastPumpPks } from '@/config/products/keyTables'
import { getDeviceId } from '@/services/device/identity'
import { type ConfigQueueItem, hasEnded } from '@/services/onboarding/types'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { type FoundDeviceActions, FoundDeviceRow, ROW_HEIGHT } from './FoundDeviceRow'

interface Props extends FoundDeviceActions {
  /**
   * The caller's wish; the sheet still stays hidden while the Wi-Fi question is open, and is back
   * afterwards if this is still true.
   */
  visible: boolean
  list: ConfigQueueItem[]
  /**
   * Has to make `visible` false, as the sheet doesn't remember that it was closed.
   */
  onClose: () => void
  /**
   * Can be called as soon as one appliance has ended, even if others are still being added.
   */
  onFinish: () => void
  /** The question for the Wi-Fi is open, and hides this sheet. */
  ssidModalVisible?: boolean
}

/** Height of three rows at least and six at most; more rows scroll. */
const heightFor = (count: number) => Math.min(Math.max(count, 3), 6) * ROW_HEIGHT

/** The new appliances near the phone; a tap adds one. */
export const NearbyDeviceSheet = observer(function NearbyDeviceSheet(props: Props) {
  // What remains in `actions` are the handlers and flags of the rows, passed on to each of them
  // unchanged.
  const { visible, list, onClose, onFinish, ssidModalVisible, ...actions } = props
  const styles = sheet.useDynamicStyle()
  // With rows of 55, one appliance gives a list height of 165, five give 275, and eight stay at
  // 330 and scroll.
  return (
    <BottomSheet visible={visible && !ssidModalVisible} onClose={onClose} style={styles.sheet}>
      <View style={styles.title}>
        <SpinningImage
          duration={1500}
          source={require('@/assets/images/discoverDevice/loading.png')}
          style={{ width: 16, height: 16 }}
        />
        <FontText accessibilityRole="header" style={styles.titleText}>
          {translate('DISCOVER_NEARBY_DEVICES')}
        </FontText>
      </View>
      <FlatList
        data={list}
        keyExtractor={getDeviceId}
        style={{ height: heightFor(list.length) }}
        renderItem={({ item, index }) => (
          <FoundDeviceRow
            {...actions}
            data={item}
            isFirst={!index}
            among={list}
            addIconSource={
              breastPumpPks.includes(item.productKey)
                ? require('@/assets/images/add_device_icon_ble.png')
                : undefined
            }
          />
        )}
      />
      <QButton
        text={translate('COMPLETED')}
        disabled={!list.some(hasEnded)}
        style={styles.done}
        onPress={onFinish}
      />
    </BottomSheet>
  )
})

const sheet = QStyleSheet.create({
  sheet: { paddingTop: 20, paddingBottom: 20, paddingHorizontal: 24 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 8 },
  titleText: { flex: 1, minWidth: 0, fontSize: 16, lineHeight: 22, color: DynamicColors.titleTextColor },
  done: { width: 164, height: 40, alignSelf: 'center', marginTop: 16 },
})
