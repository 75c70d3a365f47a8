import dayjs, { type Dayjs } from 'dayjs'
import { useState } from 'react'
import { useLast } from '@/components/hooks/useLast'
import { ActionSheet } from '@/components/layers/ActionSheet'
import { translate } from '@/config/i18n/translate'

interface Question {
  at: Dayjs
  answer: (at?: Dayjs) => void
}

/**
 * At 00:20, "23:50" was last night, most likely: `meant` asks about a time of today that is still to come, and gives
 * nothing when nobody chooses.
 */
export function useMeantDay(title: string) {
  const [question, setQuestion] = useState<Question>()
  const meant = (at: Dayjs) =>
    at.startOf('minute').isAfter(dayjs())
      ? new Promise<Dayjs | undefined>((answer) => setQuestion({ at, answer }))
      : Promise.resolve(at)

  const at = useLast(question)?.at ?? dayjs()
  const when = at.format('HH:mm')
  const sheet = (
    <ActionSheet
      visible={!!question}
      texts={[title]}
      entries={[
        translate('昨天 {{when}}', { when }),
        translate('今天 {{when}}', { when }),
        translate('CANCEL'),
      ]}
      onPress={(index) => {
        question?.answer([at.subtract(1, 'day'), at][index])
        setQuestion(undefined)
      }}
    />
  )
  return [meant, sheet] as const
}
