import { BlurView } from 'expo-blur'
import { Platform, StyleSheet, View } from 'react-native'

/** Blurs what lies behind a see-through box; it stands first in the box. */
export const Blur = ({ intensity }: { intensity: number }) =>
  Platform.OS === 'android' ? null : (
    <BlurView tint="dark" intensity={intensity} style={StyleSheet.absoluteFill} />
  )

/** Dims and softens the screen behind a window. */
export const Backdrop = () => (
  <>
    <Blur intensity={8} />
    <View style={[StyleSheet.absoluteFill, { backgroundColor: '#0000004d' }]} />
  </>
)
