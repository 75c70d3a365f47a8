import type { ReactNode } from 'react'
import { type ColorValue, Text, TouchableOpacity, View } from 'react-native'
import { CloseButton } from '@/components/buttons/CloseButton'
import { BottomSheet } from '@/components/layers/BottomSheet'
import type { QModalProps } from '@/components/layers/QModal'
import { QStyleSheet } from '@/theme/kit'
import { kitColours } from './look'

/** All properties are also passed on to the BottomSheet and its QModal. */
interface ModalProps extends Omit<QModalProps, 'visible' | 'onRequestClose'> {
  /** The sheet never closes by itself: the panel sets this in the callbacks below. */
  isVisible?: boolean
  /** Called at a tap beside the sheet. */
  onBackdropPress?: () => void
  /** Called by the phone's back button. */
  onBackButtonPress?: () => void
  title?: ReactNode
  confirmText?: ReactNode
  onPressConfirm?: () => void
  onPressCancel?: () => void
  btnColor?: ColorValue
  btnTextColor?: ColorValue
}

/** A bottom sheet with a title, its content and one button. */
export function Modal(props: ModalProps) {
  const { btnColor = '#FFBE1C', btnTextColor = '#000' } = props
  const styles = sheet.useDynamicStyle()
  return (
    <BottomSheet
      {...props}
      visible={Boolean(props.isVisible)}
      onClose={() => props.onBackdropPress?.()}
      onRequestClose={props.onBackButtonPress}
      style={styles.sheet}
    >
      <View style={styles.bar}>
        <Text numberOfLines={1} style={styles.title}>
          {props.title}
        </Text>
        <CloseButton size={20} style={styles.close} onPress={props.onPressCancel} />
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

const sheet = QStyleSheet.create({
  sheet: { borderTopLeftRadius: 6, borderTopRightRadius: 6 },
  bar: { height: 60, paddingLeft: 22, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, minWidth: 0, fontSize: 20, fontWeight: 'bold', color: kitColours.text },
  close: { alignItems: 'flex-end', marginRight: 10 },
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
