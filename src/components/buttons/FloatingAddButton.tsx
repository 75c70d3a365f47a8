/*
 * Lays a circle of 52 points over the page's bottom right corner, either translucent with a blur
 * or filled with the tint colour. An outer view holds the position and the shadow, while the
 * button inside it clips its content to the circle. The safe area decides only the distance from
 * the bottom.
 */
import { BlurView } from 'expo-blur'
import { StyleSheet, TouchableOpacity, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Picture } from '@/components/pictures/Picture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'

interface Props {
  accessibilityLabel?: string
  /** The button is orange with a white plus, instead of translucent. */
  isFilled?: boolean
  onPress: () => void
}

/** A round button that floats in the bottom right corner of a page and adds something. */
export function FloatingAddButton({ accessibilityLabel = translate('添加记录'), isFilled, onPress }: Props) {
  // The page already ends above the phone's own bar.
  const { bottom } = useSafeAreaInsets()
  // The inset counts towards the wanted 16 points: without an inset the button stands 16 above the
  // page's end, with an inset of 10 it stands 6 above, and an inset of 34 gives -18, which
  // `Math.max` raises to 0.
  return (
    <View style={[styles.place, { bottom: Math.max(0, 16 - bottom) }]}>
      <TouchableOpacity
        accessibilityRole="button"
        {...testID('ADD_FLOATING')}
        accessibilityLabel={accessibilityLabel}
        activeOpacity={0.85}
        style={[styles.button, isFilled && styles.filled]}
        onPress={onPress}
      >
        {!isFilled && <BlurView tint="light" intensity={9} style={StyleSheet.absoluteFill} />}
        <Picture
          source={require('@/assets/images/add.png')}
          style={[styles.plus, isFilled && styles.onTint]}
        />
      </TouchableOpacity>
    </View>
  )
}

/**
 * `overflow: 'hidden'` cuts the square blur to the circle. The radius of 26 is half of 52 and
 * stands in `place` as well, so that the shadow is round too: change all of them together.
 */
const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    right: spacing.side,
    borderRadius: 26,
    boxShadow: '0px 4px 12px rgba(255, 134, 78, 0.45)',
  },
  button: {
    width: 52,
    height: 52,
    borderRadius: 26,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'rgba(255, 255, 255, 0.72)',
    backgroundColor: 'rgba(255, 255, 255, 0.45)',
  },
  filled: { backgroundColor: TINT_COLOR },
  plus: { width: 22, height: 22, tintColor: TINT_COLOR },
  onTint: { tintColor: '#fff' },
})
