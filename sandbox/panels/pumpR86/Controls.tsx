import type { ReactNode } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import { Screen } from '../names.ts'
import { Icon } from './Icon.tsx'
import { colours } from './look.ts'
import { Press } from './Press.tsx'
import type { Translate } from './texts.ts'
import type { Pump } from './usePump.ts'

const { StyleSheet, Text, useWindowDimensions, View } = Screen

const MODES = [1, 2, 3, 4] as const

interface Props {
  pump: Pump
  t: Translate
}

/** Everything the thumb needs, the things needed most the largest and lowest. */
export function Controls({ pump, t }: Props) {
  const { isRunning, hasBegun, may, isOn } = pump
  return (
    <View style={styles.controls}>
      <View style={styles.modes}>
        {MODES.map((mode) => {
          const selected = isOn && !pump.cycle && pump.mode === mode
          const label = t(`mode_${mode}`)
          return (
            <Press
              key={mode}
              label={label}
              selected={selected}
              disabled={!may || !isOn}
              onPress={() => pump.setMode(mode)}
              style={[styles.mode, selected && styles.selected]}
            >
              <Text numberOfLines={1} style={[styles.modeText, selected && styles.lit]}>
                {label}
              </Text>
            </Press>
          )
        })}
      </View>
      <View style={styles.extras}>
        <Extra
          icon="cycle"
          label={t('cycleShort')}
          on={isOn && Boolean(pump.cycle)}
          disabled={!may || !isOn}
          onPress={pump.toggleCycle}
        />
        <Extra icon="light" label={t('light')} on={pump.light} disabled={!may} onPress={pump.toggleLight} />
        <Extra icon="power" label={t(isOn ? 'off' : 'on')} disabled={!may} onPress={pump.togglePower} />
      </View>
      <View style={styles.main}>
        <Round
          label={t('softer')}
          size={92}
          disabled={!pump.canSoften}
          onPress={pump.softer}
          style={styles.softer}
        >
          <Icon name="minus" size={40} colour={colours.text} />
        </Round>
        <Round
          label={t(isRunning ? 'pause' : hasBegun ? 'goOn' : 'start')}
          size={112}
          disabled={!may}
          onPress={pump.toggleStart}
          style={isRunning ? styles.running : styles.start}
        >
          <Icon
            name={isRunning ? 'pause' : 'play'}
            size={52}
            colour={isRunning ? colours.accent : colours.onAccent}
            width={2.4}
          />
        </Round>
        <Round
          label={t('stronger')}
          size={76}
          disabled={!pump.canStrengthen}
          onPress={pump.stronger}
          style={styles.stronger}
        >
          <Icon name="plus" size={32} colour={colours.soft} />
        </Round>
      </View>
    </View>
  )
}

interface ButtonProps {
  label: string
  disabled: boolean
  onPress: () => void
}

interface RoundProps extends ButtonProps {
  /** Across, on a small phone; a larger one has room for more. */
  size: number
  style: StyleProp<ViewStyle>
  children: ReactNode
}

function Round({ label, size, style, children, ...press }: RoundProps) {
  const { height } = useWindowDimensions()
  const width = Math.round(size * Math.min(1.2, Math.max(1, height / 720)))
  return (
    <Press {...press} label={label} style={styles.column}>
      <View style={[styles.round, { width, height: width, borderRadius: width / 2 }, style]}>{children}</View>
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
    </Press>
  )
}

interface ExtraProps extends ButtonProps {
  icon: 'cycle' | 'light' | 'power'
  on?: boolean
}

const Extra = ({ icon, on, label, ...press }: ExtraProps) => (
  <Press {...press} label={label} selected={on} style={[styles.extra, on && styles.selected]}>
    <Icon name={icon} size={20} colour={on ? colours.accent : colours.soft} />
    <Text numberOfLines={1} style={[styles.extraText, on && styles.lit]}>
      {label}
    </Text>
  </Press>
)

const styles = StyleSheet.create({
  controls: { paddingHorizontal: 20, gap: 10 },
  modes: { flexDirection: 'row', padding: 4, borderRadius: 26, backgroundColor: colours.surface },
  mode: { flex: 1, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
  selected: { backgroundColor: colours.raised },
  lit: { color: colours.accent },
  modeText: { fontSize: 15, color: colours.soft },
  extras: { flexDirection: 'row', gap: 8 },
  extra: {
    flex: 1,
    height: 48,
    gap: 6,
    paddingHorizontal: 4,
    borderRadius: 24,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.surface,
  },
  extraText: { fontSize: 13, color: colours.soft },
  main: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'flex-end',
    paddingHorizontal: 4,
  },
  column: { alignItems: 'center', minWidth: 92 },
  round: { alignItems: 'center', justifyContent: 'center' },
  softer: { backgroundColor: colours.raised },
  start: { backgroundColor: colours.accent },
  // A lit disc would shine into the room for as long as the pump runs.
  running: { backgroundColor: colours.ember, borderWidth: 2, borderColor: colours.accent },
  stronger: { borderWidth: 2, borderColor: colours.dim },
  label: { marginTop: 8, fontSize: 15, lineHeight: 20, color: colours.text },
})
