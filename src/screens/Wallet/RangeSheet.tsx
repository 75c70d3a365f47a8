/*
 * Lets the user choose two days on wheels, one tab for each end of the range. Turning a wheel only
 * changes a draft in the ref `chosen`; the caller gets the range when the user confirms, and
 * cancelling hands nothing on. Each opening starts again from the caller's `range`. Whether the
 * first day lies before the last isn't checked here, so `onConfirm` has to do that.
 */
import dayjs from 'dayjs'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { Tab, TabContainer } from '@/components/frames/TabContainer'
import { dayWheels, withinWheels } from '@/components/wheels/dateWheels'
import { useWheels, WheelColumns } from '@/components/wheels/WheelColumns'
import { settleWheels } from '@/components/wheels/WheelMotion'
import { translate } from '@/config/i18n/translate'
import { useStore } from '@/stores/context'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { ConfirmSheet } from './ConfirmSheet'

export interface Range {
  from: Date
  to: Date
}

/**
 * Months count from 0, so this is 1 January 2000, the earliest day on the wheels.
 */
const FIRST = new Date(2000, 0, 1)
const WHEELS_HEIGHT = 220

/** Wheels to choose a day, today at the latest. */
function DayWheels({ date, onChange }: { date: Date; onChange: (date: Date) => void }) {
  const { language } = useStore()
  const columns = dayWheels(FIRST, new Date())
  // The columns are year, month and day, as in '2026', '01', '15'. The units in `unit` and the
  // joining in `onChange` rely on this order.
  const { selection, select, withValue } = useWheels(() => dayjs(date).format('YYYY-MM-DD').split('-'))
  return (
    <WheelColumns
      selection={selection}
      columns={columns(selection)}
      height={WHEELS_HEIGHT}
      unit={(column) => (language.key.startsWith('zh') ? '年月日'[column] : undefined)}
      onChange={(column, value) => {
        // A new month or year can make the chosen day impossible, such as 31 after a turn to
        // February, so the whole selection goes through `withinWheels` first.
        const day = withinWheels(columns)(withValue(column, value)) as string[]
        select(day)
        // The joined text has no time, so the date is midnight on the phone's clock.
        onChange(dayjs(day.join('-')).toDate())
      }}
    />
  )
}

interface Props {
  visible: boolean
  range: Range
  onCancel: () => void
  onConfirm: (range: Range) => void
}

/** Bottom sheet to choose the first and the last day on an iPhone. */
export function RangeSheet({ visible, range, onCancel, onConfirm }: Props) {
  const styles = sheet.useDynamicStyle()
  const [page, setPage] = useState('startTime')
  // A ref, so that turning a wheel doesn't draw the whole sheet again.
  const chosen = useRef(range)
  // Counts the openings. As part of the wheels' `key` it makes React mount new ones, which start
  // from the current draft.
  const [opening, setOpening] = useState(0)
  // The draft is replaced before the count changes, because the render that follows reads it. With
  // `visible` as the only dependency, a new `range` object during an opening doesn't discard what
  // was chosen.
  useEffect(() => {
    if (!visible) return
    chosen.current = range
    setOpening((count) => count + 1)
  }, [visible])
  const tab = (pageId: string, title: string, end: keyof Range) => (
    <Tab pageId={pageId} title={title}>
      <DayWheels
        key={`${end} ${opening}`}
        date={chosen.current[end]}
        onChange={(date) => {
          chosen.current = { ...chosen.current, [end]: date }
        }}
      />
    </Tab>
  )
  return (
    <ConfirmSheet
      visible={visible}
      title={translate('SELECT_DATE')}
      onCancel={onCancel}
      onConfirm={() => {
        // This has to come before `chosen.current` is read, so that a day reported while the
        // wheels settle is still part of the result.
        settleWheels()
        onConfirm(chosen.current)
      }}
    >
      <View style={styles.content}>
        <TabContainer
          page={page}
          tintColor={DynamicColors.tintColor.useDynamicValue()}
          textStyle={styles.title}
          buttonStyles={styles.button}
          onChange={(next) => {
            // Settles the wheels of the tab that is being left before the other one is shown.
            settleWheels()
            setPage(next)
          }}
        >
          {tab('startTime', translate('START_TIME'), 'from')}
          {tab('endTime', translate('END_TIME'), 'to')}
        </TabContainer>
      </View>
    </ConfirmSheet>
  )
}

const sheet = QStyleSheet.create({
  content: { height: WHEELS_HEIGHT + 60 },
  button: { paddingVertical: 12, borderBottomWidth: 2 },
  title: { fontSize: 16, lineHeight: 24, color: DynamicColors.subTitleTextColor },
})
