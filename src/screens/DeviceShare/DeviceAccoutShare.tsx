/*
 * Invites an account to the appliances in `deviceShare.selectedDevices`. The route carries only
 * the role and the last day, so the selection must be in the store before this screen opens.
 * `AccountOffer` supplies the account, and the toast follows when it calls `onDone`.
 */
import { AccountOffer } from '@/components/forms/AccountForm'
import { FormNote } from '@/components/forms/FormNote'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { sendShareDevicesNoti } from '@/services/rest/deviceShare'
import { ServiceManager } from '@/services/serviceManager'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'

/**
 * Cloud keys other than these two fall back to the EU hint.
 */
const HINTS: Record<string, TextKey> = { cn: 'ACCOUT_SHARE_CN_HINT', us: 'ACCOUT_SHARE_US_HINT' }

interface Params {
  /** The last day of the share, as YYYY-MM-DD. */
  deviceExpiredTime: string
  deviceRoleType: number
}

/** Offers the chosen appliances to somebody by their account. */
export default function DeviceAccoutShare({ route }: ScreenProps<Params>) {
  const { deviceShare, language } = useStore()
  // Each default stands alone: with only `{ deviceRoleType: 2 }` given, the share has role 2 and
  // lasts until 2099-01-01.
  const { deviceExpiredTime = '2099-01-01', deviceRoleType = 1 } = route.params ?? {}
  const hint = HINTS[ServiceManager.getServiceCloudKey(language.country)] ?? 'ACCOUT_SHARE_EU_HINT'
  return (
    <AccountOffer
      title={translate('SEND_SHARE')}
      offer={(account) =>
        sendShareDevicesNoti({
          data: deviceShare.selectedDevices,
          account,
          deviceRoleType,
          deviceExpiredTime,
        })
      }
      onDone={() => Toast.success(translate('INVITE_SUCCESS'))}
    >
      <FormNote text={translate(hint)} />
    </AccountOffer>
  )
}
