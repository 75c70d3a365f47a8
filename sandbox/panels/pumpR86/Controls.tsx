import type { ReactNode } from 'react'
import { Screen } from '../names.ts'
import { Icon } from './Icon.tsx'
import { colours } from './look.ts'
import { Press } from './Press.tsx'
import type { Translate } from './texts.ts'
import type { Pump } from './usePump.ts'

const { StyleSheet, Text, View } = Screen

const MODES = [1, 2, 3, 4]

interface Props {
  pump: Pump
  t: Translate
}

/** Everything the thumb needs, the things needed most the largest and lowest. */
export const Controls = ({ pump, t }: Props) => (
  <View style={styles.controls}>
    <View style={styles.modes}>
      {MODES.map((mode) => {
        const selected = pump.isOn && !pump.cycle && pump.mode === mode
        const label = t(`mode_${mode}` as 'mode_1')
        return (
          <Press
            key={mode}
            label={label}
            selected={selected}
            disabled={!pump.may || !pump.isOn}
            onPress={() => pump.setMode(mode)}
            style={[styles.mode, selected && styles.selected]}
          >
            <Text numberOfLines={1} style={[styles.modeText, selected && { color: colours.accent }]}>
              {label}
            </Text>
          </Press>
        )
      })}
    </View>
    <View style={styles.extras}>
      <Extra
        icon="cycle"
        label={t('cycle')}
        on={Boolean(pump.cycle)}
        disabled={!pump.may || !pump.isOn}
        onPress={pump.toggleCycle}
      />
      <Extra
        icon="light"
        label={t('light')}
        on={pump.light}
        disabled={!pump.may}
        onPress={pump.toggleLight}
      />
      <Extra
        icon="power"
        label={t('off')}
        on={false}
        disabled={!pump.may || !pump.isOn}
        onPress={pump.togglePower}
      />
    </View>
    <View style={styles.main}>
      <Round label={t('softer')} disabled={!pump.canSoften} onPress={pump.softer} style={styles.softer}>
        <Icon name="minus" size={40} colour={colours.text} />
      </Round>
      <Round
        label={t(pump.isRunning ? 'pause' : pump.hasBegun ? 'goOn' : 'start')}
        disabled={!pump.may}
        onPress={pump.toggleStart}
        style={styles.start}
      >
        <Icon name={pump.isRunning ? 'pause' : 'play'} size={52} colour={colours.onAccent} width={2.4} />
      </Round>
      <Round
        label={t('stronger')}
        disabled={!pump.canStrengthen}
        onPress={pump.stronger}
        style={styles.stronger}
      >
        <Icon name="plus" size={32} colour={colours.soft} />
      </Round>
    </View>
  </View>
)

interface ButtonProps {
  label: string
  disabled: boolean
  onPress: () => void
}

const Round = ({
  label,
  style,
  children,
  ...press
}: ButtonProps & { style: object; children: ReactNode }) => (
  <Press {...press} label={label} style={styles.column}>
    <View style={[styles.round, style]}>{children}</View>
    <Text numberOfLines={1} style={styles.label}>
      {label}
    </Text>
  </Press>
)

const Extra = ({
  icon,
  on,
  label,
  ...press
}: ButtonProps & { icon: 'cycle' | 'light' | 'power'; on: boolean }) => (
  <Press {...press} label={label} selected={on} style={[styles.extra, on && styles.selected]}>
    <Icon name={icon} size={20} colour={on ? colours.accent : colours.soft} />
    <Text numberOfLines={1} style={[styles.extraText, on && { color: colours.accent }]}>
      {label}
    </Text>
  </Press>
)

const styles = StyleSheet.create({
  controls: { paddingHorizontal: 16, gap: 10 },
  modes: { flexDirection: 'row', padding: 4, borderRadius: 26, backgroundColor: colours.surface },
  mode: { flex: 1, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
  selected: { backgroundColor: colours.raised },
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
  softer: { width: 92, height: 92, borderRadius: 46, backgroundColor: colours.raised },
  start: { width: 112, height: 112, borderRadius: 56, backgroundColor: colours.accent },
  stronger: { width: 76, height: 76, borderRadius: 38, borderWidth: 2, borderColor: colours.dim },
  label: { marginTop: 8, fontSize: 15, lineHeight: 20, color: colours.text },
})
