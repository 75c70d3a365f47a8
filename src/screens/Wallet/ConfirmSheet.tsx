/*
 * Puts a bar with cancel, title and confirm above the caller's content in a `BottomSheet`. It
 * keeps no state: visibility and both answers belong to the caller.
 */
import type { ReactNode } from 'react'
import { type TextStyle, TouchableOpacity, View } from 'react-native'
import { BottomSheet } from '@/components/layers/BottomSheet'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface Props {
  visible: boolean
  title: string
  /**
   * Also called when the sheet itself asks to be closed, so that counts as cancelling.
   */
  onCancel: () => void
  /**
   * Pressing the button doesn't hide the sheet; the caller has to change `visible`.
   */
  onConfirm: () => void
  children: ReactNode
}

/** Bottom sheet with buttons to confirm or to cancel. */
export function ConfirmSheet({ visible, title, onCancel, onConfirm, children }: Props) {
  const styles = sheet.useDynamicStyle()
  // A plain function that returns elements. As a component defined here it would be a new type on
  // every render, and React would mount the buttons anew. The key serves as both text and test id.
  const button = (key: TextKey, style: TextStyle, onPress: () => void) => (
    <TouchableOpacity accessibilityRole="button" {...testID(key)} style={styles.button} onPress={onPress}>
      <FontText style={[styles.text, style]}>{translate(key)}</FontText>
    </TouchableOpacity>
  )
  return (
    <BottomSheet visible={visible} onClose={onCancel}>
      <View style={styles.bar}>
        {button('CANCEL', styles.cancel, onCancel)}
        <FontText accessibilityRole="header" numberOfLines={1} style={[styles.text, styles.title]}>
          {title}
        </FontText>
        {button('COMPLETED', styles.confirm, onConfirm)}
      </View>
      {children}
    </BottomSheet>
  )
}

/**
 * The title takes the space between the buttons and may shrink to nothing, so a long one is cut to
 * one line instead of pushing the buttons out.
 */
const sheet = QStyleSheet.create({
  bar: { height: 50, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 10 },
  button: { minWidth: 64, minHeight: 44, paddingHorizontal: 12, justifyContent: 'center' },
  text: { fontSize: 16, lineHeight: 24 },
  cancel: { color: DynamicColors.subTitleTextColor },
  title: { flex: 1, minWidth: 0, textAlign: 'center', color: DynamicColors.titleTextColor },
  confirm: { textAlign: 'right', color: DynamicColors.tintColor },
})
