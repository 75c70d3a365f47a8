/*
 * Shows one phone number in an input, with a single button that either deletes the stored number
 * or saves the typed one. While `typed` is undefined the row follows its `phone` prop; once
 * somebody types, the text takes over the input and the button. A successful save clears it again,
 * and a failed one keeps it for another try. The text belongs to this component instance, so the
 * caller's key decides which contact it stays with.
 */
import { useState } from 'react'
import { Platform } from 'react-native'
import { TextButton } from '@/components/buttons/TextButton'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { Drawing } from '@/components/pictures/SvgIcon'
import { Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { EmergencyContact } from '@/services/rest/contacts'
import { useStore } from '@/stores/context'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { formatPhone } from './people'

interface Props {
  /**
   * Used for the label and the test ids only; requests identify a number by its contact's id.
   */
  slot: number
  phone?: EmergencyContact
  /**
   * Without an id a new number is added. False means that nothing was saved.
   */
  onSave: (mobile: string, id?: number) => Promise<boolean>
  onDelete: (id: number) => void
}

/** A row for one of the phone numbers that get alarms, or for a new one. */
export function PhoneSlot({ slot, phone, onSave, onDelete }: Props) {
  const styles = sheet.useDynamicStyle()
  const [typed, setTyped] = useState<string>()
  const stored = phone && formatPhone(phone, useStore().language.phoneCode)
  const name = translate('URGENCY_PHONE') + slot
  // The comparison with undefined is deliberate: a field cleared to '' already counts as edited,
  // so the button says "save" until the blur handler brings the stored number back. Without a
  // stored number it always saves.
  const canDelete = phone && typed === undefined
  const press = async () => {
    if (canDelete) onDelete(phone.id)
    else if (await onSave(typed ?? '', phone?.id)) setTyped(undefined)
  }
  return (
    <Row
      icon={
        <Drawing
          name="AppPofilePhone"
          width={20}
          height={20}
          fill={DynamicColors.tintColor.useDynamicValue()}
        />
      }
      label={name}
      below={
        <PlainTextInput
          {...testID(`ALARM_PHONE_${slot}`)}
          accessibilityLabel={name}
          placeholder={translate('PLEASE_URGENCY_PHONE')}
          placeholderTextColor={DynamicColors.subTitleTextColor.useDynamicValue()}
          inputMode="tel"
          // The placeholder is longer than a line.
          multiline
          numberOfLines={1}
          value={typed ?? stored ?? ''}
          onChangeText={setTyped}
          // A number that was cleared, but not replaced, appears again.
          onBlur={() => !typed && setTyped(undefined)}
          style={styles.input}
        />
      }
    >
      <TextButton
        {...testID(`ALARM_PHONE_ACTION_${slot}`)}
        style={styles.action}
        textStyle={[styles.text, canDelete && styles.delete]}
        onPress={press}
      >
        {translate(canDelete ? 'DELETE' : 'SAVE')}
      </TextButton>
    </Row>
  )
}

/**
 * On the web, `fieldSizing` lets the multiline input grow with its text. The cast gets this CSS
 * property past the style types; on other platforms the spread adds nothing.
 */
const sheet = QStyleSheet.create({
  input: {
    minHeight: 44,
    paddingTop: 11,
    paddingBottom: 11,
    fontSize: 16,
    lineHeight: 22,
    color: DynamicColors.titleTextColor,
    ...(Platform.OS === 'web' && ({ fieldSizing: 'content' } as object)),
  },
  action: { minWidth: 56, minHeight: 44, alignItems: 'flex-end', justifyContent: 'center' },
  text: { fontSize: 15, lineHeight: 22, color: DynamicColors.tintColor },
  delete: { color: DynamicColors.deleteButton },
})
