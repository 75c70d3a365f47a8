import type { DeviceTimerItem } from '../../../src/services/deviceTimers.ts'
import { type PanelProps, React, Screen } from '../names.ts'
import type { MenuLook } from './look.ts'
import { Card, Row } from './Row.tsx'
import type { MenuText, MenuTranslate } from './texts.ts'

const { Pressable, ScrollView, StyleSheet, Text, View } = Screen

const DAYS = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun']

interface Props extends PanelProps {
  look: MenuLook
  t: MenuTranslate
  onBack: () => void
}

interface ChoiceProps {
  look: MenuLook
  label: string
  selected: boolean
  onPress: () => void
}

const Choice = ({ look, label, selected, onPress }: ChoiceProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityState={{ selected }}
    onPress={onPress}
    style={[styles.choice, { backgroundColor: selected ? look.accent : look.ground }]}
  >
    <Text style={{ fontSize: 15, lineHeight: 22, color: selected ? look.onAccent : look.text }}>{label}</Text>
  </Pressable>
)

/** What the appliance does at its hour, whether the phone is near or not. */
export function Timers({ screenProps, look, t, onBack }: Props) {
  const { callService, templateComponents } = screenProps
  const { BottomTimePicker, Switch } = templateComponents
  const [timers, setTimers] = React.useState<DeviceTimerItem[]>()
  const [isPicking, setPicking] = React.useState(false)
  const [time, setTime] = React.useState([7, 0])
  const [turnsOn, setTurnsOn] = React.useState(true)
  const [days, setDays] = React.useState<string[]>([])

  const load = async () => setTimers(((await callService('timingQuery')) as any).data)
  React.useEffect(() => void load(), [])
  const change = async (work: unknown) => {
    const { success }: any = await work
    if (!success) callService('toast', 'error', t('failed'))
    await load()
  }

  const written = (entry: DeviceTimerItem) =>
    entry.repeatText.map((text) => (/\d/.test(text) ? text : t(text as MenuText))).join(' ')
  const save = () =>
    change(
      callService('timingCreate', {
        attrs: { switch: turnsOn },
        enabled: true,
        time: { hours: time[0], min: time[1] },
        date: '',
        repeat: days.join() || 'none',
        remark: '',
      }),
    )
  const toggle = (day: string) =>
    setDays(DAYS.filter((one) => (one === day ? !days.includes(one) : days.includes(one))))
  const clock = time.map((part) => String(part).padStart(2, '0')).join(':')

  return (
    <ScrollView>
      <Row look={look} label={`‹ ${t('timers')}`} onPress={onBack} />
      <Card look={look}>
        {timers?.length === 0 && <Text style={[styles.none, { color: look.soft }]}>{t('noTimers')}</Text>}
        {timers?.map((entry) => (
          <View key={entry.id} style={styles.timer}>
            <View style={{ flex: 1, minWidth: 0 }}>
              <Text style={[styles.time, { color: look.text }]}>{entry.timeText}</Text>
              <Text style={{ fontSize: 14, lineHeight: 20, color: look.soft }}>
                {`${t(entry.attrs.switch ? 'turnOn' : 'turnOff')} · ${written(entry)}`}
              </Text>
            </View>
            <Switch
              accessibilityLabel={t('timerAt', { time: entry.timeText })}
              value={entry.enabled}
              onValueChange={(enabled: boolean) =>
                change(callService('timingUpdate', { ...entry, enabled, remark: '' }))
              }
            />
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={t('removeTimer', { time: entry.timeText })}
              onPress={() => change(callService('timingDelete', entry.id))}
              style={styles.remove}
            >
              <Text style={{ fontSize: 22, lineHeight: 28, color: look.alarm }}>×</Text>
            </Pressable>
          </View>
        ))}
      </Card>
      <Card look={look}>
        <Row look={look} label={t('time')} value={clock} onPress={() => setPicking(true)} />
        <View style={styles.choices}>
          {[true, false].map((on) => (
            <Choice
              key={String(on)}
              look={look}
              label={t(on ? 'turnOn' : 'turnOff')}
              selected={turnsOn === on}
              onPress={() => setTurnsOn(on)}
            />
          ))}
        </View>
        <View style={styles.choices}>
          <Choice look={look} label={t('once')} selected={!days.length} onPress={() => setDays([])} />
          {DAYS.map((day) => (
            <Choice
              key={day}
              look={look}
              label={t(day.toUpperCase() as MenuText)}
              selected={days.includes(day)}
              onPress={() => toggle(day)}
            />
          ))}
        </View>
        <Pressable
          accessibilityRole="button"
          onPress={save}
          style={[styles.save, { backgroundColor: look.accent }]}
        >
          <Text style={{ fontSize: 17, lineHeight: 24, fontWeight: '600', color: look.onAccent }}>
            {t('newTimer')}
          </Text>
        </Pressable>
      </Card>
      <BottomTimePicker
        visible={isPicking}
        value={time}
        title={t('time')}
        onClose={() => setPicking(false)}
        onConfirm={(chosen: number[]) => {
          setTime(chosen)
          setPicking(false)
        }}
      />
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  none: { padding: 16, textAlign: 'center', fontSize: 15, lineHeight: 22 },
  timer: { flexDirection: 'row', alignItems: 'center', paddingVertical: 10, paddingLeft: 16, gap: 8 },
  time: { fontSize: 24, lineHeight: 32, fontVariant: ['tabular-nums'] },
  remove: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingHorizontal: 16, paddingBottom: 12 },
  choice: { minHeight: 40, paddingHorizontal: 14, borderRadius: 20, justifyContent: 'center' },
  save: {
    height: 48,
    marginHorizontal: 16,
    marginBottom: 16,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
