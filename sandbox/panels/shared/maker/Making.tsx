/*
 * Draws the bottle's progress as a ring with a figure and a line of text, and below it the baby
 * and the steppers for temperature and amount. All of it is derived from the maker's reported
 * state: a stepper sends a command and shows the new value once the state has it. The ring needs
 * one thing that the state lacks, the temperature at which the work began, and keeps it in a ref.
 * A separate hook watches the same state for the change from pouring to poured, so that its caller
 * can record the bottle.
 */
import { CONNECTED, type membersOf, type Values } from '../../members.ts'
import { type PanelProps, React, Screen, Svg } from '../../names.ts'
import { POURED, POURING, temperatureState } from '../heaters.ts'
import { Button, colours, Sign, StepRow } from '../parts.tsx'
import type { Translate } from '../texts.ts'
import type { KeptRecords } from './useRecords.ts'

const { StyleSheet, Text, useWindowDimensions, View } = Screen

const TEMPERATURE = { min: 37, max: 95, step: 1 }
const AMOUNT = { min: 30, max: 500, step: 10 }
/**
 * In a view box of 200 units, a radius of 92 with a stroke of 8 reaches out to 96 and leaves 4
 * units free at the edge. ROUND is the length of the full circle, about 578, and the arc is
 * measured against it.
 */
const R = 92
const ROUND = 2 * Math.PI * R

export type Maker = ReturnType<typeof membersOf>[number]

interface Props {
  maker: Maker
  screenProps: PanelProps['screenProps']
  records: KeptRecords
  t: Translate
  onWhose: () => void
}

/** How the bottle is to be, and how far it is. */
export function Making({ maker, screenProps, records, t, onWhose }: Props) {
  const { callService, canCtrl } = screenProps
  const { data, reach } = maker
  // The settings are fixed while water_output is on, so target and amount don't change under a
  // bottle in the making.
  const may = canCtrl && reach === CONNECTED && !data.water_output
  // Builds the handlers of a StepRow for one property. At a limit, or when changes aren't allowed,
  // the handler is undefined. A missing value counts as the minimum, so it can only go up.
  const step = (name: string, { min, max, step }: typeof AMOUNT) => {
    const value = data[name] ?? min
    // Clamping matters for values off the grid: from 495 ml one step up would be 505 and is sent
    // as 500, and from 35 one step down would be 25 and is sent as 30.
    const change = (to: number) => () => callService('sendCmd', { [name]: Math.min(max, Math.max(min, to)) })
    return {
      onLess: may && value > min ? change(value - step) : undefined,
      onMore: may && value < max ? change(value + step) : undefined,
      t,
    }
  }
  // Names that are missing drop out, so no stray dot appears; with neither baby nor bottle the row
  // invites to add a baby.
  const whose = [records.baby?.name, records.bottle?.name].filter(Boolean).join(' · ') || t('addBaby')
  return (
    <>
      <Progress maker={maker} screenProps={screenProps} t={t} />
      <Button label={`${t('whose')}: ${whose}`} onPress={onWhose} style={styles.whose}>
        <Text style={styles.label}>{t('for')}</Text>
        <Text numberOfLines={1} style={styles.names}>
          {whose}
        </Text>
        <Sign path="M10 7l5 5-5 5" colour={colours.soft} />
      </Button>
      <StepRow label={t('target')} value={`${data.temp_set ?? '–'}°`} {...step('temp_set', TEMPERATURE)} />
      <StepRow label={t('amount')} value={`${data.wateryield ?? '–'} ml`} {...step('wateryield', AMOUNT)} />
    </>
  )
}

/** How far the maker is with what it does for the bottle, from 0 to 1: first the water gets right, then it pours. */
function part(
  { water_output, output_process, record, wateryield, temp_current, temp_set }: Values,
  begun: number,
) {
  // This comes before the test of water_output, so that a full bottle keeps its full ring when the
  // water is already off.
  if (Number(output_process) === POURED) return 1
  if (!water_output) return 0
  // Pouring 60 of 120 ml gives 0.5, and more than the set amount stays at 1. Before that, water
  // that began at 25° and is at 40° on its way to 45° gives 1 - 5/20 = 0.75. The absolute values
  // make cooling count in the same way, and the 1 as divisor avoids a division by zero.
  return Number(output_process) === POURING
    ? Math.min(1, Number(record ?? 0) / (wateryield || 1))
    : 1 - Math.min(1, Math.abs(temp_set - temp_current) / (Math.abs(temp_set - begun) || 1))
}

