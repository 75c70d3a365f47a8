import dayjs from 'dayjs'
import { Calendar, CalendarList, LocaleConfig } from 'react-native-calendars'
import { translate } from '@/config/i18n/translate'

const monthNames = Array.from({ length: 12 }, (_, month) => dayjs(new Date(2024, month)).format('MMMM'))
/** The names of the seven days, beginning with Sunday. */
const week = (format: string) =>
  Array.from({ length: 7 }, (_, day) => dayjs(new Date(2024, 0, 7 + day)).format(format))

// Set only once: the app restarts when its language changes.
LocaleConfig.locales.app = {
  monthNames,
  monthNamesShort: monthNames,
  dayNames: week('dddd'),
  dayNamesShort: week('ddd'),
  today: translate('今天'),
}
LocaleConfig.defaultLocale = 'app'

export { Calendar, CalendarList }
