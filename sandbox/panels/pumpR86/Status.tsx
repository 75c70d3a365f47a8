/*
 * Measures the room it is given, fits the largest dial into it and writes the pump's state in the
 * middle. `Status` decides the size and how many arcs are lit; `DialText` picks one of three
 * contents: state unknown, pump off, or pump on. Both only read `pump`, and send no commands.
 */
import { usePanel } from '../parts/context.ts'
import { React, Screen } from '../published.ts'
import { Dial } from './Dial.tsx'
import { textsIn } from './texts.ts'
import type { Pump } from './usePump.ts'

const { Image, StyleSheet, Text, View } = Screen

interface Props {
  /** The picture of a pump that is off. */
  asleep: string
  pump: Pump
}

/** The dial with the pump's working time, mode and level. */
export function Status({ asleep, pump }: Props) {
  // Zero until the first layout reports the real room.
  const [place, setPlace] = React.useState({ width: 0, height: 0 })
  // Leaves a margin and stops at 380: a place of 390 by 300 gives the least of 350, 292 and 380,
  // so 292. Before the first layout it is -40, and no dial is drawn.
  const size = Math.min(place.width - 40, place.height - 8, 380)
  return (
    <View style={styles.place} onLayout={({ nativeEvent }) => setPlace(nativeEvent.layout)}>
      {size > 0 && (
        <Dial
          size={size}
          level={pump.isKnown && pump.isOn && !pump.isResting ? pump.level : 0}
          highest={pump.highest}
        >
          <DialText asleep={asleep} pump={pump} size={size} />
        </Dial>
      )}
    </View>
  )
}

/**
 * Headline and time grow with the dial, while small text stays at 15 to remain readable. The
 * widths are shares of `size`, so that lines wrap inside the ring.
 */
function DialText({ asleep, pump, size }: Props & { size: number }) {
  const { localeLanguage, look, templateComponents } = usePanel()
  const { TextWithFamily, pumpIslandFormat } = templateComponents
  const t = textsIn(localeLanguage)
  const small = { fontSize: 15, lineHeight: 21, maxWidth: size * 0.7, color: look.soft }
  const large = { fontSize: size * 0.08, lineHeight: size * 0.11, maxWidth: size * 0.8, color: look.text }
  // Has to come before the question whether the pump is on: with no data `isOn` is false too, and
  // a pump out of reach would be shown as off.
  if (!pump.isKnown) {
    return (
      <>
        <Text style={[styles.headline, large]}>{t(pump.isComing ? 'connecting' : 'away')}</Text>
        {!pump.isComing && <Text style={[styles.soft, small]}>{t('awayTip')}</Text>}
      </>
    )
  }
  // A fault takes the place of the tip, and the tip is only for those who may control the pump,
  // since it tells them to press Start.
  if (!pump.isOn) {
    return (
      <>
        <Image source={{ uri: asleep }} style={{ width: size * 0.4, height: size * 0.4 }} />
        <Text style={[styles.headline, large]}>{t('isOff')}</Text>
        {pump.isFaulty ? (
          <Text style={[styles.soft, small, { color: look.text }]}>{t('faulty')}</Text>
        ) : (
          pump.may && <Text style={[styles.soft, small]}>{t('offTip')}</Text>
        )}
      </>
    )
  }
  // The cast only satisfies the type of `t`; the real key follows the mode, so mode 3 reads
  // `mode_3`. A mode without a text would show its key.
  const mode = t(`mode_${pump.mode}` as 'mode_1')
  // Within a cycle the headline names the cycle, and the mode moves to the line below while the
  // pump runs, as in “Step 2 of 5 · Express”.
  const { cycle } = pump
  return (
    <>
      <Text style={[styles.headline, large]}>{cycle ? t('cycle') : mode}</Text>
      <TextWithFamily
        fontFamily="MLT"
        numberOfLines={1}
        style={[styles.time, { color: look.text, fontSize: size * 0.235, lineHeight: size * 0.27 }]}
      >
        {pumpIslandFormat.formatPumpWorkTime(pump.seconds)}
      </TextWithFamily>
      {pump.levels !== undefined && (
        <Text style={[styles.headline, large, { color: look.accent }]}>
          {pump.isResting ? t('resting') : t('level', { level: pump.levels })}
        </Text>
      )}
      {pump.isFaulty ? (
        <Text style={[styles.soft, small, { color: look.text }]}>{t('faulty')}</Text>
      ) : (
        <Text style={[styles.soft, small]}>
          {cycle && pump.isRunning ? t('step', { ...cycle, mode }) : t(situation(pump))}
        </Text>
      )}
      {pump.reached < pump.pumps && (
        <Text style={[styles.soft, small]}>{t('reached', { reached: pump.reached, pumps: pump.pumps })}</Text>
      )}
    </>
  )
}

/**
 * Running is tested first, because a running session may also count as begun and would otherwise
 * read as paused. The results are keys of the texts.
 */
function situation({ isRunning, hasBegun }: Pump) {
  if (isRunning) return 'running'
  return hasBegun ? 'paused' : 'ready'
}

const styles = StyleSheet.create({
  place: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  headline: { fontWeight: '600', textAlign: 'center' },
  time: { fontVariant: ['tabular-nums'] },
  soft: { marginTop: 4, textAlign: 'center' },
})
