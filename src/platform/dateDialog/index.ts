/*
 * Turns the callbacks of Android's date dialog into one promise.
 */
import { DateTimePickerAndroid } from '@react-native-community/datetimepicker'
import type { AskDate } from './types'

/** Opens Android's own calendar dialog. */
export const openAndroidDatePicker: AskDate = ({ date, maximumDate }) =>
  new Promise((resolve) => {
    DateTimePickerAndroid.open({
      value: date,
      maximumDate,
      mode: 'date',
      display: 'calendar',
      onValueChange: (_event, chosen) => resolve(chosen),
      onDismiss: () => resolve(undefined),
      // An error looks like a dismissal to the caller: both give undefined.
      onError: () => resolve(undefined),
    })
  })
