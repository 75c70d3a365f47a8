import { useContext, useEffect, useState } from 'react'
import { Animated, Platform, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useNativeDriver } from '@/platform/nativeDriver'
import { tavemiTheme } from '@/theme/palettes'
import { RowName } from './rowName'

const SPRING = {
  damping: 26,
  stiffness: 140,
  mass: 1,
  restDisplacementThreshold: 0.001,
  restSpeedThreshold: 0.001,
  useNativeDriver,
}

interface SpringSwitchProps {
  value: boolean
  onValueChange: (value: boolean) => void
  disabled?: boolean
  activeColor?: string
  inactiveColor?: string
  accessibilityLabel?: string
  testID?: string
  style?: StyleProp<ViewStyle>
}

/** A switch whose thumb moves with a spring. It only changes when the caller changes `value`. */
export function SpringSwitch({
  value,
  onValueChange,
  disabled = false,
  activeColor = tavemiTheme.TINT_COLOR,
  inactiveColor = '#E5E5E5',
  style,
  ...props
}: SpringSwitchProps) {
  const name = useContext(RowName)
  const [progress] = useState(() => new Animated.Value(value ? 1 : 0))
  useEffect(() => {
    const animation = Animated.spring(progress, { ...SPRING, toValue: value ? 1 : 0 })
    animation.start()
    return () => animation.stop()
  }, [progress, value])

  const interpolate = (inputRange: number[], outputRange: number[]) =>
    progress.interpolate({ inputRange, outputRange, extrapolate: 'clamp' })
  const fill = (backgroundColor: string, shares: number[]) => (
    <Animated.View
      style={[styles.fill, { backgroundColor, opacity: interpolate([0, 0.15, 0.85, 1], shares) }]}
    />
  )
  return (
    <Pressable
      accessibilityRole="switch"
      aria-checked={value}
      aria-disabled={disabled}
      accessibilityLabel={name}
      {...props}
      disabled={disabled}
      hitSlop={{ top: 8, bottom: 8, left: 6, right: 6 }}
      onPress={() => onValueChange(!value)}
      style={[styles.body, disabled && styles.disabled, style]}
    >
      <View style={styles.track}>
        {fill(inactiveColor, [1, 0.65, 0.05, 0])}
        {fill(activeColor, [0, 0.35, 0.95, 1])}
      </View>
      <Animated.View
        style={[
          styles.thumb,
          // Android draws the shadow of a pale thumb darker than the thumb.
          disabled && Platform.OS === 'android' && { boxShadow: undefined },
          { transform: [{ translateX: interpolate([0, 1], [0, 20]) }] },
        ]}
      />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  body: { width: 48, height: 28 },
  disabled: { opacity: 0.35 },
  track: { ...StyleSheet.absoluteFill, borderRadius: 14, overflow: 'hidden' },
  fill: StyleSheet.absoluteFill,
  thumb: {
    position: 'absolute',
    top: 2,
    left: 2,
    width: 24,
    height: 24,
    borderRadius: 12,
    backgroundColor: '#fff',
    boxShadow: '0 1px 3px rgba(0, 0, 0, 0.2)',
  },
})
