/*
 * Draws the inside of a card from plain values: a picture on the left, texts in the middle and the
 * amount on the right. The parts come back in a fragment without a container, so the parent has to
 * arrange them in a row and set the gaps between them.
 */
import type { ReactNode } from 'react'
import { type ImageSourcePropType, View } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { getItemForPk } from '@/services/products/productService'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR, tavemiTheme } from '@/theme/palettes'

interface Props {
  /** The product whose picture is shown; without one, `icon` is. */
  productKey?: string
  icon: ImageSourcePropType
  title: string
  note: string
  amount: string
  unit: string
  /**
   * Puts the unit under the amount, aligned to the right, instead of behind it on the same
   * baseline.
   */
  isUnitBelow?: boolean
  /** Below the note. */
  children?: ReactNode
}

/** Content of a record's card: picture, texts and amount. */
export function RecordCardContent({ productKey, icon, title, note, amount, unit, ...props }: Props) {
  const styles = sheet.useDynamicStyle()
  // Stays falsy without a key, for an unknown product and for a product without an icon; in each
  // case the tile with `icon` takes the place of the picture.
  const picture = productKey && getItemForPk(productKey)?.icon
  return (
    <>
      {picture ? (
        <DeviceIcon source={{ uri: picture }} style={styles.picture} />
      ) : (
        <View style={styles.tile}>
          <Picture source={icon} style={styles.icon} />
        </View>
      )}
      <View style={styles.texts}>
        <FontText numberOfLines={1} style={styles.title}>
          {title}
        </FontText>
        <FontText numberOfLines={2} style={styles.note}>
          {note}
        </FontText>
        {props.children}
      </View>
      <View style={props.isUnitBelow ? styles.column : styles.amount}>
        <FontText fontFamily="MSD" style={styles.number}>
          {amount}
        </FontText>
        <FontText style={styles.unit}>{unit}</FontText>
      </View>
    </>
  )
}

/**
 * `picture` and `tile` have the same size, so the texts begin at the same place with either.
 * `minWidth: 0` lets the texts shrink, so that a long title is cut off and doesn't push the amount
 * out of the card.
 */
const sheet = QStyleSheet.create({
  picture: { width: 44, height: 44 },
  tile: {
    width: 44,
    height: 44,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#FFF5EF',
  },
  icon: { width: 28, height: 28 },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: DynamicColors.titleTextColor },
  note: { fontSize: 12, lineHeight: 17, color: tavemiTheme.DARK_GARY_COLOR },
  amount: { flexDirection: 'row', alignItems: 'baseline', gap: 2 },
  column: { alignItems: 'flex-end' },
  number: { fontSize: 24, lineHeight: 30, color: TINT_COLOR },
  unit: { fontSize: 12, lineHeight: 17, color: TINT_COLOR },
})
