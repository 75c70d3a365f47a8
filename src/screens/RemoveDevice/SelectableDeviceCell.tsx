/*
 * Draws one selectable tile with a picture, a name, a line of state and a check mark. The parent
 * owns the selection: the cell shows the `checked` it is given and reports its `id` through
 * `onPress`. What it shows about the device comes from a `CardState`, which the cell creates once
 * and starts to watch after mounting.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { DeviceIcon, isDrawing } from '@/components/pictures/SvgPicture'
import { CircleCheckBox } from '@/components/rows/CircleCheckBox'
import { translate } from '@/config/i18n/translate'
import { getSecondAreaDefaultName, getSecondAreaSupport } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { isSupportWIFIControl } from '@/services/products/abilities'
import { useStore } from '@/stores/context'
import { CardState } from '@/stores/deviceList/CardState'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/**
 * The height follows from the width alone, so a caller can work it out without measuring a cell: a
 * width of 180 gives 122.4, rounded to 122.
 */
export const getCellHeight = (width: number) => Math.round(width * 0.68)

interface Props {
  /** Handed to `onPress`. */
  id: string
  /** Absent for a group. */
  deviceId?: string
  groupId?: number
  productKey: string
  roomName?: string
  width: number
  checked: boolean
  onPress: (id: string) => void
}

/** A device or group with a checkbox. It rerenders only when it is selected or its own data changes. */
export const SelectableDeviceCell = observer(function SelectableDeviceCell(props: Props) {
  const { id, deviceId, groupId, productKey, roomName, width, checked, onPress } = props
  const stores = useStore()
  const styles = sheet.useDynamicStyle()
  // The initializer runs on the first render only, so later changes of `deviceId`, `groupId` or
  // `productKey` don't reach this `card`. A list must give the cell another React key when it
  // shows another device.
  const [card] = useState(
    () => new CardState(stores, { deviceId, groupId, productKey, asksWithoutData: true }),
  )
  // React takes whatever `watch` returns as the cleanup of this effect.
  useEffect(() => card.watch(), [card])

  const { device, product, picture } = card
  // Parts that don't apply are falsy and are filtered out before joining, so no stray separator
  // appears. A room named Kitchen and an online product give "Kitchen | " and the text for ONLINE;
  // without a product, only the room is left.
  const state = [
    getSecondAreaSupport() && (roomName || getSecondAreaDefaultName()),
    product && isSupportWIFIControl(product) && translate(card.isOnline ? 'ONLINE' : 'OFFLINE'),
  ]
  // Without a picture neither component is used. An empty view of the same size takes the place,
  // because the row spreads its children and a lone checkbox would move to the left.
  const Icon = isDrawing(picture) ? DeviceIcon : Picture
  return (
    <View style={[styles.cell, { width, height: getCellHeight(width) }]}>
      <TouchableOpacity
        {...testID(`SELECT_${id}`)}
        accessibilityRole="checkbox"
        aria-checked={checked}
        activeOpacity={0.7}
        style={styles.face}
        onPress={() => onPress(id)}
      >
        <View style={styles.row}>
          {picture ? (
            <Icon source={{ uri: picture }} resizeMode="contain" style={styles.picture} />
          ) : (
            <View style={styles.picture} />
          )}
          <CircleCheckBox checked={checked} style={styles.box} />
        </View>
        <View>
          <FontText numberOfLines={1} fontFamily="SHB" style={styles.name}>
            {device?.name}
          </FontText>
          <FontText numberOfLines={1} style={styles.state}>
            {state.filter(Boolean).join(' | ')}
          </FontText>
        </View>
      </TouchableOpacity>
    </View>
  )
})

const sheet = QStyleSheet.create({
  cell: { padding: 6 },
  face: {
    flex: 1,
    justifyContent: 'space-between',
    borderRadius: 12,
    padding: 12,
    paddingBottom: 8,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  picture: { width: 34, height: 34 },
  box: { width: 22 },
  name: { fontSize: 14, lineHeight: 18, color: DynamicColors.titleTextColor },
  state: { fontSize: 11, lineHeight: 15, color: DynamicColors.subTitleTextColor },
})
