import { LinearGradient } from 'expo-linear-gradient'
import { Platform, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { StoryElement } from './StoryElement'
import { MARGIN } from './texts'

interface Props {
  id: string
  label: string
  size: number
  /** Gradient from top to bottom. */
  colours: [string, string]
  /** Share of the screen's height that stays free below it on Android. */
  above: number
  onPress: () => void
}

/** The button at the end of a page. The step `button` animates it, if there is one; it can be pressed before. */
export function PillButton({ id, label, size, colours, above, onPress }: Props) {
  const { height } = useWindowDimensions()
  const bottom = Math.max(height * (Platform.OS === 'android' ? above : 0.05), useSafeAreaInsets().bottom + 8)
  return (
    <View pointerEvents="box-none" style={[styles.place, { bottom }]}>
      <Pressable
        {...testID(id)}
        accessibilityRole="button"
        accessibilityLabel={label}
        style={({ pressed }) => ({ opacity: pressed ? 0.8 : 1 })}
        onPress={onPress}
      >
        <StoryElement name="button">
          <LinearGradient colors={colours} style={styles.pill}>
            <FontText fontFamily="VRR" style={{ fontSize: size, color: 'white' }}>
              {label}
            </FontText>
          </LinearGradient>
        </StoryElement>
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  // Wider than the column of texts, which is too narrow for the button on a small phone.
  place: { position: 'absolute', left: -MARGIN, right: -MARGIN, alignItems: 'center' },
  pill: { borderRadius: 25, paddingHorizontal: 100, paddingVertical: 10 },
})
