/*
 * Draws the signs of connection and battery from three fields of the pump's state, without any
 * state of its own. An undefined battery leaves its part out, whereas 0 is shown. Charge and
 * charging are read out as one label, so the bolt needs no words of its own.
 */
import { usePanel } from '../parts/context.ts'
import { Icon } from '../parts/Icon.tsx'
import { Screen } from '../published.ts'
import { textsIn } from './texts.ts'
import type { Pump } from './usePump.ts'

const { StyleSheet, Text, View } = Screen

/** Shows whether the pump is connected, and its battery level. */
export function StatusIcons({ pump: { isReached, battery, isCharging } }: { pump: Pump }) {
  const { localeLanguage, look } = usePanel()
  const t = textsIn(localeLanguage)
  return (
    <View style={styles.signs}>
      <Icon name="bluetooth" size={20} colour={isReached ? look.accent : look.dim} />
      {battery !== undefined && (
        <View
          accessible
          accessibilityLabel={`${t('battery', { share: battery })}${isCharging ? ` ${t('charging')}` : ''}`}
          style={styles.signs}
        >
          {isCharging && <Icon name="bolt" size={16} colour={look.accent} />}
          <Text style={[styles.battery, { color: battery <= 15 ? look.accent : look.soft }]}>
            {`${battery}%`}
          </Text>
        </View>
      )}
    </View>
  )
}

/**
 * Figures of equal width keep the row from shifting as the percentage changes.
 */
const styles = StyleSheet.create({
  signs: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  battery: { fontSize: 15, fontVariant: ['tabular-nums'] },
})
