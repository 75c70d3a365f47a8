/*
 * Puts a title bar, the caller's content and a confirm button on a `BottomSheet`. It keeps no
 * state: `isVisible` is passed on as it comes, and a press only calls the matching handler, so the
 * caller has to change `isVisible` to close the sheet, after a confirmation too.
 */
import type { ReactNode } from 'react'
import { type ColorValue, Image, Text, TouchableOpacity, View } from 'react-native'
import { BottomSheet } from '@/components/BottomSheet'
import { QStyleSheet } from '@/theme/kit'
import { kitColours } from './look'

export interface ModalProps {
  /** Only the panel shows and hides the sheet. */
  isVisible?: boolean
  /** A tap beside the sheet, or the phone's way back. */
  onBackdropPress?: () => void
  /**
   * Used only when `onBackdropPress` is missing; with both given, this one is not called.
   */
  onBackButtonPress?: () => void
  title?: ReactNode
  confirmText?: ReactNode
  onPressConfirm?: () => void
  /**
   * Called by the cross alone. Leaving through the sheet itself goes to `onBackdropPress`, so
   * cleaning up on cancel belongs in both.
   */
  onPressCancel?: () => void
  btnColor?: ColorValue
  btnTextColor?: ColorValue
  children?: ReactNode
}

/** A sheet from below with a title, its content and one button. */
export function Modal(props: ModalProps) {
  // A caller that sets only `btnColor` keeps black text on it.
  const { btnColor = '#FFBE1C', btnTextColor = '#000' } = props
  const styles = sheet.useDynamicStyle()
  // Picks one handler first and then calls it; with neither given, nothing happens.
  const leave = () => (props.onBackdropPress ?? props.onBackButtonPress)?.()
  return (
    <BottomSheet visible={Boolean(props.isVisible)} onClose={leave} style={styles.sheet}>
      <View style={styles.bar}>
        <Text numberOfLines={1} style={styles.title}>
          {props.title}
        </Text>
        <TouchableOpacity
          accessibilityRole="button"
          accessibilityLabel="close"
          style={styles.close}
          onPress={() => props.onPressCancel?.()}
        >
          <Image source={require('@/assets/images/add.png')} style={styles.cross} />
        </TouchableOpacity>
      </View>
      <View style={styles.body}>
        {props.children}
        <TouchableOpacity
          accessibilityRole="button"
          activeOpacity={0.7}
          style={[styles.button, { backgroundColor: btnColor }]}
          onPress={() => props.onPressConfirm?.()}
        >
          <Text style={[styles.confirm, { color: btnTextColor }]}>{props.confirmText}</Text>
        </TouchableOpacity>
      </View>
    </BottomSheet>
  )
}

/**
 * The title may shrink to nothing, so a long one is cut off and leaves the closing area its 54: 44
 * wide plus a margin of 10.
 */
const sheet = QStyleSheet.create({
  sheet: { borderTopLeftRadius: 6, borderTopRightRadius: 6 },
  bar: { height: 60, paddingLeft: 22, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, minWidth: 0, fontSize: 20, fontWeight: 'bold', color: kitColours.text },
  // The cross ends 10 from the edge, with room around it for a finger.
  close: { width: 44, height: 44, alignItems: 'flex-end', justifyContent: 'center', marginRight: 10 },
  cross: { width: 20, height: 20, transform: [{ rotate: '45deg' }], tintColor: kitColours.text },
  body: { padding: 22, alignItems: 'center' },
  button: {
    alignSelf: 'stretch',
    height: 50,
    borderRadius: 6,
    alignItems: 'center',
    justifyContent: 'center',
  },
  confirm: { fontSize: 18, fontWeight: 'bold' },
})
