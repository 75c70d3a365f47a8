/*
 * Draws a one-line centred title with a close button over its left end, below the phone's top
 * inset. The button only calls `onClose`; hiding the window is up to whoever passes it in.
 */
import { useContext } from 'react'
import { Image, Text, TouchableOpacity, View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { DynamicColors, QStyleSheet, type Theme, withTheme } from '@/theme/kit'

/** The title bar of a window that fills the screen. */
export const ModalHeader = withTheme(function ModalHeader(props: {
  theme: Theme
  title?: string
  /**
   * May be left out; the button is still drawn, and a tap then does nothing.
   */
  onClose?: () => void
}) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={[styles.bar, { paddingTop: useContext(SafeAreaInsetsContext)?.top ?? 0 }]}>
      <View style={styles.row}>
        <Text style={styles.title} numberOfLines={1}>
          {props.title}
        </Text>
        <TouchableOpacity
          accessibilityRole="button"
          accessibilityLabel="close"
          style={styles.close}
          onPress={() => props.onClose?.()}
        >
          <Image
            source={require('@/assets/images/add.png')}
            style={[styles.cross, { tintColor: props.theme.tintColor }]}
          />
        </TouchableOpacity>
      </View>
    </View>
  )
})

/**
 * The button is placed absolutely and takes no room in the row, covering 3 to 47 from the left.
 * The title's margin of 48 on both sides keeps long texts clear of it and the title centred.
 */
const sheet = QStyleSheet.create({
  bar: { backgroundColor: DynamicColors.navBarColor },
  row: {
    alignItems: 'center',
    backgroundColor: DynamicColors.navBarColor,
    borderBottomWidth: 1,
    borderBottomColor: DynamicColors.borderBottomColor,
  },
  title: {
    height: 50,
    lineHeight: 50,
    fontSize: 18,
    marginHorizontal: 48,
    textAlign: 'center',
    color: DynamicColors.normalTextColor,
  },
  // Puts the cross 15 from the edge and 12 below the top, with room around it for a finger.
  close: {
    position: 'absolute',
    left: 3,
    top: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  cross: { width: 20, height: 20, transform: [{ rotate: '45deg' }] },
})
