/*
 * Puts a chart button in the corner of its parent and opens a sheet with the milk of each day and
 * the total. The records are requested by `Milk`, which is mounted only while the sheet is open,
 * so nothing is loaded before somebody asks.
 */
import { Button } from '../parts/Button.tsx'
import { usePanel } from '../parts/context.ts'
import { Icon } from '../parts/Icon.tsx'
import { Sheet } from '../parts/Sheet.tsx'
import { RequestState, useRequest } from '../parts/useRequest.tsx'
import { Dayjs, React, Screen } from '../published.ts'
import { Bars } from '../shared/Bars.tsx'
import { textsIn } from './texts.ts'

const DAYS = 7

/**
 * `datetime` has to be in the form YYYYMMDD, as it is compared as text with the days of the chart.
 */
interface Day {
  datetime: string
  attrs: { sum: number }
}

/** A button that leads to the milk of the last seven days. */
export function Week() {
  const { localeLanguage, look } = usePanel()
  const t = textsIn(localeLanguage)
  const [isOpen, setOpen] = React.useState(false)
  return (
    <>
      <Button label={t('week')} onPress={() => setOpen(true)} style={styles.open}>
        <Icon name="chart" colour={look.soft} />
      </Button>
      {isOpen && (
        <Sheet title={t('week')} onClose={() => setOpen(false)}>
          <Milk />
        </Sheet>
      )}
    </>
  )
}

function Milk() {
  const { callService, look } = usePanel()
  const days = useRequest<Day[]>(async () => {
    // Asks for whole days in local time: from the start of the day six days ago to the end of
    // today, which makes seven with today.
    const answer = await callService('aggregateData', {
      start_ts: Dayjs()
        .startOf('day')
        .subtract(DAYS - 1, 'day')
        .valueOf(),
      end_ts: Dayjs().endOf('day').valueOf(),
      attrs: 'sum',
      aggregator: 'SUM',
      unit: 'DAYS',
    })
    // For a demo the app returns the list itself.
    return Array.isArray(answer) ? { success: true, data: answer } : answer
  })
  if (!days.data) return <RequestState of={days} />
  // Built from the calendar and not from the answer, so there are seven bars even if days are
  // missing; those count as 0. The first is six days ago, the last is today.
  const bars = Array.from({ length: DAYS }, (_, i) => {
    const day = Dayjs().subtract(DAYS - 1 - i, 'day')
    const value = days.data?.find(({ datetime }) => datetime === day.format('YYYYMMDD'))?.attrs.sum ?? 0
    return { label: day.format('dd'), spokenLabel: day.format('dddd'), value, isNow: i === DAYS - 1 }
  })
  // Adds up the bars shown, so the total can't differ from the chart.
  const total = bars.reduce((sum, { value }) => sum + value, 0)
  return (
    <>
      <Screen.Text style={[styles.total, { color: look.text }]}>{`${total} ml`}</Screen.Text>
      <Bars bars={bars} unit="ml" height={140} />
    </>
  )
}

const styles = Screen.StyleSheet.create({
  open: {
    position: 'absolute',
    top: 0,
    right: 8,
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
  },
  total: { fontSize: 32, lineHeight: 40, textAlign: 'center', fontWeight: '600' },
})
