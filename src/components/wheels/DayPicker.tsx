import { currentLocale, translate } from '@/config/i18n/translate'
import { DatePickerModal } from './DatePickerModal'

interface Props {
  visible: boolean
  title: string
  /** What the sheet opens on; today, unless told otherwise. */
  day?: Date
  earliest?: Date
  /** Today, unless told otherwise. */
  latest?: Date
  onPick: (day: Date) => void
  onClose: () => void
}

/** A form's sheet for a day; it closes once the day is chosen. */
export const DayPicker = (props: Props) => (
  <DatePickerModal
    visible={props.visible}
    title={props.title}
    date={props.day}
    minimumDate={props.earliest ?? new Date(2000, 0, 1)}
    maximumDate={props.latest ?? new Date()}
    confirmText={translate('CONFIRM')}
    locale={currentLocale()}
    onCancel={props.onClose}
    onConfirm={(day) => {
      props.onPick(day)
      props.onClose()
    }}
  />
)
