/*
 * Shows a list of options for a profile field and saves the tapped one at once, without a confirm
 * button. The caller decides through isChosen which row is marked and through changes what a value
 * means for the profile, so this page knows no field by name.
 */
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { Card, CardPage } from '@/components/rows/Card'
import { CurrentRow } from '@/components/rows/CurrentRow'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { UserInfo } from '@/services/account/types'
import { showRefusal } from '@/services/toast'
import { useStore } from '@/stores/context'
import type { ProfileOption } from './profileTexts'

interface Props {
  options: ProfileOption[]
  isChosen: (value: number) => boolean
  /** The profile fields that an option sets. */
  changes: (value: number) => Partial<UserInfo>
}

/** The options of one profile field; a tap on one saves it. */
export function ChoicePage({ options, isChosen, changes }: Props) {
  const { userState, language } = useStore()
  const leave = useLeave()
  // A refusal returns before leave, so the page stays open for another try. The language is added
  // after the caller's fields and would replace a lang among them.
  const [save] = useTask(async (value: number) => {
    const answer = await userState.changeUserInfo({ ...changes(value), lang: language.key })
    if (!answer.success) return showRefusal(answer, 'UPDATE_INFO_FAILED')
    leave()
    return true
  })
  return (
    <CardPage>
      <Card>
        {options.map(({ key, value }) => (
          <CurrentRow
            key={key}
            {...testID(key)}
            label={translate(key)}
            isCurrent={isChosen(value)}
            onPress={() => save(value)}
          />
        ))}
      </Card>
    </CardPage>
  )
}
