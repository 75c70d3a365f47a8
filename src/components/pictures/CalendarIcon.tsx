import { Picture } from './Picture'

/** At the end of a field whose tap opens a choice of days. */
export const CalendarIcon = () => (
  <Picture source={require('@/assets/images/smartFeeding/day.png')} style={{ width: 24, height: 24 }} />
)
