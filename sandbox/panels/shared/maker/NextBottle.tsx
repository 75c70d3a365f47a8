/*
 * Shows the bottle that is being made as a ring with figure and text, followed by whom it is for
 * and the steppers for temperature and amount. What is displayed comes from the maker's shown
 * values, which can stand in while the present state is still on its way; whether a setting may be
 * changed depends on data. Commands leave through callService and come back as changed state. The
 * hook for a full bottle looks at data alone, so an outdated value can't cause a record.
 */
import { CONNECTED, type membersOf, type Values } from '../../members.ts'
import { usePanel } from '../../parts/context.ts'
import { Card, type Range, Row, StepRow } from '../../parts/rows.tsx'
import { React, Screen, Svg } from '../../published.ts'
import { POURED, POURING, temperatureState } from '../heaters.ts'
import { AMOUNT, TEMPERATURE } from '../ranges.ts'
import { type TextKey, type Translate, textsIn } from '../texts.ts'
import type { KeptRecords } from './useRecords.ts'

const { StyleSheet, Text, useWindowDimensions, View } = Screen

/**
 * The ring is drawn in a view box of 200 units: 92 plus half the stroke of 8 ends at 96, just
 * inside the edge at 100. ROUND, about 578, is the whole circumference, of which the arc takes its
 * share.
 */
const R = 92
const ROUND = 2 * Math.PI * R

export type Maker = ReturnType<typeof membersOf>[number]

interface Props {
  maker: Maker
  records: KeptRecords
  onWhose: () => void
}

/** The settings of the next bottle, and its progress. */
export function NextBottle({ maker, records, onWhose }: Props) {
  const { callService, canCtrl, localeLanguage } = usePanel()
  const t = textsIn(localeLanguage)
  const { data, shown, reach } = maker
  const { family, baby, bottle } = records
  // A property that isn't in shown gives the row an empty list instead of an undefined value. The
  // comparison with false is deliberate in its effect: an undefined water_output, with the state
  // not yet known, locks the row just as running water does.
  const amount = (name: string, label: TextKey, range: Range) => (
    <StepRow
      label={t(label)}
      values={name in shown ? [shown[name]] : []}
      range={range}
      disabled={!canCtrl || reach !== CONNECTED || data.water_output !== false}
      onChange={(value) => callService('sendCmd', { [name]: value })}
    />
  )
  const whose = [baby?.name, bottle?.name].filter(Boolean).join(' · ')
  // The three texts tell apart a family that is loaded but has no names to show, one that couldn't
  // be loaded, and one that is still loading. Loaded data wins over a failure, so a later failed
  // request doesn't hide it.
  const nobody = family.data ? 'addBaby' : family.hasFailed ? 'noRecords' : 'loading'
  return (
    <>
      <Progress maker={maker} t={t} />
      <Card>
        <Row label={t('whose')} value={whose || t(nobody)} onPress={onWhose} />
      </Card>
      {amount('temp_set', 'target', TEMPERATURE)}
      {amount('wateryield', 'amount', AMOUNT)}
    </>
  )
}

/**
 * The progress of a bottle from 0 to 1: first that of the water's temperature, which began at `begun`, then that of
 * pouring.
 */
function part(
  { water_output, output_process, record, wateryield, temp_current, temp_set }: Values,
  begun: number,
) {
  // Asked first, since a finished bottle counts as 1 whether water_output is still on or not.
  if (Number(output_process) === POURED) return 1
  if (!water_output) return 0
  // With 90 of 240 ml poured the result is 0.375. While the temperature changes, water that began
  // at 90° and has come down to 50° for a target of 40° gives 1 - 10/50 = 0.8. A divisor of 0 is
  // replaced by 1, so water that began at its target and is still there gives 1, not NaN.
  return Number(output_process) === POURING
    ? Math.min(1, Number(record ?? 0) / (wateryield || 1))
    : 1 - Math.min(1, Math.abs(temp_set - temp_current) / (Math.abs(temp_set - begun) || 1))
}

/**
 * Reads the shown values under the name data, so the text may describe the last known state;
 * Progress pales it in that case. Each test relies on the ones before it, with reach and the
 * switch ahead of the bottle's process.
 */
function situation({ reach, shown: data }: Maker, t: Translate) {
  if (reach !== CONNECTED) return t(reach ? 'connecting' : 'away')
  if (data.switch === undefined) return t('loading')
  if (!data.switch) return t('isOff')
  if (Number(data.output_process) === POURED) return t('poured')
  if (!data.water_output) return t(temperatureState(data.work_state))
  return Number(data.output_process) === POURING ? t('pouring') : t('pourAt', { temperature: data.temp_set })
}

