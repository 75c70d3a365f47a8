import { React, Screen } from '../../names.ts'
import { Bars } from '../Bars.tsx'
import { Button, colours, Sign, StepRow } from '../parts.tsx'
import type { Translate } from '../texts.ts'
import { Action, Remove, Sheet } from './Sheet.tsx'
import type { KeptRecords, Poured } from './useRecords.ts'

const { StyleSheet, Text, View } = Screen

/** Hours that share a bar of the chart. */
const SPAN = 3
const STEP = 10
const chart = { bar: '#F6B48F', now: colours.tint, ground: '#EFEBE8', text: colours.soft }

const clock = (time: number) => {
  const date = new Date(time)
  return [date.getHours(), date.getMinutes()].map((part) => String(part).padStart(2, '0')).join(':')
}
const total = (list: Poured[]) => list.reduce((sum, { wateryield }) => sum + wateryield, 0)

interface Props {
  records: KeptRecords
  mayEdit: boolean
  t: Translate
}

/** What was poured today, as a chart and one by one; a touch on a bottle puts it right. */
export function Today({ records, mayEdit, t }: Props) {
  const { poured, babies, reload } = records
  const [edited, setEdited] = React.useState<Poured>()
  if (!poured) return <Text style={styles.note}>{t('loading')}</Text>
  if (poured === 'failed') {
    return (
      <View style={{ gap: 12 }}>
        <Text style={styles.note}>{t('noRecords')}</Text>
        <Action label={t('again')} onPress={reload} />
      </View>
    )
  }
  const bars = Array.from({ length: 24 / SPAN }, (_, i) => ({
    label: String(i * SPAN),
    told: `${i * SPAN}:00–${(i + 1) * SPAN}:00`,
    value: total(poured.filter(({ time }) => Math.floor(new Date(time).getHours() / SPAN) === i)),
    isNow: Math.floor(new Date().getHours() / SPAN) === i,
  }))
  return (
    <>
      <View style={styles.card}>
        <Text style={styles.total}>{`${total(poured)} ml`}</Text>
        <Text style={styles.note}>
          {poured.length
            ? t(poured.length === 1 ? 'oneBottle' : 'count', { count: poured.length })
            : t('none')}
        </Text>
        <Bars bars={bars} unit="ml" height={104} colours={chart} />
      </View>
      {poured.length > 0 && (
        <View style={styles.list}>
          {poured.map((bottle) => {
            const whose = babies.find(({ id }) => id === bottle.babyId)?.name ?? ''
            const told = (
              <>
                <Text style={styles.time}>{clock(bottle.time)}</Text>
                <Text numberOfLines={1} style={styles.whose}>
                  {whose}
                </Text>
                <Text style={styles.amount}>{`${bottle.wateryield} ml`}</Text>
                {mayEdit && <Sign path="M10 7l5 5-5 5" colour={colours.soft} />}
              </>
            )
            return mayEdit ? (
              <Button
                key={bottle.id}
                label={`${clock(bottle.time)} ${bottle.wateryield} ml ${whose}`.trim()}
                onPress={() => setEdited(bottle)}
                style={styles.row}
              >
                {told}
              </Button>
            ) : (
              <View key={bottle.id} style={styles.row}>
                {told}
              </View>
            )
          })}
        </View>
      )}
      {edited && <Correct bottle={edited} records={records} t={t} onClose={() => setEdited(undefined)} />}
    </>
  )
}

interface CorrectProps {
  bottle: Poured
  records: KeptRecords
  t: Translate
  onClose: () => void
}

function Correct({ bottle, records, t, onClose }: CorrectProps) {
  const [{ wateryield, babyId }, setChanged] = React.useState(bottle)
  const change = (values: Partial<Poured>) => setChanged((before) => ({ ...before, ...values }))
  const ended = async (done: Promise<boolean>) => {
    if (await done) onClose()
  }
  return (
    <Sheet title={`${t('bottleOf')} ${clock(bottle.time)}`} t={t} onClose={onClose}>
      <StepRow
        label={t('amount')}
        value={`${wateryield} ml`}
        onLess={wateryield > STEP ? () => change({ wateryield: wateryield - STEP }) : undefined}
        onMore={() => change({ wateryield: wateryield + STEP })}
        t={t}
      />
      {records.babies.length > 0 && (
        <View style={styles.babies}>
          {records.babies.map(({ id, name }) => (
            <Button
              key={id}
              label={name}
              onPress={() => change({ babyId: id })}
              style={[styles.baby, id === babyId && { backgroundColor: colours.pale }]}
            >
              <Text style={[styles.babyName, id === babyId && { color: colours.deep }]}>{name}</Text>
            </Button>
          ))}
        </View>
      )}
      <Action label={t('save')} onPress={() => ended(records.correct({ ...bottle, wateryield, babyId }))} />
      <Remove t={t} onPress={() => ended(records.remove(bottle))} />
    </Sheet>
  )
}

const styles = StyleSheet.create({
  card: { padding: 20, borderRadius: 20, backgroundColor: '#fff' },
  total: { fontSize: 32, lineHeight: 40, textAlign: 'center', fontWeight: '600', color: colours.ink },
  note: { marginBottom: 8, fontSize: 15, lineHeight: 22, textAlign: 'center', color: colours.soft },
  list: { paddingVertical: 4, borderRadius: 20, backgroundColor: '#fff' },
  row: { height: 56, flexDirection: 'row', alignItems: 'center', gap: 12, paddingLeft: 20, paddingRight: 12 },
  time: { width: 52, fontSize: 16, color: colours.soft, fontVariant: ['tabular-nums'] },
  whose: { flex: 1, minWidth: 0, fontSize: 16, color: colours.ink },
  amount: { fontSize: 17, fontWeight: '600', color: colours.ink },
  babies: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  baby: {
    height: 44,
    paddingHorizontal: 20,
    borderRadius: 22,
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
  babyName: { fontSize: 16, color: colours.ink },
})
