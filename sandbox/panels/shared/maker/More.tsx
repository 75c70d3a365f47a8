import { CONNECTED } from '../../members.ts'
import { type PanelProps, Screen } from '../../names.ts'
import type { TextKey, Translate } from '../texts.ts'
import type { Maker } from './Making.tsx'
import { Sheet } from './Sheet.tsx'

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
  onClose: () => void
}

/** What is wanted less often, and the ways to the appliance's other pages. */
export function More({ maker: { data, reach }, screenProps, t, onClose }: Props) {
  const { callService, canCtrl, templateComponents } = screenProps
  const { ListItem, Switch } = templateComponents
  const groups = callService('getUniversalMenu') as { id: string; title: string; onPress: () => void }[][]
  return (
    <Sheet title={t('moreOptions')} t={t} onClose={onClose}>
      <View style={styles.card}>
        {SWITCHES.filter(([name]) => name in data || name === 'switch').map(
          ([name, label], i, { length }) => (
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
          ),
        )}
      </View>
      {groups.map((group) => (
        <View key={group[0]?.id} style={styles.card}>
          {group.map(({ id, title, onPress }, i) => (
            <ListItem
              key={id}
              arrow
              noBorderBottom={i === group.length - 1}
              onPress={() => {
                onClose()
                onPress()
              }}
            >
              {title}
            </ListItem>
          ))}
        </View>
      ))}
    </Sheet>
  )
}

const styles = StyleSheet.create({
  card: { borderRadius: 20, backgroundColor: '#fff', overflow: 'hidden' },
})
