/*
 * Lists an appliance's timers and edits one of them. `Timers` loads the list and hands a tapped
 * timer, or `{}` for a new one, to `onEdit`; `TimerForm` keeps a draft of it and calls `onDone`
 * once the app has saved or deleted it. Changes in both go through `useChange`, which reports a
 * failure to the user and tells the caller whether to go on.
 */
import type { DeviceTimerItem } from '../../../src/services/deviceTimers.ts'
import { Action, Button, Choice } from '../parts/Button.tsx'
import { usePanel } from '../parts/context.ts'
import { Remove } from '../parts/Question.tsx'
import { Card, Row } from '../parts/rows.tsx'
import { RequestState, useRequest } from '../parts/useRequest.tsx'
import { React, Screen } from '../published.ts'
import type { EditedTimer } from './MenuButton.tsx'
import { type MenuText, textsIn } from './texts.ts'

const { StyleSheet, Text, View } = Screen

const DAYS = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun']

/** Calls the app, and shows a message when the call fails. */
function useChange() {
  const { callService, localeLanguage } = usePanel()
  return async (name: string, ...args: unknown[]): Promise<boolean> => {
    // The result is returned even after a failure, so callers must look at it before they close
    // anything.
    const { success } = await callService(name, ...args)
    if (!success) callService('toast', 'error', textsIn(localeLanguage)('failed'))
    return success
  }
}

/** The appliance's timers, which also work when the phone isn't near. */
export function Timers({ onEdit }: { onEdit: (timer: EditedTimer) => void }) {
  const { callService, localeLanguage, look, templateComponents } = usePanel()
  const t = textsIn(localeLanguage)
  const timers = useRequest<DeviceTimerItem[]>(() => callService('timingQuery'))
  const change = useChange()
  /** The switches that somebody has touched, until the servers have answered. */
  const [pending, setPending] = React.useState<Record<string, boolean | undefined>>({})
  // Entries with a digit are shown as they come; the others are keys of the menu's texts, so
  // `['MON', 'WED']` becomes "Mon Wed" in English.
  const daysText = (timer: DeviceTimerItem) =>
    timer.repeatText.map((text) => (/\d/.test(text) ? text : t(text as MenuText))).join(' ')
  return (
    <>
      {!timers.data && <RequestState of={timers} />}
      {timers.data?.length === 0 && <Text style={[styles.none, { color: look.soft }]}>{t('noTimers')}</Text>}
      {timers.data?.map((timer) => (
        <Card key={timer.id}>
          <View style={styles.timer}>
            <Button
              label={t('timerAt', { time: timer.timeText })}
              onPress={() => onEdit(timer)}
              style={styles.texts}
            >
              <Text style={[styles.time, { color: look.text }]}>{timer.timeText}</Text>
              <Text style={{ fontSize: 14, lineHeight: 20, color: look.soft }}>
                {`${t(timer.attrs.switch ? 'turnOn' : 'turnOff')} · ${daysText(timer)}`}
              </Text>
            </Button>
            <templateComponents.Switch
              accessibilityLabel={t('timerAt', { time: timer.timeText })}
              value={pending[timer.id] ?? timer.enabled}
              onValueChange={async (enabled: boolean) => {
                // The switch shows the new position at once, since `pending` goes before
                // `timer.enabled`.
                setPending((others) => ({ ...others, [timer.id]: enabled }))
                await change('timingUpdate', { ...timer, enabled, remark: '' })
                // The list is loaded before the pending value is dropped; the other way round, the
                // switch would jump back to the old position for a moment. After a failed update,
                // this is also what returns it to the servers' state.
                await timers.load()
                // Clears only its own value. If somebody switches on and then off again quickly,
                // the first call finds `false` instead of its `true` and leaves the later choice
                // in place.
                setPending((now) => (now[timer.id] === enabled ? { ...now, [timer.id]: undefined } : now))
              }}
            />
          </View>
        </Card>
      ))}
      {timers.data && <Action label={t('newTimer')} onPress={() => onEdit({})} />}
    </>
  )
}

