import { useNavigation } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useEffect, useRef, useState } from 'react'
import { ShareAlert } from '@/components/layers/ShareAlert'
import { Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { getAppName } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { createHomeShareCode } from '@/services/rest/deviceShare'
import type { HomeRecord } from '@/services/rest/homes'
import { showRefusal, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'

/** Invites somebody into the home by a message with a code, or by a QR code. */
export const InviteRow = observer(function InviteRow({ home }: { home: Pick<HomeRecord, 'id' | 'name'> }) {
  const { userState, language } = useStore()
  const navigation = useNavigation()
  /** The request for the invitation code, sent while the user still chooses a way to share it. */
  const code = useRef<ReturnType<typeof createHomeShareCode>>(undefined)
  const [isChoosing, setChoosing] = useState(false)
  // The message contains the user's phone number.
  useEffect(() => void userState.getUserInfo(), [userState])

  function invite() {
    code.current = createHomeShareCode(home.id)
    setChoosing(true)
  }
  async function writeText() {
    const answer = await whileLoading(code.current!)
    if (!answer.success) return void showRefusal(answer, 'CREATE_FAILURE_PLEASE_RETRY')
    return translate('SHARE_HOME_WITH_CODE_CONTENT', {
      code: answer.data,
      name: userState.userInfo.mobile || '-',
      homeName: home.name,
      appName: getAppName(language.key),
    })
  }
  return (
    <>
      <Row {...testID('ADD_MEMBER')} isAction label={translate('ADD_MEMBER')} onPress={invite} />
      <ShareAlert
        visible={isChoosing}
        content={writeText}
        onClose={() => setChoosing(false)}
        onQrShare={() => navigation.navigate('HomeShare', { id: home.id })}
      />
    </>
  )
})
