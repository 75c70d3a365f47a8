/*
 * Draws one choice with icon, texts and a check mark, and animates it between its two looks. A
 * single animated value, `chosen`, drives colours, shadow, size and check mark, so they all move
 * in step. The card holds no selection of its own: `selected` comes from the parent, and a tap
 * merely calls `onPress`.
 */
import { Animated, Image, type ImageSourcePropType, Pressable, StyleSheet, View } from 'react-native'
import { FontText } from '@/theme/FontText'
import { colours } from './look'
import { useTransition } from './useTransition'

/**
 * The size is given for each icon, because the pictures differ in shape while the disc behind them
 * stays the same.
 */
interface Props {
  title: string
  description: string
  icon: ImageSourcePropType
  iconSize: { width: number; height: number }
  selected: boolean
  onPress: () => void
}

/** A card as a radio button; it grows a little when it is selected. */
export function BabyStatusOption({ title, description, icon, iconSize, selected, onPress }: Props) {
  // The target is 1 for a selected card and 0 for any other, the same range that `between` maps
  // from.
  const chosen = useTransition(selected ? 1 : 0, 380)
  // Maps `chosen` to a value between two ends: at 0.5 the card's scale is 1.009, the disc sits 1
  // higher and the check mark is turned by -2 degrees. Text values need the same pattern at both
  // ends, with their numbers in the same places, as in the two shadows. The casts are there
  // because one helper serves numbers, colours and shadows alike.
  const between = <T extends string | number>(from: T, to: T): any =>
    chosen.interpolate({ inputRange: [0, 1], outputRange: [from, to] as string[] })
  // Pressing dims the card at once and apart from the animation, so a tap is answered even on the
  // card that is already selected. Scale and shift are transforms, which leave the layout alone,
  // so the neighbouring cards don't move.
  return (
    <Pressable accessibilityRole="radio" aria-checked={selected} onPress={onPress}>
      {({ pressed }) => (
        <Animated.View
          style={[
            styles.card,
            {
              opacity: pressed ? 0.92 : 1,
              transform: [{ scale: between(1, 1.018) }],
              backgroundColor: between('#FFFFFF', '#FFF6EE'),
              borderColor: between('rgba(255, 138, 69, 0)', 'rgba(255, 138, 69, 1)'),
              boxShadow: between('0px 4px 10px rgba(0, 0, 0, 0.05)', '0px 4px 14px rgba(0, 0, 0, 0.1)'),
            },
          ]}
        >
          <Animated.View
            style={[
              styles.disc,
              {
                transform: [{ translateY: between(0, -2) }],
                backgroundColor: between('#F4F5F7', '#FFE8D6'),
              },
            ]}
          >
            <Image source={icon} style={iconSize} />
          </Animated.View>
          <View style={styles.texts}>
            <FontText style={styles.title}>{title}</FontText>
            <FontText style={styles.description}>{description}</FontText>
          </View>
          <Animated.View
            style={[
              styles.ring,
              {
                borderColor: between('#D5D6D8', colours.accent),
                backgroundColor: between('#FFFFFF', colours.accent),
              },
            ]}
          >
            <Animated.Image
              source={require('@/assets/images/home_icon_set_device_check_white.png')}
              style={{
                width: 13,
                height: 10,
                opacity: chosen,
                transform: [{ scale: between(0.86, 1) }, { rotate: between('-4deg', '0deg') }],
              }}
            />
          </Animated.View>
        </Animated.View>
      )}
    </Pressable>
  )
}

/**
 * The card's border has its full width in both states and merely fades in from an alpha of 0; a
 * border added on selection would push the content inwards. Disc and ring are circles because
 * their radius is half their side, 20 of 40 and 11 of 22, so the two numbers have to change
 * together.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 18,
    paddingHorizontal: 16,
    borderRadius: 18,
    borderWidth: 1.5,
  },
  disc: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, marginHorizontal: 14, gap: 3 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: colours.text },
  description: { fontSize: 13, lineHeight: 19, color: colours.grey },
  ring: {
    width: 22,
    height: 22,
    borderRadius: 11,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
