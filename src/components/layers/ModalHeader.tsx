/*
 * Draws a title centred in a bar, with a close button at its left, and leaves the closing to the
 * caller. The bar's padding takes up the top safe area, so its background reaches the screen's
 * edge while the title stays below the inset.
 */
import { useContext } from 'react'
import { Text, View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { CloseButton } from '@/components/buttons/CloseButton'
import { DynamicColors, QStyleSheet, type Theme, withTheme } from '@/theme/kit'

/** The title bar of a modal that fills the screen. */
export const ModalHeader = withTheme(function ModalHeader(props: {
  /**
   * Supplied by withTheme; callers pass only the other properties.
   */
  theme: Theme
  title: string
  onClose?: () => void
}) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={[styles.bar, { paddingTop: useContext(SafeAreaInsetsContext)?.top ?? 0 }]}>
      <View style={styles.row}>
        <Text accessibilityRole="header" style={styles.title} numberOfLines={1}>
          {props.title}
        </Text>
        <CloseButton size={20} color={props.theme.tintColor} style={styles.close} onPress={props.onClose} />
      </View>
    </View>
  )
})

/**
 * Equal margins of 48 on both sides keep the title centred and clear of the cross, which ends 15 +
 * 20 = 35 from the edge.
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
  // Puts the cross 15 from the edge and 12 below the top.
  close: { position: 'absolute', left: 3, top: 0 },
})
