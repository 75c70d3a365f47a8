import { useNavigation } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { useTask } from '@/components/hooks/useTask'
import { ShareAlert } from '@/components/layers/ShareAlert'
import { Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { getAppName } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { createHomeShareCode } from '@/services/rest/deviceShare'
import type { HomeRecord } from '@/services/rest/homes'
import { showRefusal, whileLoading } from '@/services/toast'
import { useStores } from '@/stores/context'

/** Invites somebody into the home, with a text that holds a code, or face to face. */
export const InviteRow = observer(function InviteRow({ home }: { home: Pick<HomeRecord, 'id' | 'name'> }) {
  const { userState, language } = useStores()
  const navigation = useNavigation()
  const [code, setCode] = useState('')
  const [isChoosing, setChoosing] = useState(false)
  // The text names the number of whoever invites.
  useEffect(() => void userState.getUserInfo(), [userState])

  const [invite] = useTask(async () => {
    const answer = await whileLoading(createHomeShareCode(home.id))
    if (answer.success && answer.data) setCode(answer.data)
    // A code that came earlier still serves.
    else if (!code) return showRefusal(answer, 'CREATE_FAILURE_PLEASE_RETRY')
    setChoosing(true)
  })
  return (
    <>
      <Row {...testID('ADD_MEMBER')} isAction label={translate('ADD_MEMBER')} onPress={invite} />
      <ShareAlert
        visible={isChoosing}
        content={translate('SHARE_HOME_WITH_CODE_CONTENT', {
          code,
          name: userState.userInfo.mobile || '-',
          homeName: home.name,
          appName: getAppName(language.key),
        })}
        onClose={() => setChoosing(false)}
        onQrShare={() => navigation.navigate('HomeShare', { id: home.id })}
      />
    </>
  )
})
