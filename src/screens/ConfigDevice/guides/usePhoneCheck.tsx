/*
 * Collects what stands in the way of a Bluetooth search and shows it in one dialog. A page must
 * both render the returned `dialog` and await `isReady` before it searches: `isReady` runs the
 * checks anew at each call, opens the dialog if something is missing, and resolves to whether the
 * search can go ahead.
 */
import { useState } from 'react'
import { Platform, View } from 'react-native'
import { useLastDefined } from '@/components/hooks/useLastDefined'
import { DialogModal } from '@/components/layers/DialogModal'
import { BulletLine } from '@/components/rows/BulletLine'
import { type TextKey, translate } from '@/config/i18n/translate'
import { phoneSwitches } from '@/platform/phoneSwitches'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'

/** iPhones and older Androids find appliances without the location permission. */
const needsLocation = () => Platform.OS !== 'ios' && !(Number(Platform.Version) <= 26)

async function findMissing() {
  const tips: TextKey[] = []
  // A failed reading becomes `undefined`, which counts as switched off instead of rejecting
  // `isReady`.
  const bluetooth = await phoneSwitches.bluetooth().catch(() => undefined)
  if (bluetooth !== 'on') tips.push('NEED_TRUN_ON_BLUETOOTH_TO_CONNECT_DEVICE')
  // `needsLocation` comes first, so the permission isn't queried on phones that don't need it.
  if (needsLocation() && !(await PermissionUtil.hasPermission({ key: 'LOCATION' })).permission) {
    tips.push('NEED_TRUN_ON_LOCATION_TO_CONNECT_DEVICE')
  }
  return tips
}

/** Checks whether the phone can look for appliances over Bluetooth; a dialog says what is missing. */
export function usePhoneCheck() {
  const [tips, setTips] = useState<TextKey[]>()
  const lastTips = useLastDefined(tips)
  const isReady = async () => {
    const found = await findMissing()
    // An empty array is truthy and would open a dialog without lines, so it is never stored.
    if (found.length) setTips(found)
    return !found.length
  }
  const dialog = (
    <DialogModal
      visible={Boolean(tips)}
      title={translate('TIPS')}
      content={
        <View>
          {lastTips?.map((tip) => (
            <BulletLine key={tip}>{translate(tip)}</BulletLine>
          ))}
        </View>
      }
      buttons={[{ text: translate('I_KONW'), onClick: () => setTips(undefined) }]}
    />
  )
  return [isReady, dialog] as const
}
