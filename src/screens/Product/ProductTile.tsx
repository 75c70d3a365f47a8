import { TouchableOpacity, useWindowDimensions, View } from 'react-native'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'

const GAP = 10

/** Margin at the sides of a grid. Around each tile lies another half gap. */
const SIDE = 8

/** Width at which three tiles fit side by side. */
export const useTileWidth = () => (useWindowDimensions().width - 2 * SIDE) / 3

interface Props {
  /** Address of the product's picture. */
  icon?: string
  name?: string
  /** Includes the gap around the tile. */
  width: number
  onPress: () => void
}

/** A product to choose, with picture and name. */
export function ProductTile({ icon, name, width, onPress }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <TouchableOpacity
      accessibilityRole="button"
      {...testID('PRODUCT')}
      accessibilityLabel={name}
      style={[styles.place, { width, minHeight: width }]}
      onPress={onPress}
    >
      <View style={styles.box}>
        <DeviceIcon source={icon ? { uri: icon } : undefined} style={styles.picture} />
        <FontText numberOfLines={4} style={styles.name}>
          {name}
        </FontText>
      </View>
    </TouchableOpacity>
  )
}

export const TileGrid = ({ children }: { children: React.ReactNode }) => (
  <View style={sheet.useDynamicStyle().grid}>{children}</View>
)

const sheet = QStyleSheet.create({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    marginVertical: -GAP / 2,
    marginHorizontal: SIDE - spacing.side,
  },
  place: { padding: GAP / 2 },
  box: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 4,
    borderRadius: 14,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  picture: { width: 40, height: 40 },
  name: { fontSize: 15, lineHeight: 20, textAlign: 'center', color: DynamicColors.titleTextColor },
})
