/*
 * Holds the text of one phone number and hands it to its caller as typed. It neither checks nor
 * saves the number, and it doesn't close itself: it is visible for as long as the caller renders
 * it. AlarmPush can therefore leave it open after a refused number and take it away on cancelling
 * or after a successful save.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { ThemedTextInput } from '@/components/forms/ThemedTextInput'
import { DialogModal } from '@/components/layers/DialogModal'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface Props {
  onCancel: () => void
  /**
   * Gets the raw text, which may be empty or contain its own country prefix; the check happens in
   * the `save` of usePhones.
   */
  onSave: (mobile: string) => void
}

/** Asks for a phone number, which alarms by text message or call need. */
export function FirstPhoneDialog({ onCancel, onSave }: Props) {
  const styles = sheet.useDynamicStyle()
  // Lives only as long as the dialog is rendered, so each opening starts with an empty input.
  const [mobile, setMobile] = useState('')
  return (
    <DialogModal
      visible
      title={translate('IMP_TIP')}
      content={
        <View>
          <FontText style={styles.text}>
            {translate('INPUT_AT_LEAST')}
            <FontText style={styles.strong}>{translate('ONE_PHONE')}</FontText>
            {translate('NOTI_PHONE_CAN_USE')}
          </FontText>
          <FontText style={styles.label}>{`${translate('URGENCY_PHONE')}1`}</FontText>
          <ThemedTextInput
            {...testID('FIRST_PHONE')}
            autoFocus
            keyboardType="phone-pad"
            placeholder={translate('PLE_INPUT_PHONE')}
            value={mobile}
            onChangeText={setMobile}
          />
        </View>
      }
      buttons={[
        { text: translate('CANCEL'), onClick: onCancel },
        { text: translate('SAVE'), tone: 'main', onClick: () => onSave(mobile) },
      ]}
    />
  )
}

const sheet = QStyleSheet.create({
  text: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: DynamicColors.subTitleTextColor },
  strong: { color: DynamicColors.deleteButton },
  label: {
    marginTop: 16,
    marginBottom: 6,
    fontSize: 14,
    lineHeight: 20,
    color: DynamicColors.titleTextColor,
  },
})
