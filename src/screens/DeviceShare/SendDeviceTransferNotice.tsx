/*
 * Asks for an account with AccountOffer and sends it, with the appliance's `mac` and `productKey`,
 * to `sendTransferNotice`. The form drives the order: it calls `offer` with the account, while the
 * success message hangs on `onDone`.
 */
import { AccountOffer } from '@/components/forms/AccountForm'
import { FormNote } from '@/components/forms/FormNote'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { DeviceIdentity } from '@/services/device/types'
import { sendTransferNotice } from '@/services/rest/deviceShare'
import { Toast } from '@/services/toast'

/** Offers an appliance to another account, which becomes its owner. */
export default function SendDeviceTransferNotice({ route }: ScreenProps<{ device: DeviceIdentity }>) {
  // Missing params give empty strings, so destructuring doesn't throw.
  const { mac = '', productKey = '' } = route.params?.device ?? {}
  return (
    <AccountOffer
      title={translate('转移')}
      offer={(account) => sendTransferNotice({ mac, productKey, account })}
      onDone={() => Toast.success(translate('SEND_SUCCESS'))}
    >
      <FormNote text={translate('温馨提示：转移后，现有设备的绑定关系和分享关系将被移除。')} />
    </AccountOffer>
  )
}
