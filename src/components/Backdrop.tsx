import { BlurView } from 'expo-blur'
import { Platform, StyleSheet, View } from 'react-native'

/** Dims and softens the screen behind a window. */
export const Backdrop = () => (
  <>
    {Platform.OS !== 'android' && <BlurView tint="dark" intensity={8} style={StyleSheet.absoluteFill} />}
    <View style={[StyleSheet.absoluteFill, { backgroundColor: '#0000004d' }]} />
  </>
)
