import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { DarkStatusBar } from '@/theme/DarkStatusBar'

interface ScreenOverlayProps {
  visible?: boolean
  /** Dims the covered screen. */
  mask?: boolean
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/**
 * Covers the screen that renders it, but not the header.
 * Downloaded panels use it: its properties keep their names and meanings.
 */
export const ScreenOverlay = ({ visible, mask, style, children }: ScreenOverlayProps) =>
  visible && (
    <View style={[styles.overlay, mask && styles.mask, style]}>
      <DarkStatusBar barStyle="dark-content" />
      {children}
    </View>
  )

const styles = StyleSheet.create({
  overlay: {
    ...StyleSheet.absoluteFill,
    zIndex: 20,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
  },
  mask: { backgroundColor: 'rgba(0, 0, 0, 0.6)' },
})
