/*
 * Lists the maker's switches for the menu and sends a command when one is turned.
 */
import { CONNECTED } from '../../members.ts'
import { type PanelProps, Screen } from '../../names.ts'
import { SwitchRow } from '../parts.tsx'
import type { TextKey, Translate } from '../texts.ts'
import type { Maker } from './Making.tsx'

const { StyleSheet, View } = Screen

/**
 * The first entry is both the property that is read and the name that is sent, the second the key
 * of the label.
 */
const SWITCHES: [name: string, label: TextKey][] = [
  ['switch', 'power'],
  ['boiling', 'boiling'],
  ['mute', 'mute'],
  ['night_mode', 'night'],
]

interface Props {
  maker: Maker
  screenProps: PanelProps['screenProps']
  t: Translate
}

/** What is wanted less often. */
export function More({ maker: { data, reach }, screenProps, t }: Props) {
  const { callService, canCtrl, templateComponents } = screenProps
  // Power has a row even before the maker reports anything; the others appear once their property
  // is in the data. A value that isn't exactly true shows as off, which covers a missing one.
  return (
    <View style={styles.card}>
      {SWITCHES.filter(([name]) => name in data || name === 'switch').map(([name, label]) => (
        <SwitchRow
          key={name}
          isLast
          kit={templateComponents}
          label={t(label)}
          style={styles.row}
          disabled={!canCtrl || reach !== CONNECTED}
          value={data[name] === true}
          onValueChange={(on) => callService('sendCmd', { [name]: on })}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  card: { marginBottom: 12, borderRadius: 16, backgroundColor: '#fff', overflow: 'hidden' },
  // As high and as far in as the menu's own rows.
  row: { paddingHorizontal: 16, paddingVertical: 13 },
})
