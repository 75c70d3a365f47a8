import { Dayjs, type PanelProps, React, SafeArea, Screen } from '../names.ts'
import { Bars } from '../shared/Bars.tsx'
import { Icon } from './Icon.tsx'
import { colours } from './look.ts'
import { Press } from './Press.tsx'
import type { Translate } from './texts.ts'

const { Modal, Pressable, StyleSheet, Text, View } = Screen

const DAYS = 7
const chart = { bar: colours.ember, now: colours.accent, ground: colours.dim, text: colours.soft }

type Day = { datetime: string; attrs: { sum: number } }

interface Props {
  screenProps: PanelProps['screenProps']
  t: Translate
}

/** A button that leads to the milk of the last seven days. */
export function Week(props: Props) {
  const [isOpen, setOpen] = React.useState(false)
  const { t } = props
  return (
    <>
      <Press label={t('week')} onPress={() => setOpen(true)} style={styles.open}>
        <Icon name="chart" colour={colours.soft} />
      </Press>
      {isOpen && <Milk {...props} onClose={() => setOpen(false)} />}
    </>
  )
}

function Milk({ screenProps: { callService }, t, onClose }: Props & { onClose: () => void }) {
  const { bottom } = SafeArea.useSafeAreaInsets()
  const [days, setDays] = React.useState<Day[] | 'failed'>()
  const load = async () => {
    setDays(undefined)
    const answer = (await callService('aggregateData', {
      start_ts: Dayjs()
        .startOf('day')
        .subtract(DAYS - 1, 'day')
        .valueOf(),
      end_ts: Dayjs().endOf('day').valueOf(),
      attrs: 'sum',
      aggregator: 'SUM',
      unit: 'DAYS',
    })) as Day[] | { success: boolean; data: Day[] }
    // An appliance that is only shown answers at once, with the days alone.
    setDays(Array.isArray(answer) ? answer : answer.success ? answer.data : 'failed')
  }
  React.useEffect(() => void load(), [])

  const told = Array.isArray(days) ? days : []
  const bars = Array.from({ length: DAYS }, (_, i) => {
    const day = Dayjs().subtract(DAYS - 1 - i, 'day')
    const value = told.find(({ datetime }) => datetime === day.format('YYYYMMDD'))?.attrs.sum ?? 0
    return { label: day.format('dd'), told: day.format('dddd'), value, isNow: i === DAYS - 1 }
  })
  const total = bars.reduce((sum, { value }) => sum + value, 0)
  return (
    <Modal transparent animationType="slide" onRequestClose={onClose}>
      <View style={styles.layer}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('close')}
          onPress={onClose}
          style={styles.covered}
        />
        <View style={[styles.sheet, { paddingBottom: bottom + 20 }]}>
          <Text style={styles.title}>{t('week')}</Text>
          <Text style={styles.total}>{Array.isArray(days) ? `${total} ml` : ' '}</Text>
          <Bars bars={bars} unit="ml" height={140} colours={chart} />
          {days === 'failed' && <Text style={styles.failed}>{t('noRecords')}</Text>}
          <Press
            label={t(days === 'failed' ? 'again' : 'close')}
            onPress={days === 'failed' ? load : onClose}
            style={styles.close}
          >
            <Text style={styles.closeText}>{t(days === 'failed' ? 'again' : 'close')}</Text>
          </Press>
        </View>
      </View>
    </Modal>
  )
}

const styles = StyleSheet.create({
  open: {
    position: 'absolute',
    top: 0,
    right: 8,
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
  },
  layer: { flex: 1, justifyContent: 'flex-end' },
  covered: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  sheet: {
    padding: 20,
    gap: 8,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: colours.surface,
  },
  title: { fontSize: 16, textAlign: 'center', color: colours.soft },
  total: { fontSize: 32, lineHeight: 40, textAlign: 'center', fontWeight: '600', color: colours.text },
  failed: { fontSize: 15, textAlign: 'center', color: colours.text },
  close: {
    marginTop: 8,
    height: 52,
    borderRadius: 26,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.raised,
  },
  closeText: { fontSize: 17, color: colours.text },
})