interface FormProps {
  timer: EditedTimer
  onDone: () => void
}

export function TimerForm({ timer, onDone }: FormProps) {
  const { localeLanguage, templateComponents } = usePanel()
  const t = textsIn(localeLanguage)
  const change = useChange()
  const [isPicking, setPicking] = React.useState(false)
  // These states take the timer's values only when the form is mounted; from then on they are a
  // draft, and `timer` stays unchanged. A new timer starts at 07:00.
  const [time, setTime] = React.useState(timer.time ?? { hours: 7, min: 0 })
  // Only an explicit `false` means turning off, so a new timer without `attrs` turns the appliance
  // on.
  const [turnsOn, setTurnsOn] = React.useState(timer.attrs?.switch !== false)
  const [days, setDays] = React.useState(DAYS.filter((day) => timer.repeat?.includes(day)))

  // After a failure the form stays open with everything that was entered.
  const closeAfter = async (done: Promise<boolean>) => {
    if (await done) onDone()
  }
  // The spread keeps the fields that the form doesn't show, the id among them. Saving also enables
  // a timer that was switched off. Without chosen days `join` gives an empty text, and `none` is
  // sent instead.
  const save = () =>
    closeAfter(
      change(timer.id ? 'timingUpdate' : 'timingCreate', {
        ...timer,
        attrs: { ...timer.attrs, switch: turnsOn },
        enabled: true,
        time,
        date: '',
        repeat: days.join() || 'none',
        remark: '',
      }),
    )
  // Filtering `DAYS` keeps the order of the week, whatever the order of taps: with `wed` chosen, a
  // tap on `mon` gives `mon,wed` when saved.
  const toggle = (day: string) =>
    setDays(DAYS.filter((one) => (one === day ? !days.includes(one) : days.includes(one))))
  // Pads both parts to two digits: 7 and 0 become `07:00`.
  const clock = [time.hours, time.min].map((part) => String(part).padStart(2, '0')).join(':')
  return (
    <>
      <Card>
        <Row label={t('time')} value={clock} onPress={() => setPicking(true)} />
        <View style={styles.choices}>
          {[true, false].map((on) => (
            <Choice
              key={String(on)}
              label={t(on ? 'turnOn' : 'turnOff')}
              selected={turnsOn === on}
              onPress={() => setTurnsOn(on)}
            />
          ))}
        </View>
        <View style={styles.choices}>
          <Choice label={t('once')} selected={!days.length} onPress={() => setDays([])} />
          {DAYS.map((day) => (
            <Choice
              key={day}
              label={t(day.toUpperCase() as MenuText)}
              selected={days.includes(day)}
              onPress={() => toggle(day)}
            />
          ))}
        </View>
      </Card>
      <Action label={t('save')} onPress={save} />
      {timer.id && (
        <Remove
          title={t('removeTimer')}
          text={t('removeTimerTip', { time: timer.timeText })}
          onPress={() => closeAfter(change('timingDelete', timer.id))}
        />
      )}
      <templateComponents.BottomTimePicker
        visible={isPicking}
        value={[time.hours, time.min]}
        title={t('time')}
        onClose={() => setPicking(false)}
        onConfirm={([hours, min]: number[]) => {
          setTime({ hours, min })
          setPicking(false)
        }}
      />
    </>
  )
}

const styles = StyleSheet.create({
  none: { padding: 16, textAlign: 'center', fontSize: 15, lineHeight: 22 },
  timer: { flexDirection: 'row', alignItems: 'center', paddingRight: 20 },
  texts: { flex: 1, minWidth: 0, paddingVertical: 10, paddingLeft: 20 },
  time: { fontSize: 24, lineHeight: 32, fontVariant: ['tabular-nums'] },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingHorizontal: 12, paddingBottom: 12 },
})
