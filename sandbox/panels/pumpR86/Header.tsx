/*
 * Lays out the row above the panel: the way back, the name, the signs of connection and battery,
 * and the menu. It keeps no state and draws what `pump` holds at each render. The battery is left
 * out only while its share is undefined, so an empty one still reads 0%. From 15% down its figure
 * takes the accent colour, which wins because it comes later in the style list.
 */
import { dark } from '../menu/look.ts'
import { MenuButton } from '../menu/MenuButton.tsx'
import { type PanelProps, Screen } from '../names.ts'
import { Icon } from './Icon.tsx'
import { colours } from './look.ts'
import { Press } from './Press.tsx'
import type { Translate } from './texts.ts'
import type { Pump } from './usePump.ts'

const { StyleSheet, Text, View } = Screen

/**
 * `screenProps` comes with `PanelProps` and is only handed on to the menu button.
 */
interface Props extends PanelProps {
  pump: Pump
  t: Translate
  name: string
  onBack: () => void
}

/** The way back stands here, out of reach of whatever covers the panel. */
export const Header = ({ pump, t, name, onBack, screenProps }: Props) => (
  <View style={styles.header}>
    <Press label={t('back')} onPress={onBack} style={styles.back}>
      <Icon name="back" colour={colours.text} />
    </Press>
    <Text numberOfLines={1} style={styles.name}>
      {name}
    </Text>
    <View style={styles.signs}>
      <Icon name="bluetooth" size={20} colour={pump.isReached ? colours.accent : colours.dim} />
      {pump.battery !== undefined && (
        <View
          accessible
          accessibilityLabel={`${t('battery', { share: pump.battery })}${pump.isCharging ? ` ${t('charging')}` : ''}`}
          style={styles.signs}
        >
          {pump.isCharging && <Icon name="bolt" size={16} colour={colours.accent} />}
          <Text style={[styles.battery, pump.battery <= 15 && { color: colours.accent }]}>
            {`${pump.battery}%`}
          </Text>
        </View>
      )}
    </View>
    <MenuButton screenProps={screenProps} look={dark} />
  </View>
)

/**
 * The name takes the width that the others leave; `minWidth: 0` lets a long one be cut to its
 * single line instead of pushing the signs out.
 */
const styles = StyleSheet.create({
  header: { height: 52, flexDirection: 'row', alignItems: 'center' },
  back: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center' },
  name: { flex: 1, minWidth: 0, fontSize: 17, color: colours.soft },
  signs: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  battery: { fontSize: 15, color: colours.soft, fontVariant: ['tabular-nums'] },
})
