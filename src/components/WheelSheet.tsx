import { type ReactNode, useEffect, useRef, useState } from 'react'
import { type StyleProp, type TextStyle, TouchableOpacity, View, type ViewStyle } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/phone'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { BottomSheet } from './BottomSheet'
import { actionColour } from './Card'
import { settleWheels } from './Wheel'
import { WheelPicker } from './WheelPicker'

export type WheelValue = string | number
/** One value a wheel, in their order. */
export type Selection = any[]

export interface WheelSheetProps {
  visible?: boolean
  /** What the wheels show each time the sheet opens; a wheel without a value stands on its first row. */
  value?: Selection | null
  /** The values of every wheel, which may depend on what the others show. */
  columns: (selection: Selection) => readonly (readonly WheelValue[])[]
  /** Puts right what the wheels can't show together, at the opening or after one of them was turned. */
  correct?: (selection: Selection, turned?: number) => Selection
  /** What a wheel shows for a value; the value itself, unless told otherwise. */
  textOf?: (value: WheelValue, column: number) => WheelValue
  /** The text beside a wheel. */
  unit?: (column: number, selection: Selection) => string | undefined
  /** The sign between the wheels. */
  between?: string
  title?: string
  titleStyle?: StyleProp<TextStyle>
  /** The row with the title and the two buttons. */
  hasBar?: boolean
  /** What the buttons say instead of "cancel" and "save". */
  buttons?: [cancel?: string, save?: string]
  height: number
  backdrop?: ReactNode
  style?: StyleProp<ViewStyle>
  onChange?: (selection: Selection) => void
  onConfirm?: (selection: Selection) => void
  onClose?: () => void
  /** After the sheet has left the screen. */
  onGone?: () => void
}

const BAR = 50
/** For texts beside the wheels. */
export const quietText = new QDynamicValue('#606060', '#A7A8A9')

/** What every sheet of wheels has in common. */
export function WheelSheet(props: WheelSheetProps) {
  const { visible = false, columns, correct = (selection) => selection, textOf = (value) => value } = props
  const { onChange, onConfirm, onClose } = props
  const styles = sheet.useDynamicStyle()
  const start = () => {
    const given = [...(props.value ?? [])]
    return columns(given).map((values, column) => given[column] ?? values[0])
  }
  const [selection, setSelection] = useState(start)
  // Wheels may turn at the same time: each change builds on the latest selection.
  const latest = useRef(selection)
  const select = (next: Selection) => {
    latest.current = next
    setSelection(next)
  }
  const change = (column: number, value: WheelValue) => {
    const next = [...latest.current]
    next[column] = value
    select(correct(next, column))
    onChange?.(latest.current)
  }
  useEffect(() => {
    if (!visible) return
    const given = start()
    const possible = correct(given)
    select(possible)
    if (possible.some((value, column) => value !== given[column])) onChange?.(possible)
  }, [visible])

  const [cancelText = translate('CANCEL'), saveText = translate('SAVE')] = props.buttons ?? []
  const button = (key: string, text: string, style: TextStyle, onPress: () => void) => (
    <TouchableOpacity accessibilityRole="button" {...testID(key)} style={styles.button} onPress={onPress}>
      <FontText style={[styles.buttonText, style]}>{text}</FontText>
    </TouchableOpacity>
  )
  const save = () => {
    settleWheels()
    onConfirm?.(latest.current)
  }
  return (
    <BottomSheet
      visible={visible}
      onClose={() => onClose?.()}
      onDismiss={props.onGone}
      backdrop={props.backdrop}
      style={props.style}
    >
      <View style={{ height: props.height }}>
        {props.hasBar && (
          <View style={styles.bar}>
            {button('CANCEL', cancelText, styles.cancel, () => onClose?.())}
            <FontText numberOfLines={1} style={[styles.title, props.titleStyle]}>
              {props.title}
            </FontText>
            {button('SAVE', saveText, styles.save, save)}
          </View>
        )}
        <View style={styles.wheels}>
          {columns(selection).map((values, column) => {
            const unit = props.unit?.(column, selection)
            return (
              <View key={column} style={styles.column}>
                <WheelPicker
                  testID={`WHEEL_${column}`}
                  selectedValue={selection[column]}
                  onValueChange={(value) => change(column, value)}
                  style={{ height: props.height - (props.hasBar ? BAR : 0) }}
                >
                  {values.map((value) => (
                    <WheelPicker.Item key={value} label={textOf(value, column)} value={value} />
                  ))}
                </WheelPicker>
                {!!props.between && column > 0 && (
                  <View pointerEvents="none" style={styles.between}>
                    <FontText style={styles.unitText}>{props.between}</FontText>
                  </View>
                )}
                {!!unit && (
                  <View pointerEvents="none" style={styles.unit}>
                    <FontText style={styles.unitText}>{unit}</FontText>
                  </View>
                )}
              </View>
            )
          })}
        </View>
      </View>
    </BottomSheet>
  )
}

const sheet = QStyleSheet.create({
  bar: { height: BAR, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 10 },
  button: { minWidth: 64, minHeight: 44, paddingHorizontal: 16, justifyContent: 'center' },
  buttonText: { fontSize: 16, lineHeight: 24 },
  cancel: { color: DynamicColors.subTitleTextColor },
  save: { color: actionColour, textAlign: 'right' },
  title: {
    flex: 1,
    fontSize: 16,
    lineHeight: 24,
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
  wheels: { flex: 1, flexDirection: 'row', paddingHorizontal: 10 },
  column: { flex: 1 },
  // Beside the middle row.
  unit: { position: 'absolute', top: 0, bottom: 0, left: '50%', marginLeft: 30, justifyContent: 'center' },
  between: { position: 'absolute', top: 0, bottom: 0, left: -10, width: 20, justifyContent: 'center' },
  unitText: { fontSize: 20, lineHeight: 40, color: quietText, textAlign: 'center' },
})
