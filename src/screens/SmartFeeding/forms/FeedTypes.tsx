/*
 * Offers the choice between formula and breast milk, and supplies the picture for a feed type to
 * other screens. One table drives both, so a button and the picture elsewhere can't differ. The
 * choice itself belongs to the parent: it passes the value in and gets the tapped type back.
 */
import { TouchableOpacity, View } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { Card } from '@/components/rows/Card'
import { type TextKey, translate } from '@/config/i18n/translate'
import { FEED_TYPE_BREAST, FEED_TYPE_FORMULA } from '@/services/records/records'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'

/**
 * The order is that of the buttons. The first entry also serves as the fallback for pictures, so
 * moving it changes what an unknown type looks like.
 */
const TYPES: { type: number; name: TextKey; picture: number }[] = [
  { type: FEED_TYPE_FORMULA, name: '配方奶', picture: require('@/assets/images/smartFeeding/formula.png') },
  { type: FEED_TYPE_BREAST, name: '母乳', picture: require('@/assets/images/home/feeding_bottle.png') },
]
/**
 * Returns a picture for any input: a missing or unknown type gets that of the first entry,
 * formula.
 */
export const pictureOf = (feedType?: number) =>
  (TYPES.find(({ type }) => type === feedType) ?? TYPES[0]).picture

/**
 * Both are feed types from the table. A value that isn't in it leaves both buttons unchosen.
 */
interface Props {
  value: number
  onChange: (type: number) => void
}

/** Two large radio buttons: formula or breast milk. */
export function FeedTypes({ value, onChange }: Props) {
  const styles = sheet.useDynamicStyle()
  // The roles and aria-checked tell assistive technology what sighted users see from the colour.
  // Tapping the chosen button calls onChange again with the same type.
  return (
    <Card title={translate('喂养方式')} style={styles.ground}>
      <View accessibilityRole="radiogroup" aria-label={translate('喂养方式')} style={styles.types}>
        {TYPES.map(({ type, name, picture }) => {
          const isChosen = type === value
          return (
            <TouchableOpacity
              key={type}
              accessibilityRole="radio"
              aria-checked={isChosen}
              accessibilityLabel={translate(name)}
              style={[styles.type, isChosen && styles.chosen]}
              onPress={() => onChange(type)}
            >
              <Picture source={picture} style={[styles.picture, isChosen && styles.white]} />
              <FontText style={[styles.name, isChosen && styles.chosenName]}>{translate(name)}</FontText>
            </TouchableOpacity>
          )
        })}
      </View>
    </Card>
  )
}

/**
 * The card's own background and corners are removed, so that the two buttons look like separate
 * cards. The chosen one is filled with the tint colour, which is why its picture and name turn
 * white.
 */
const sheet = QStyleSheet.create({
  ground: { borderRadius: 0, backgroundColor: 'transparent' },
  types: { flexDirection: 'row', gap: spacing.gap },
  type: {
    flex: 1,
    minWidth: 0,
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 8,
    borderRadius: spacing.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  chosen: { backgroundColor: TINT_COLOR },
  picture: { width: 28, height: 28 },
  white: { tintColor: '#fff' },
  name: { flexShrink: 1, fontSize: 16, lineHeight: 22, color: DynamicColors.titleTextColor },
  chosenName: { fontWeight: '600', color: '#fff' },
})
