/*
 * Draws a tile with a plus sign and a short text, which calls `onPress` when tapped. The outer box
 * takes its height from the same function as the device cards, so that the tile fits in with them.
 * Its padding of half a gap leaves a whole gap between the faces of two such neighbours.
 */
import { observer } from 'mobx-react'
import { TouchableOpacity, View } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ColumnDirectionEnum } from '@/stores/homes/HomesStore'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { getBoxHeight } from './DeviceCard'

interface Props {
  /**
   * Includes the padding: with a gap of 10, a box of 170 would leave 160 for the visible face.
   */
  boxWidth: number
  /**
   * Affects nothing but the height of the box here.
   */
  layout: ColumnDirectionEnum
  onPress: () => void
}

/** Adds a device: the last card of a home, shown to its owner only. */
export const AddCard = observer(function AddCard({ boxWidth, layout, onPress }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={{ width: boxWidth, height: getBoxHeight(boxWidth, layout), padding: spacing.gap / 2 }}>
      <TouchableOpacity
        {...testID('ADD_DEVICE_CARD')}
        accessibilityRole="button"
        activeOpacity={0.7}
        style={styles.face}
        onPress={onPress}
      >
        <View style={styles.holder}>
          <Picture source={require('@/assets/images/add.png')} style={styles.plus} />
        </View>
        <FontText fontFamily="SHR" numberOfLines={2} style={styles.text}>
          {translate('ADD_DEVICE')}
        </FontText>
      </TouchableOpacity>
    </View>
  )
})

/**
 * May stand below the component, since it is first read when a card renders.
 */
const sheet = QStyleSheet.create({
  face: {
    flex: 1,
    borderRadius: spacing.corner,
    paddingHorizontal: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  holder: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center' },
  plus: { width: 22, height: 22, tintColor: DynamicColors.tintColor },
  text: {
    marginTop: 4,
    fontSize: 15,
    lineHeight: 20,
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
})
