/*
 * Lays out the pump's controls: a row of modes, a row of extras, and three round buttons at the
 * bottom. It holds no state: the `pump` object supplies what is on and what is allowed, and its
 * methods are the handlers. Both kinds of button wrap the common `Button` with `atOnce`, so they
 * act on touch, and the click that follows the touch is ignored.
 */
import type { ReactNode } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import { Button, type Press } from '../parts/Button.tsx'
import { usePanel } from '../parts/context.ts'
import { Icon, type IconName } from '../parts/Icon.tsx'
import { Screen } from '../published.ts'
import { textsIn } from './texts.ts'
import type { Pump } from './usePump.ts'

const { StyleSheet, Text, useWindowDimensions, View } = Screen

/**
 * Each number serves both as the argument of `setMode` and as the end of a text key, such as
 * `mode_1`, so a further mode needs a text as well.
 */
const MODES = [1, 2, 3, 4] as const

/** The pump's buttons. Those that are needed most are the largest and lowest, within reach of the thumb. */
export function Controls({ pump }: { pump: Pump }) {
  const { localeLanguage, look } = usePanel()
  const t = textsIn(localeLanguage)
  // Passed as `value`, not within the label. The label doubles as the test ID, and `Button`
  // ignores touches for about 300 ms after that changes; with the level in it, quick repeated
  // presses of softer or stronger would be lost.
  const level = pump.levels === undefined ? undefined : t('level', { level: pump.levels })
  // For the main button `mayPump` comes before `hasBegun`: it offers pause while the first is
  // true, otherwise to go on if the second is, and otherwise to start. These are different labels,
  // so after each change the button briefly ignores touches.
  const { mayPump, hasBegun, may, canChange, isOn } = pump
  // A mode is marked only while no cycle is set, so the cycle button and a mode are never marked
  // together.
  return (
    <View style={styles.controls}>
      <View style={[styles.modes, { backgroundColor: look.surface }]}>
        {MODES.map((mode) => (
          <Pill
            key={mode}
            label={t(`mode_${mode}`)}
            selected={isOn && !pump.cycle && pump.mode === mode}
            disabled={!canChange}
            onPress={() => pump.setMode(mode)}
          />
        ))}
      </View>
      <View style={styles.extras}>
        <Pill
          icon="cycle"
          label={t('cycleShort')}
          selected={isOn && Boolean(pump.cycle)}
          disabled={!canChange}
          onPress={pump.toggleCycle}
        />
        {pump.light !== undefined && (
          <Pill
            icon="light"
            label={t('light')}
            selected={pump.light}
            disabled={!may || !pump.isKnown}
            onPress={pump.toggleLight}
          />
        )}
        <Pill
          icon="power"
          label={t(pump.mayBeOn ? 'off' : 'on')}
          disabled={!may}
          onPress={pump.togglePower}
        />
      </View>
      <View style={styles.main}>
        <Round
          label={t('softer')}
          value={level}
          size={92}
          disabled={!pump.canSoften}
          onPress={pump.softer}
          style={{ backgroundColor: look.raised }}
        >
          <Icon name="minus" size={40} colour={look.text} />
        </Round>
        <Round
          label={t(mayPump ? 'pause' : hasBegun ? 'goOn' : 'start')}
          size={112}
          disabled={!may}
          onPress={pump.toggleStart}
          // A lit disc would shine into the room for as long as the pump runs.
          style={{
            borderWidth: 2,
            borderColor: look.accent,
            backgroundColor: mayPump ? look.ember : look.accent,
          }}
        >
          <Icon
            name={mayPump ? 'pause' : 'play'}
            size={52}
            colour={mayPump ? look.accent : look.onAccent}
            width={2.4}
          />
        </Round>
        <Round
          label={t('stronger')}
          value={level}
          size={76}
          disabled={!pump.canStrengthen}
          onPress={pump.stronger}
          style={{ borderWidth: 2, borderColor: look.dim }}
        >
          <Icon name="plus" size={32} colour={look.soft} />
        </Round>
      </View>
    </View>
  )
}

interface RoundProps extends Press {
  /** Diameter on a small phone; it grows on larger ones. */
  size: number
  /**
   * Applies to the disc alone; the touch area is the whole column, with the text below the disc.
   */
  style: StyleProp<ViewStyle>
  children: ReactNode
}

function Round({ size, style, children, ...press }: RoundProps) {
  const { height } = useWindowDimensions()
  // The factor is the window height over 720, kept between 1 and 1.2. For a size of 112, a height
  // of 640 gives 112, 800 gives 124, and from 864 on it stays at 134.
  const width = Math.round(size * Math.min(1.2, Math.max(1, height / 720)))
  return (
    <Button {...press} atOnce style={styles.column}>
      <View style={[styles.round, { width, height: width, borderRadius: width / 2 }, style]}>{children}</View>
      <Text numberOfLines={1} style={[styles.label, { color: usePanel().look.text }]}>
        {press.label}
      </Text>
    </Button>
  )
}

/** A button for a mode or, with an icon, for something else. */
function Pill({ icon, ...press }: Press & { icon?: IconName }) {
  const { look } = usePanel()
  // Buttons without a `selected` prop, such as the one for power, look like unselected ones.
  const colour = press.selected ? look.accent : look.soft
  const ground = press.selected ? look.raised : look.surface
  return (
    <Button {...press} atOnce style={[styles.pill, icon && styles.wide, { backgroundColor: ground }]}>
      {icon && <Icon name={icon} size={20} colour={colour} />}
      <Text numberOfLines={1} style={{ fontSize: icon ? 13 : 15, color: colour }}>
        {press.label}
      </Text>
    </Button>
  )
}

/**
 * The smallest disc, of 76, is narrower than the column's minimum width, so its touch area is
 * wider than the disc. Aligning the columns at their lower end keeps the three labels on one line
 * although the discs differ in height.
 */
const styles = StyleSheet.create({
  controls: { paddingHorizontal: 20, gap: 10 },
  modes: { flexDirection: 'row', padding: 4, borderRadius: 26 },
  extras: { flexDirection: 'row', gap: 8 },
  pill: {
    flex: 1,
    height: 46,
    gap: 6,
    paddingHorizontal: 4,
    borderRadius: 23,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
  },
  // As wide as its text needs.
  wide: { flexBasis: 'auto' },
  main: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'flex-end',
    paddingHorizontal: 4,
  },
  column: { alignItems: 'center', minWidth: 92 },
  round: { alignItems: 'center', justifyContent: 'center' },
  label: { marginTop: 8, fontSize: 15, lineHeight: 20 },
})
