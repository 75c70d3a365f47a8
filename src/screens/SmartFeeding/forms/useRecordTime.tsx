import dayjs, { type Dayjs } from 'dayjs'
import { useState } from 'react'
import { useLastDefined } from '@/components/hooks/useLastDefined'
import { ActionSheet } from '@/components/layers/ActionSheet'
import { translate } from '@/config/i18n/translate'

interface Chosen {
  at: Dayjs
  /** Until somebody chooses the day, it is the one on which they choose the time. */
  hasDay?: boolean
}

const join = (day: Dayjs, time: Dayjs) => day.hour(time.hour()).minute(time.minute()).second(time.second())

/**
 * When something was, as a form chooses it: now at first. At 00:20, "23:50" was last night, most likely: `settle` asks
 * about a time of today that is still to come, and gives nothing when nobody answers.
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
