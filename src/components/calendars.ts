import { Calendar, CalendarList, LocaleConfig } from 'react-native-calendars'

const days = [...'日一二三四五六']
const months = ['一', '二', '三', '四', '五', '六', '七', '八', '九', '十', '十一', '十二'].map(
  (name) => `${name}月`,
)

/** Calendars name months and days in Chinese, whatever the app's language. */
LocaleConfig.locales.zh = {
  monthNames: months,
  monthNamesShort: months,
  dayNames: days.map((day) => `星期${day}`),
  dayNamesShort: days.map((day) => `周${day}`),
  today: '今天',
}
LocaleConfig.defaultLocale = 'zh'

export { Calendar, CalendarList }
