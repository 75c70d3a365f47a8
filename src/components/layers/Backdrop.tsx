import { BlurView } from 'expo-blur'
import type { ReactNode } from 'react'
import { Platform, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { translate } from '@/config/i18n/translate'

/** Fills a layer, also the part behind the phone's keyboard, which the layer's content leaves free. */
export const wholeLayer = { ...StyleSheet.absoluteFill, bottom: Platform.OS === 'web' ? 0 : -500 } as const

interface CloseAreaProps {
  onPress: () => void
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** The area around a dialog or sheet: a tap there closes it. */
export const CloseArea = ({ onPress, style, children }: CloseAreaProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={translate('CLOSE')}
    style={[wholeLayer, style]}
    onPress={onPress}
  >
    {children}
  </Pressable>
)

/** Blurs what lies behind a translucent box; it has to be the box's first child. */
export const Blur = ({ intensity }: { intensity: number }) =>
  Platform.OS === 'android' ? null : (
    <BlurView tint="dark" intensity={intensity} style={StyleSheet.absoluteFill} />
  )

/** Dims and blurs the screen behind a dialog or sheet. */
export const Backdrop = () => (
  <View style={wholeLayer}>
    <Blur intensity={8} />
    <View style={{ flex: 1, backgroundColor: '#0000004d' }} />
  </View>
)
