/*
 * Lets the user choose one of two genders. The switch keeps no choice itself: `value` sets the
 * place of the mark, a tap on the other segment calls `onChange`, and the mark moves when the new
 * `value` comes back.
 */
import { Pressable, type StyleProp, View, type ViewStyle } from 'react-native'
import Animated, { cubicBezier } from 'react-native-reanimated'
import { type TextKey, translate } from '@/config/i18n/translate'
import { onCardColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'

export const BOY = 1
/**
 * The order here is the order on screen, and the index gives the mark's place. Two entries are
 * assumed: the mark's box is 50% wide and moves by 50% per index.
 */
const GENDERS: { value: number; label: TextKey }[] = [
  { value: BOY, label: '男宝' },
  { value: 2, label: '女宝' },
]

interface Props {
  value: number
  onChange: (gender: number) => void
  style?: StyleProp<ViewStyle>
}

/** Two segments with a mark that slides under the chosen one. */
export function BabyGenderSwitch({ value, onChange, style }: Props) {
  const styles = sheet.useDynamicStyle()
  // `findIndex` gives -1 for an unknown value, which becomes 0, so the first segment looks chosen
  // and a tap on it reports nothing. Value 2 has index 1, so the mark's box starts at 50%.
  const chosen = Math.max(
    0,
    GENDERS.findIndex((gender) => gender.value === value),
  )
  return (
    <View accessibilityRole="radiogroup" aria-label={translate('宝宝性别')} style={[styles.track, style]}>
      <Animated.View style={[styles.half, sliding, { left: `${chosen * 50}%` }]}>
        <View style={styles.mark} />
      </Animated.View>
      {GENDERS.map(({ value: gender, label }, index) => (
        <Pressable
          key={gender}
          accessibilityRole="radio"
          aria-checked={index === chosen}
          style={styles.segment}
          onPress={() => index !== chosen && onChange(gender)}
        >
          <FontText
            fontFamily="SHM"
            numberOfLines={1}
            style={[styles.text, index === chosen && styles.white]}
          >
            {translate(label)}
          </FontText>
        </Pressable>
      ))}
    </View>
  )
}

const sliding = {
  transitionProperty: 'left',
  transitionDuration: 500,
  transitionTimingFunction: cubicBezier(0.33, 1, 0.68, 1),
} as const

/**
 * The mark's radius of 23 is the track's 26 less the 3 of padding around it, so both curves run
 * parallel.
 */
const sheet = QStyleSheet.create({
  track: {
    height: 52,
    flexDirection: 'row',
    borderRadius: 26,
    backgroundColor: onCardColour,
  },
  half: { position: 'absolute', top: 0, bottom: 0, width: '50%', padding: 3 },
  mark: { flex: 1, borderRadius: 23, backgroundColor: TINT_COLOR },
  segment: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 16, lineHeight: 22, color: DynamicColors.titleTextColor },
  white: { color: '#fff' },
})
