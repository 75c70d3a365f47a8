/*
 * Shows a sheet at the lower edge, either within the screen that renders it or in a modal over the
 * whole app. `BottomAlert` only picks the layer and hands its other properties on to `Sheet`,
 * which draws title, content and buttons alike in both. Neither keeps state: the buttons and the
 * cross just call the caller's callbacks, and the sheet stays until `visible` changes.
 */
import { type ReactNode, useContext } from 'react'
import { type ColorValue, StyleSheet, Text, View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { CloseButton } from '@/components/buttons/CloseButton'
import { QButton } from '@/components/buttons/QButton'
import { translate } from '@/config/i18n/translate'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { Backdrop } from './Backdrop'
import { QModal } from './QModal'
import { ScreenOverlay } from './ScreenOverlay'

interface BottomAlertProps {
  visible?: boolean
  /**
   * Without it the cross is missing too, as both are in the same row.
   */
  title?: ReactNode
  children?: ReactNode
  /**
   * Called by the cancel button and the cross, and with "QModal" also by the system's request to
   * close, such as Android's back button.
   */
  onCancel?: () => void
  onConfirm?: () => void
  showCancel?: boolean
  showConfirm?: boolean
  cancelText?: string
  confirmText?: string
  backgroundColor?: ColorValue
  /** This one and `lineColor` have no effect, but panels pass them. */
  textColor?: ColorValue
  lineColor?: ColorValue
  /** "DefaultModal" only covers the screen that renders it, "QModal" the whole app. */
  modalType?: 'DefaultModal' | 'QModal'
}

/**
 * A sheet at the lower edge with a title, any content and two buttons; the caller hides it.
 * Downloaded panels use it: its properties keep their names and meanings.
 */
export function BottomAlert({ modalType = 'DefaultModal', ...props }: BottomAlertProps) {
  const { visible = false, onCancel } = props
  if (modalType === 'DefaultModal') {
    return (
      <ScreenOverlay visible={visible} mask style={{ alignItems: 'flex-end' }}>
        <Sheet {...props} />
      </ScreenOverlay>
    )
  }
  return (
    <QModal visible={visible} transparent animationType="fade" onRequestClose={onCancel}>
      <Backdrop />
      <View style={styles.bottom}>
        <Sheet {...props} />
      </View>
    </QModal>
  )
}

/**
 * The default texts are looked up at each rendering, not once when the module loads.
 */
function Sheet({
  title,
  children,
  onCancel,
  onConfirm,
  showCancel = true,
  showConfirm = true,
  cancelText = translate('CANCEL'),
  confirmText = translate('CONFIRM'),
  backgroundColor,
}: BottomAlertProps) {
  const look = sheet.useDynamicStyle()
  // The cross gets its colour as a property and not through the dynamic styles, so it is resolved
  // for the current mode here.
  const crossColour = DynamicColors.subTitleTextColor.useDynamicValue()
  // Read from the context itself, which may be null: `useSafeAreaInsets` would throw without a
  // provider.
  const safe = useContext(SafeAreaInsetsContext)
  // With a bottom inset of 34 the padding is 50; without insets it is 16, and the sides get none.
  const inside = {
    paddingBottom: 16 + (safe?.bottom ?? 0),
    paddingLeft: safe?.left,
    paddingRight: safe?.right,
  }
  return (
    <View style={[look.sheet, inside, !!backgroundColor && { backgroundColor }]}>
      {!!title && (
        <View style={look.head}>
          <Text accessibilityRole="header" style={look.title}>
            {title}
          </Text>
          <CloseButton color={crossColour} style={styles.close} onPress={onCancel} />
        </View>
      )}
      {children}
      {(showCancel || showConfirm) && (
        <View style={look.buttons}>
          {showCancel && <QButton primary text={cancelText} style={look.button} onPress={onCancel} />}
          {showConfirm && <QButton text={confirmText} style={look.button} onPress={onConfirm} />}
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  bottom: { flex: 1, justifyContent: 'flex-end' },
  // 20 points more than the cross on every side.
  close: { width: 56, height: 56, margin: -6 },
})

/**
 * The head's right padding of 6 and the cross's margin of -6 cancel out: its box of 56 points
 * reaches the edge but takes up only 44 in the row.
 */
const sheet = QStyleSheet.create({
  sheet: {
    width: '100%',
    paddingTop: 16,
    borderTopLeftRadius: 25,
    borderTopRightRadius: 25,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  head: { flexDirection: 'row', alignItems: 'center', paddingLeft: 20, paddingRight: 6 },
  title: { flex: 1, minWidth: 0, fontSize: 16, fontWeight: 'bold', color: DynamicColors.titleTextColor },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 12, paddingHorizontal: 20, marginTop: 16 },
  button: { flex: 1, marginHorizontal: 0 },
})
