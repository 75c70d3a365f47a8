import { BlurView } from 'expo-blur'
import { Platform, StyleSheet, View } from 'react-native'

/** Fills a layer, and the place behind the phone's keyboard, which the layer's content leaves free. */
export const wholeLayer = { ...StyleSheet.absoluteFill, bottom: Platform.OS === 'web' ? 0 : -500 } as const

/** Blurs what lies behind a see-through box; it stands first in the box. */
export const Blur = ({ intensity }: { intensity: number }) =>
  Platform.OS === 'android' ? null : (
    <BlurView tint="dark" intensity={intensity} style={StyleSheet.absoluteFill} />
  )

/** Dims and softens the screen behind a window. */
export const Backdrop = () => (
  <View style={wholeLayer}>
    <Blur intensity={8} />
    <View style={{ flex: 1, backgroundColor: '#0000004d' }} />
  </View>
)