/**
 * The order matters: without a connection the data may be outdated, so reach is asked first, and a
 * maker that is off says so even if its last bottle was poured.
 */
function situation({ reach, data }: Maker, t: Translate) {
  if (reach !== CONNECTED) return t(reach ? 'connecting' : 'away')
  if (data.switch === undefined) return t('connected')
  if (!data.switch) return t('isOff')
  if (Number(data.output_process) === POURED) return t('poured')
  if (!data.water_output) return t(temperatureState(data.work_state))
  return Number(data.output_process) === POURING ? t('pouring') : t('pourAt', { temperature: data.temp_set })
}

function Progress({ maker, screenProps, t }: Pick<Props, 'maker' | 'screenProps' | 't'>) {
  const { canCtrl, templateComponents } = screenProps
  const { TextWithFamily } = templateComponents
  const { data, reach, isFaulty } = maker
  const size = useWindowDimensions().height < 700 ? 184 : 272
  // Follows the temperature while no water is asked for and stands still from then on, which makes
  // it the starting point for part. If the panel opens in the middle of the work, the first
  // temperature it sees takes that place.
  const begun = React.useRef(data.temp_current)
  if (!data.water_output) begun.current = data.temp_current
  const isPouring = data.water_output && Number(data.output_process) === POURING
  const share = reach === CONNECTED && data.switch ? part(data, begun.current) : 0
  const isKnown = reach === CONNECTED && data.temp_current !== undefined
  // The dash is share times the circumference, so 0.25 draws about 145 of 578 units, and the
  // rotation lets it start at the top. At 0 the arc is left out, because its round cap would still
  // show as a dot.
  return (
    <View style={styles.progress}>
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={situation(maker, t)}
        accessibilityValue={{ min: 0, max: 100, now: Math.round(share * 100) }}
        style={[styles.ring, { width: size, height: size }]}
      >
        <Svg.Svg width={size} height={size} viewBox="0 0 200 200" style={StyleSheet.absoluteFill}>
          <Svg.Circle cx={100} cy={100} r={R} fill="#fff" stroke="#EFE6DF" strokeWidth={8} />
          {share > 0 && (
            <Svg.Circle
              cx={100}
              cy={100}
              r={R}
              fill="none"
              stroke={colours.tint}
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
            style={[styles.figure, { fontSize: size * 0.28, lineHeight: size * 0.34 }]}
          >
            {isPouring ? `${data.record ?? 0}` : `${data.temp_current}°`}
          </TextWithFamily>
        )}
        <Text style={[styles.state, { maxWidth: size * 0.74 }]}>
          {isPouring ? t('ofAmount', { amount: data.wateryield }) : situation(maker, t)}
        </Text>
      </View>
      {isFaulty && reach === CONNECTED && <Text style={styles.alarm}>{t('faulty')}</Text>}
      {!reach && <Text style={styles.soft}>{t('awayTip')}</Text>}
      {!canCtrl && <Text style={styles.soft}>{t('viewOnly')}</Text>}
    </View>
  )
}

/** Tells once when a bottle that was seen to be poured is full. */
export function useFilled({ reach, data }: Maker, onFilled: () => void) {
  // Out of reach or without a reported process this is -1, which the effect below doesn't
  // remember.
  const process = reach === CONNECTED ? Number(data.output_process ?? -1) : -1
  // Starting at -1 keeps a bottle that was already full when the panel opened from being reported.
  // A lost connection leaves the last process in place, so pouring before the gap and poured after
  // it still count as one filled bottle.
  const before = React.useRef(-1)
  React.useEffect(() => {
    if (process === POURED && before.current === POURING) onFilled()
    if (process >= 0) before.current = process
  }, [process])
}

const styles = StyleSheet.create({
  progress: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 4 },
  ring: { alignItems: 'center', justifyContent: 'center' },
  figure: { color: colours.ink, fontVariant: ['tabular-nums'] },
  state: { fontSize: 16, lineHeight: 22, textAlign: 'center', color: colours.ink },
  soft: { marginTop: 4, fontSize: 14, lineHeight: 20, textAlign: 'center', color: colours.soft },
  alarm: { marginTop: 4, fontSize: 16, lineHeight: 22, textAlign: 'center', color: colours.alarm },
  whose: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingLeft: 20,
    paddingRight: 16,
    borderRadius: 20,
    backgroundColor: '#fff',
  },
  label: { fontSize: 16, color: colours.ink },
  names: { flex: 1, minWidth: 0, textAlign: 'right', fontSize: 16, color: colours.soft },
})
