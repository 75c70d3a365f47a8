import { useLeave } from '@/components/useLeave'
import { useTask } from '@/components/useTask'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/navigation/screenProps'
import { sendInviteAddHomeNotice } from '@/services/rest/homes'
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import { AccountForm } from './AccountForm'

const REFUSALS = { 1000000: 'ACCOUNT_NOT_REGISTER', 2000069: 'CAN_NOT_SHARE_SELF' }
const SLOW = 2000
/** The page stays so long after its success. */
const FAREWELL = 500

/** Invites somebody into a home by their account. */
export default function AccoutShare({ route }: ScreenProps<{ id: number }>) {
  const leave = useLeave()
  const [send, isSending] = useTask(async (account: string) => {
    const invitation = sendInviteAddHomeNotice({ homeId: route.params?.id ?? 0, account })
    const answer = await whileLoading(invitation, '', SLOW)
    if (!answer.success) return showRefusal(answer, answer.message || 'INVITE_ERROR', REFUSALS)
    Toast.success(translate('接收分享的用户可前往消息中心中同意邀请。'), translate('INVITE_SUCCESS'))
    setTimeout(leave, FAREWELL)
    return true
  })
  return <AccountForm title={translate('SEND_SHARE')} isSending={isSending} onSend={send} />
}

AccoutShare.navigationOptions = () => ({ title: translate('ACCOUNT_SHARE') })
