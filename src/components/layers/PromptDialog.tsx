import { useEffect, useState } from 'react'
import type { ColorValue, KeyboardTypeOptions, StyleProp, TextStyle, ViewStyle } from 'react-native'
import { ThemedTextInput } from '@/components/forms/ThemedTextInput'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { DialogModal } from './DialogModal'

interface PromptDialogProps {
  title?: string
  placeholder?: string
  defaultValue?: string
  visible?: boolean
  maxLength?: number
  keyboardType?: KeyboardTypeOptions
  /** Pattern for the text: an input that doesn't match it is ignored, unless it is empty. */
  regular?: RegExp
  testId?: string
  selectionColor?: ColorValue
  inputStyle?: StyleProp<TextStyle>
  windowsStyle?: StyleProp<ViewStyle>
  onCancel?: () => void
  onConfirm?: (text: string) => void
}

/**
 * Asks for one line of text; the caller opens and closes it.
 * Downloaded panels use it: its properties keep their names and meanings.
 */
export function PromptDialog(props: PromptDialogProps) {
  const { defaultValue = '', visible = false, regular, testId } = props
  const [value, setValue] = useState(defaultValue)
  useEffect(() => {
    if (visible) setValue(defaultValue)
  }, [visible])

  // Not `test`, which goes on from the last match if the pattern has the flag "g".
  const change = (text: string) => {
    if (!regular || !text || text.search(regular) >= 0) setValue(text)
  }
  return (
    <DialogModal
      title={props.title}
      visible={visible}
      windowsStyle={props.windowsStyle}
      contentStyle={{ marginHorizontal: 0, marginBottom: 0 }}
      content={
        <ThemedTextInput
          value={value}
          onChangeText={change}
          placeholder={props.placeholder}
          keyboardType={props.keyboardType}
          maxLength={props.maxLength ?? 120}
          selectionColor={props.selectionColor}
          autoFocus
          style={[{ marginTop: 10, marginHorizontal: 10, marginBottom: 15 }, props.inputStyle]}
          {...(testId ? testID(testId) : undefined)}
        />
      }
      buttons={[
        { text: translate('CANCEL'), onClick: () => props.onCancel?.() },
        { text: translate('CONFIRM'), tone: 'main', onClick: () => props.onConfirm?.(value) },
      ]}
    />
  )
}
