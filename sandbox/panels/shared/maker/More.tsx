import { CONNECTED } from '../../members.ts'
import { type PanelProps, Screen } from '../../names.ts'
import type { TextKey, Translate } from '../texts.ts'
import type { Maker } from './Making.tsx'

const { StyleSheet, View } = Screen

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
  const { ListItem, Switch } = templateComponents
  return (
    <View style={styles.card}>
      {SWITCHES.filter(([name]) => name in data || name === 'switch').map(([name, label], i, { length }) => (
        <ListItem
          key={name}
          noBorderBottom={i === length - 1}
          extra={
            <Switch
              accessibilityLabel={t(label)}
              disabled={!canCtrl || reach !== CONNECTED}
              value={data[name] === true}
              onValueChange={(on: boolean) => callService('sendCmd', { [name]: on })}
            />
          }
        >
          {t(label)}
        </ListItem>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  card: { marginBottom: 12, borderRadius: 16, backgroundColor: '#fff', overflow: 'hidden' },
})
