/*
 * Lets the user tick days and hands them on as a comma-separated string of indexes in
 * `REPEAT_TYPES`. The page works for two callers: with `onSave` it starts from `repeat`, returns
 * the days through the callback and has its button at the bottom. Without it, the days are read
 * from and written to the scene's cache, and the button is in the header.
 */
import { useState } from 'react'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { useLeave } from '@/components/hooks/useLeave'
import { Card, CardPage } from '@/components/rows/Card'
import { ChoiceRow } from '@/components/rows/ChoiceRow'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { REPEAT_TYPES } from '@/services/scenes/repeat'
import { useStore } from '@/stores/context'

interface Params {
  repeat: string | number
  /** Receives the days; without it they go into the scene that is being edited. */
  onSave: (repeat: string) => void
}

/** Chooses days of the week; none means just once. */
export default function SceneRepeat({ route }: ScreenProps<Params>) {
  const { repeat, onSave } = route.params ?? {}
  const { scenes } = useStore()
  const leave = useLeave()
  // Keeps only parts that are valid indexes, so "1,3" ticks two days, while "-1" and an empty
  // string tick none. This runs once, so later changes of the parameter or the cache don't reset
  // the ticks.
  const [days, setDays] = useState(() =>
    String((onSave ? repeat : scenes.cache.repeat) ?? '')
      .split(',')
      .filter((day) => day in REPEAT_TYPES),
  )
  // Sorting keeps the result independent of the order of taps: ticking 3 after 1 and 5 gives 1, 3,
  // 5. Comparing as text is enough for one-digit indexes.
  const toggle = (day: string) =>
    setDays(days.includes(day) ? days.filter((other) => other !== day) : [...days, day].sort())
  const save = () => {
    // "-1" stands for no day. The filter above drops it, so on the next opening no row is ticked.
    const chosen = days.join(',') || '-1'
    if (onSave) onSave(chosen)
    else scenes.update({ cache: { ...scenes.cache, repeat: chosen, path: 3 } })
    leave()
  }
  // With `onSave` the title is false, since the button in the footer saves then.
  useHeaderButton('OK', !onSave && translate('OK'), save)
  return (
    <CardPage footer={onSave && <FormSubmitButton title={translate('SAVE')} onPress={save} />}>
      <Card title={translate('THE_DEFAULT_IS_ONLY_ONE_EXECUTION')}>
        {REPEAT_TYPES.map(({ id }, i) => {
          // The index is the stored value, so reordering `REPEAT_TYPES` would change the meaning
          // of scenes already saved.
          const day = String(i)
          return (
            <ChoiceRow
              key={id}
              label={translate(id)}
              checked={days.includes(day)}
              onPress={() => toggle(day)}
            />
          )
        })}
      </Card>
    </CardPage>
  )
}
