/*
 * Shows the formatted hours in a row and keeps one flag for whether the dialog is open. The caller
 * owns the hours; a confirmed choice goes up through `onChange` and comes back as new props.
 */
import { useState } from 'react'
import { Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { type Hours, HoursDialog } from './HoursDialog'

interface Props extends Hours {
  /** The formatted hours. */
  value: string
  onChange: (hours: Hours) => void
}

/** Shows the quiet hours; a tap opens the dialog to change them. */
export function QuietHoursRow({ value, onChange, ...hours }: Props) {
  // The dialog is mounted only while this is true, so each opening starts with fresh dialog state
  // and the current hours.
  const [isChoosing, setChoosing] = useState(false)
  const close = () => setChoosing(false)
  return (
    <>
      <Row
        {...testID('DO_NOT_DIATURB_PERIOD')}
        label={translate('DO_NOT_DIATURB_PERIOD')}
        value={value}
        onPress={() => setChoosing(true)}
      />
      {isChoosing && (
        <HoursDialog
          {...hours}
          onCancel={close}
          onConfirm={(chosen) => {
            // Closing comes first, so the dialog doesn't wait for the outcome of the change.
            close()
            onChange(chosen)
          }}
        />
      )}
    </>
  )
}
