import { type ReactNode, useEffect } from 'react'
import { type StyleProp, type TextStyle, TouchableOpacity, View, type ViewStyle } from 'react-native'
import { BottomSheet } from '@/components/layers/BottomSheet'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { type Selection, useWheels, WheelColumns, type WheelValue } from './WheelColumns'

export interface WheelSheetProps {
  visible?: boolean
  /** What the wheels show each time the sheet opens; a wheel without a value stands on its first row. */
  value?: Selection | null
  /** The values of every wheel, which may depend on what the others show. */
  columns: (selection: Selection) => readonly (readonly WheelValue[])[]
  /** Corrects values that don't go together: when the sheet opens, or after the wheel number `turned` has moved. */
  correct?: (selection: Selection, turned?: number) => Selection
  /** What a wheel shows for a value, by default the value itself. */
  textOf?: (value: WheelValue, column: number) => WheelValue
  /** The text beside a wheel. */
  unit?: (column: number, selection: Selection) => string | undefined
  /** The character between the wheels, such as ":". */
  between?: string
  /** Name of each wheel for screen readers. */
  names?: readonly string[]
  title?: string
  titleStyle?: StyleProp<TextStyle>
  /** The row with the title and the two buttons. */
  hasBar?: boolean
  /** Texts of the buttons, by default "cancel" and "save". */
  buttons?: [cancel?: string, save?: string]
  height: number
  backdrop?: ReactNode
  style?: StyleProp<ViewStyle>
  onChange?: (selection: Selection) => void
  onConfirm?: (selection: Selection) => void
  onClose?: () => void
  /** Called after the sheet has left the screen. */
  onGone?: () => void
}

const BAR = 50

/** The values that the wheels show: a wheel without the selected value shows its first row. */
export const visibleSelection = (columns: WheelSheetProps['columns'], selection: Selection) =>
  columns(selection).map((values, column) =>
    values.includes(selection[column]) ? selection[column] : values[0],
  )

/** The common base of all sheets with wheels. */
export function WheelSheet(props: WheelSheetProps) {
  const { visible = false, columns, correct = (selection) => selection, unit } = props
  const { onChange, onConfirm, onClose } = props
  const styles = sheet.useDynamicStyle()
  const start = () => {
    const given = [...(props.value ?? [])]
    return columns(given).map((values, column) => given[column] ?? values[0])
  }
  const { selection, select, withValue, finalSelection } = useWheels(start)
  const change = (column: number, value: WheelValue) => {
    const next = visibleSelection(columns, correct(withValue(column, value), column))
    select(next)
    onChange?.(next)
  }
  useEffect(() => {
    if (!visible) return
    const given = start()
    const possible = correct(given)
    select(visibleSelection(columns, possible))
    if (possible.some((value, column) => value !== given[column])) onChange?.(possible)
  }, [visible])

  const [cancelText = translate('CANCEL'), saveText = translate('SAVE')] = props.buttons ?? []
  const button = (key: string, text: string, style: TextStyle, onPress: () => void) => (
    <TouchableOpacity accessibilityRole="button" {...testID(key)} style={styles.button} onPress={onPress}>
      <FontText style={[styles.buttonText, style]}>{text}</FontText>
    </TouchableOpacity>
  )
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
            {button('SAVE', saveText, styles.save, () => onConfirm?.(finalSelection()))}
          </View>
        )}
        <WheelColumns
          selection={selection}
          columns={columns(selection)}
          names={props.names}
          title={props.title}
          height={props.height - (props.hasBar ? BAR : 0)}
          onChange={change}
          textOf={props.textOf}
          unit={unit && ((column) => unit(column, selection))}
          between={props.between}
        />
      </View>
    </BottomSheet>
  )
}

const sheet = QStyleSheet.create({
  bar: { height: BAR, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 10 },
  button: { minWidth: 64, minHeight: 44, paddingHorizontal: 16, justifyContent: 'center' },
  buttonText: { fontSize: 16, lineHeight: 24 },
  cancel: { color: tavemiTheme.DARK_GARY_COLOR },
  save: { color: DynamicColors.tintColor, textAlign: 'right' },
  title: {
    flex: 1,
    fontSize: 16,
    lineHeight: 24,
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
})
