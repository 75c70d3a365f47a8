import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { DialogModal } from '@/components/layers/DialogModal'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'

interface Props {
  visible: boolean
  canCount?: number
  submitting: boolean
  onConfirm: (count: number) => void
  onClose: () => void
}

/** Dialog for the number of cans that were used. The server may calculate fractions, but people type whole cans. */
export function EditCanCountDialog({ visible, canCount, submitting, onConfirm, onClose }: Props) {
  const styles = sheet.useDynamicStyle()
  // Undefined until something is typed, so that a late count doesn't replace it.
  const [typed, setTyped] = useState<string>()
  useEffect(() => {
    if (visible) setTyped(undefined)
  }, [visible])
  const text = typed ?? canCount?.toString() ?? ''
  const confirm = () => {
    if (!text) return
    const count = Number(text)
    if (Number.isInteger(count)) onConfirm(count)
    // A fraction is the server's own count, which nobody has changed.
    else onClose()
  }
  return (
    <DialogModal
      visible={visible}
      title={translate('编辑消耗罐数')}
      content={
        <View style={styles.field}>
          <PlainTextInput
            {...testID('CAN_COUNT')}
            accessibilityLabel={translate('编辑消耗罐数')}
            placeholder={translate('请输入罐数')}
            inputMode="numeric"
            returnKeyType="done"
            maxLength={4}
            autoFocus
            selectTextOnFocus
            value={text}
            // Only digits stay, since cans are counted whole.
            onChangeText={(given) => setTyped(/^\d*/.exec(given)![0])}
            style={styles.input}
          />
          <FontText style={styles.unit}>{translate('罐')}</FontText>
        </View>
      }
      buttons={[
        { text: translate('CANCEL'), onClick: onClose },
        {
          text: translate('CONFIRM'),
          color: TINT_COLOR,
          loading: submitting,
          onClick: confirm,
        },
      ]}
      onPressOutside={onClose}
    />
  )
}

const sheet = QStyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 14,
    backgroundColor: new QDynamicValue('#F6F6F7', '#2E2E30'),
  },
  input: { flex: 1, minWidth: 0, minHeight: 52, fontSize: 20, color: DynamicColors.titleTextColor },
  unit: { fontSize: 15, lineHeight: 22, color: DynamicColors.subTitleTextColor },
})
