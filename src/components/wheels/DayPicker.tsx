import { currentLocale, translate } from '@/config/i18n/translate'
import { DatePickerModal } from './DatePickerModal'

interface Props {
  visible: boolean
  title: string
  /** The day that the sheet opens on, by default today. */
  day?: Date
  earliest?: Date
  /** By default today. */
  latest?: Date
  onPick: (day: Date) => void
  onClose: () => void
}

/** A sheet for the day in a form; it closes once the day is chosen. */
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
