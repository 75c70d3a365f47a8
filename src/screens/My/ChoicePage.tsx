import { View } from 'react-native'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { UserInfo } from '@/services/account/types'
import { showRefusal } from '@/services/toast'
import { useStores } from '@/stores/context'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import type { ProfileOption } from './profileTexts'

interface Props {
  options: ProfileOption[]
  isChosen: (value: number) => boolean
  /** What an answer changes. */
  changes: (value: number) => Partial<UserInfo>
}

/** A question about the person; a touch on an answer saves it. */
export function ChoicePage({ options, isChosen, changes }: Props) {
  const { userState, language } = useStores()
  const styles = sheet.useDynamicStyle()
  const leave = useLeave()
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
          <Row
            key={key}
            {...testID(key)}
            accessibilityRole="radio"
            aria-checked={isChosen(value)}
            label={translate(key)}
            hasArrow={false}
            onPress={() => save(value)}
          >
            {isChosen(value) && <View style={styles.mark} />}
          </Row>
        ))}
      </Card>
    </CardPage>
  )
}

const sheet = QStyleSheet.create({
  mark: { width: 16, height: 16, borderRadius: 8, backgroundColor: DynamicColors.tintColor },
})
