/*
 * Offers two wheels for a begin and an end hour and hands both over only on confirmation. The
 * wheels write into one object that lives as long as the dialog, without a new render. The two
 * hours aren't compared, so a span over midnight such as 22 to 7 passes as it is.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { DialogModal } from '@/components/layers/DialogModal'
import { WheelListPicker } from '@/components/wheels/WheelListPicker'
import { settleWheels } from '@/components/wheels/WheelMotion'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/**
 * The choices 0 to 23; label and value are the same number, so there is no leading zero.
 */
const HOURS = Array.from({ length: 24 }, (_, hour) => ({ label: hour, value: hour }))

export interface Hours {
  beginHour: number
  endHour: number
}

interface Props extends Hours {
  onCancel: () => void
  onConfirm: (hours: Hours) => void
}

/** Dialog to choose the quiet hours. */
export function HoursDialog({ onCancel, onConfirm, ...given }: Props) {
  const styles = sheet.useDynamicStyle()
  // Changed in place by the wheels. The rest pattern makes `given` a new object on each render, so
  // the caller's props stay untouched, and `useState` keeps the first of them.
  const [hours] = useState(given)
  const wheel = (name: keyof Hours, label: string) => (
    <WheelListPicker
      accessibilityLabel={label}
      data={HOURS}
      initSelectValue={given[name]}
      rowHeight={50}
      style={styles.wheel}
      itemTextStyle={styles.hour}
      selectTextStyle={styles.chosen}
      selectBackgroundView={<FontText style={styles.unit}>{translate('HOUR')}</FontText>}
      onValueChange={(hour) => {
        hours[name] = hour
      }}
    />
  )
  return (
    <DialogModal
      visible
      windowsStyle={styles.window}
      contentStyle={styles.content}
      content={
        <View style={styles.wheels}>
          {wheel('beginHour', translate('START_TIME'))}
          {wheel('endHour', translate('END_TIME'))}
        </View>
      }
      buttons={[
        { text: translate('CANCEL'), onClick: onCancel },
        {
          text: translate('CONFIRM'),
          tone: 'main',
          onClick: () => {
            // Has to come before `onConfirm`: an hour that a wheel reports while settling is
            // written to `hours` by `onValueChange` and could otherwise be missed.
            settleWheels()
            onConfirm(hours)
          },
        },
      ]}
    />
  )
}

const sheet = QStyleSheet.create({
  window: { width: 320 },
  content: { marginHorizontal: 20 },
  wheels: { flexDirection: 'row' },
  wheel: { width: 140 },
  hour: { fontSize: 16, color: '#a3a3a3' },
  chosen: { fontSize: 20, color: DynamicColors.titleTextColor },
  unit: {
    position: 'absolute',
    right: 18,
    fontSize: 13,
    lineHeight: 50,
    color: DynamicColors.tintColor,
  },
})
