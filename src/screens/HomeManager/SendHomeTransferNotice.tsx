import { AccountForm } from '@/components/forms/AccountForm'
import { FormNote } from '@/components/forms/FormNote'
import { translate } from '@/config/i18n/translate'
import { Toast } from '@/services/toast'

/** Form to hand a home over to another account. The servers can't do that yet, and sending says so. */
export default function SendHomeTransferNotice() {
  return (
    <AccountForm title={translate('转移')} onSend={() => Toast.error(translate('没有这个方法'))}>
      <FormNote text={`${translate('温馨提示')}: ${translate('转让家庭后，将从你的账号中移除该家庭。')}`} />
    </AccountForm>
  )
}