function Progress({ maker, t }: { maker: Maker; t: Translate }) {
  const { callService, canCtrl, look, templateComponents } = usePanel()
  const { TextWithFamily } = templateComponents
  const { shown: data, reach, isFaulty } = maker
  // Either the paling style or false, which a React Native style list ignores.
  const old = reach === CONNECTED && maker.data.switch === undefined && styles.old
  const size = useWindowDimensions().height < 700 ? 184 : 272
  // Moves along with the temperature until water_output comes on and then keeps the last value,
  // against which part measures the way to the target. It is set during rendering so that the
  // share computed below already uses it.
  const begun = React.useRef(data.temp_current)
  if (!data.water_output) begun.current = data.temp_current
  const isPouring = data.water_output && Number(data.output_process) === POURING
  const share = reach === CONNECTED && data.switch ? part(data, begun.current) : 0
  const isKnown = reach === CONNECTED && data.temp_current !== undefined
  // The figure is the poured amount during pouring and the water's temperature otherwise. The ring
  // has its own label and values for screen readers, and is one accessible element. An arc of
  // share 0 isn't drawn, as its round cap would leave a dot at the top.
  return (
    <View style={styles.progress}>
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={situation(maker, t)}
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={Math.round(share * 100)}
        style={[styles.ring, { width: size, height: size }]}
      >
        <Svg.Svg width={size} height={size} viewBox="0 0 200 200" style={StyleSheet.absoluteFill}>
          <Svg.Circle cx={100} cy={100} r={R} fill={look.surface} stroke={look.dim} strokeWidth={8} />
          {share > 0 && (
            <Svg.Circle
              cx={100}
              cy={100}
              r={R}
              fill="none"
              stroke={look.accent}
              strokeWidth={8}
              strokeLinecap="round"
              strokeDasharray={[share * ROUND, ROUND]}
              transform="rotate(-90 100 100)"
            />
          )}
        </Svg.Svg>
        {isKnown && (
          <TextWithFamily
            fontFamily="MLT"
            style={[styles.figure, { color: look.text, fontSize: size * 0.28, lineHeight: size * 0.34 }, old]}
          >
            {isPouring ? `${data.record ?? 0}` : `${data.temp_current}°`}
          </TextWithFamily>
        )}
        <Text style={[styles.state, { color: look.text, maxWidth: size * 0.74 }, old]}>
          {isPouring ? t('ofAmount', { amount: data.wateryield }) : situation(maker, t)}
        </Text>
      </View>
      {isFaulty && reach === CONNECTED && (
        <Text style={[styles.state, { color: look.alarm }]}>{t('faulty')}</Text>
      )}
      {!reach && (
        <Text style={[styles.soft, { color: look.soft }]}>
          {t(callService('isProductSupportBle') ? 'comeNear' : 'awayTip')}
        </Text>
      )}
      {!canCtrl && <Text style={[styles.soft, { color: look.soft }]}>{t('viewOnly')}</Text>}
    </View>
  )
}

/** Calls `onFilled` once when a bottle is full that the panel has seen being poured. */
export function useFilled({ reach, data }: Maker, onFilled: () => void) {
  // Amount and temperature must both be there, because the page's callback puts them into the
  // record. Until then the process counts as unknown, and a full bottle is reported once they have
  // arrived.
  const isKnown = reach === CONNECTED && data.wateryield !== undefined && data.temp_current !== undefined
  const process = isKnown ? Number(data.output_process ?? -1) : -1
  // The last known process, with -1 for none. Because unknown states don't overwrite it, pouring
  // is remembered across a short loss of connection, while a bottle found full at the start isn't
  // reported.
  const before = React.useRef(-1)
  // Depends on the process alone, so other changes of state don't run it again, and it calls the
  // onFilled of the render in which the process changed.
  React.useEffect(() => {
    if (process === POURED && before.current === POURING) onFilled()
    if (process >= 0) before.current = process
  }, [process])
}

const styles = StyleSheet.create({
  progress: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 4 },
  ring: { alignItems: 'center', justifyContent: 'center' },
  figure: { fontVariant: ['tabular-nums'] },
  /** Pales values that may be outdated. */
  old: { opacity: 0.4 },
  state: { fontSize: 16, lineHeight: 22, textAlign: 'center' },
  soft: { marginTop: 4, fontSize: 14, lineHeight: 20, textAlign: 'center' },
})
