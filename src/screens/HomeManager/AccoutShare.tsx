/*
 * Connects the shared account form to the invitation request: the account entered there is sent
 * with the home id from the route, and the success toast explains that the invited user still has
 * to agree in the message centre.
 */
import { AccountOffer } from '@/components/forms/AccountForm'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { sendInviteAddHomeNotice } from '@/services/rest/homes'
import { Toast } from '@/services/toast'

/** Invites somebody into a home by their account. */
export default function AccoutShare({ route }: ScreenProps<{ id: number }>) {
  return (
    <AccountOffer
      title={translate('SEND_SHARE')}
      offer={(account) => sendInviteAddHomeNotice({ homeId: route.params?.id ?? 0, account })}
      onDone={() =>
        Toast.success(translate('接收分享的用户可前往消息中心中同意邀请。'), translate('INVITE_SUCCESS'))
      }
    />
  )
}
