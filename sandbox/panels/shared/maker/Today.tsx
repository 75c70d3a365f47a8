/*
 * Sums up the bottles poured today, draws them by time of day and lists them, and lets those with
 * control correct or remove one. The bottles come from the shared records, which may hold other
 * days too and are filtered here. A tap puts a bottle into the edited state, which opens a sheet
 * with a draft of it. Saving or removing goes through the records, and the sheet closes when that
 * has succeeded.
 */
import { Action, Button, Choice } from '../../parts/Button.tsx'
import { usePanel } from '../../parts/context.ts'
import { Icon } from '../../parts/Icon.tsx'
import { Remove } from '../../parts/Question.tsx'
import { Card, StepRow } from '../../parts/rows.tsx'
import { Sheet } from '../../parts/Sheet.tsx'
import { RequestState } from '../../parts/useRequest.tsx'
import { Dayjs, React, Screen } from '../../published.ts'
import { Bars } from '../Bars.tsx'
import { AMOUNT } from '../ranges.ts'
import { textsIn } from '../texts.ts'
import type { KeptRecords, PouredBottle } from './useRecords.ts'

const { StyleSheet, Text, View } = Screen

/** Hours that share a bar of the chart. */
const SPAN = 3

/**
 * Local time with two digits each, so five past seven in the morning becomes 07:05.
 */
const clock = (time: number) => {
  const date = new Date(time)
  return [date.getHours(), date.getMinutes()].map((part) => String(part).padStart(2, '0')).join(':')
}
/**
 * An empty list gives 0, which the bars of quiet hours and a day without bottles rely on.
 */
const total = (list: PouredBottle[]) => list.reduce((sum, { wateryield }) => sum + wateryield, 0)

/** Today's bottles as a chart and a list; a tap on one opens it for correction. */
export function Today({ records }: { records: KeptRecords }) {
  const { canCtrl, localeLanguage, look } = usePanel()
  const t = textsIn(localeLanguage)
  // Holds the bottle object itself, not its id, and close compares by that identity. Hooks must
  // stay above the early return below, or their number would change once the records arrive.
  const [edited, setEdited] = React.useState<PouredBottle>()
  // A save that ends late closes only its own sheet, not one that was opened since.
  const close = () => setEdited((now) => (now === edited ? undefined : now))
  const { data } = records.poured
  if (!data) return <RequestState of={records.poured} />
  // The day is that of the device's own time zone, as are the hours in the chart and the list.
  const poured = data.filter(({ time }) => Dayjs(time).isSame(Dayjs(), 'day'))
  // 24 / 3 makes eight bars. A bottle at 14:20 has hour 14, and 14 / 3 rounded down is 4, the bar
  // from 12:00 to 15:00. SPAN must divide 24 evenly, or the last hours would have no whole bar.
  const bars = Array.from({ length: 24 / SPAN }, (_, i) => ({
    label: String(i * SPAN),
    spokenLabel: `${i * SPAN}:00–${(i + 1) * SPAN}:00`,
    value: total(poured.filter(({ time }) => Math.floor(new Date(time).getHours() / SPAN) === i)),
    isNow: Math.floor(new Date().getHours() / SPAN) === i,
  }))
  return (
    <>
      <Card>
        <View style={{ padding: 20 }}>
          <Text style={[styles.total, { color: look.text }]}>{`${total(poured)} ml`}</Text>
          <Text style={[styles.note, { color: look.soft }]}>
            {poured.length
              ? t(poured.length === 1 ? 'oneBottle' : 'count', { count: poured.length })
              : t('none')}
          </Text>
          <Bars bars={bars} unit="ml" height={104} />
        </View>
      </Card>
      {poured.length > 0 && (
        <Card>
          {poured.map((bottle) => {
            // A bottle may belong to no baby in the list; the name is then empty, and trim takes
            // the leftover space off the spoken label.
            const whose = records.babies.find(({ id }) => id === bottle.babyId)?.name ?? ''
            return (
              <Button
                key={bottle.id}
                label={`${clock(bottle.time)} ${bottle.wateryield} ml ${whose}`.trim()}
                onPress={() => canCtrl && setEdited(bottle)}
                style={styles.row}
              >
                <Text style={[styles.time, { color: look.soft }]}>{clock(bottle.time)}</Text>
                <Text numberOfLines={1} style={[styles.whose, { color: look.text }]}>
                  {whose}
                </Text>
                <Text style={[styles.amount, { color: look.text }]}>{`${bottle.wateryield} ml`}</Text>
                {canCtrl && <Icon name="next" colour={look.soft} />}
              </Button>
            )
          })}
        </Card>
      )}
      {edited && <Correct bottle={edited} records={records} onClose={close} />}
    </>
  )
}

interface CorrectProps {
  bottle: PouredBottle
  records: KeptRecords
  onClose: () => void
}

/**
 * The sheet for one bottle. Changes stay in a draft until they are saved, so closing it otherwise
 * discards them.
 */
function Correct({ bottle, records, onClose }: CorrectProps) {
  const t = textsIn(usePanel().localeLanguage)
  // The bottle is just the initial value: if the records reload while the sheet is open, the draft
  // isn't overwritten.
  const [{ wateryield, babyId }, setChanged] = React.useState(bottle)
  const change = (values: Partial<PouredBottle>) => setChanged((before) => ({ ...before, ...values }))
  // The promise tells whether the request succeeded. On false the sheet stays open with the draft
  // intact, so the user can try again.
  const closeAfter = async (done: Promise<boolean>) => {
    if (await done) onClose()
  }
  const time = clock(bottle.time)
  // Saving spreads the original bottle first and then sets amount and baby, so its id, time and
  // other fields are kept. Removing passes the original, whatever the draft says.
  return (
    <Sheet title={`${t('bottleOf')} ${time}`} onClose={onClose}>
      <StepRow
        label={t('amount')}
        values={[wateryield]}
        range={AMOUNT}
        onChange={(amount) => change({ wateryield: amount })}
      />
      {records.babies.length > 0 && (
        <Card>
          <View style={styles.babies}>
            {records.babies.map(({ id, name }) => (
              <Choice key={id} label={name} selected={id === babyId} onPress={() => change({ babyId: id })} />
            ))}
          </View>
        </Card>
      )}
      <Action
        label={t('save')}
        onPress={() => closeAfter(records.correct({ ...bottle, wateryield, babyId }))}
      />
      <Remove
        title={t('removeRecord')}
        text={t('removeRecordTip', { time })}
        onPress={() => closeAfter(records.remove(bottle))}
      />
    </Sheet>
  )
}

const styles = StyleSheet.create({
  total: { fontSize: 32, lineHeight: 40, textAlign: 'center', fontWeight: '600' },
  note: { marginBottom: 8, fontSize: 15, lineHeight: 22, textAlign: 'center' },
  row: { height: 56, flexDirection: 'row', alignItems: 'center', gap: 12, paddingLeft: 20, paddingRight: 12 },
  time: { width: 52, fontSize: 16, fontVariant: ['tabular-nums'] },
  whose: { flex: 1, minWidth: 0, fontSize: 16 },
  amount: { fontSize: 17, fontWeight: '600' },
  babies: { flexDirection: 'row', flexWrap: 'wrap', padding: 8, gap: 8 },
})
