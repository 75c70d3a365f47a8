import dayjs, { type Dayjs } from 'dayjs'
import { useState } from 'react'
import { useLastDefined } from '@/components/hooks/useLastDefined'
import { ActionSheet } from '@/components/layers/ActionSheet'
import { translate } from '@/config/i18n/translate'

interface Chosen {
  at: Dayjs
  /** The user has chosen the day. Before that, it is the day on which the time is chosen. */
  hasDay?: boolean
}

const join = (day: Dayjs, time: Dayjs) => day.hour(time.hour()).minute(time.minute()).second(time.second())

/**
 * Day and time of a record in a form, at first the current ones. At 00:20, "23:50" most likely means last night: for a
 * time in the future `settle` asks which day is meant, and resolves to undefined if the user cancels.
 */
export function useRecordTime(title: string, given?: Dayjs) {
  const [{ at, hasDay }, choose] = useState<Chosen>(() => ({ at: given ?? dayjs() }))
  const [answer, setAnswer] = useState<{ give: (at?: Dayjs) => void }>()
  const settle = () =>
    at.startOf('minute').isAfter(dayjs())
      ? new Promise<Dayjs | undefined>((give) => setAnswer({ give }))
      : Promise.resolve(at)

  const when = useLastDefined(answer ? at.format('HH:mm') : undefined) ?? ''
  const question = (
    <ActionSheet
      visible={!!answer}
      texts={[title]}
      entries={[
        translate('昨天 {{when}}', { when }),
        translate('今天 {{when}}', { when }),
        translate('CANCEL'),
      ]}
      onPress={(index) => {
        const meant = [at.subtract(1, 'day'), at][index]
        if (meant) choose({ at: meant, hasDay: true })
        answer?.give(meant)
        setAnswer(undefined)
      }}
    />
  )
  return {
    at,
    question,
    settle,
    chooseDay: (day: Dayjs) => choose({ at: join(day, at), hasDay: true }),
    chooseTime: (time: Dayjs) => choose({ at: join(hasDay ? at : dayjs(), time), hasDay }),
  }
}
