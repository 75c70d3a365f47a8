import { useState } from 'react'
import { FormPage } from '@/components/forms/FormPage'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { DeviceShareRecord } from '@/services/rest/deviceShare'
import { useStores } from '@/stores/context'
import { ShareFormComponent } from './ShareFormComponent'
import { endOf, settingsOf } from './shareSettings'

type Params = Pick<DeviceShareRecord, 'roleType' | 'expiresTime' | 'singleDeviceShareId' | 'remark'>

/** Changes what one person may do with an appliance, and for how long. */
export default function UpdateShareSetting({ route }: ScreenProps<Params>) {
  const { deviceShare } = useStores()
  const leave = useLeave()
  const { singleDeviceShareId = '', remark, ...given } = route.params ?? {}
  const [settings, setSettings] = useState(() => settingsOf(given))
  const [save, isSaving] = useTask(async () => {
    const { success } = await deviceShare.updateSingleDeviceInfo({
      singleDeviceShareId,
      roleType: settings.roleType,
      expiresTime: endOf(settings),
      remark,
    })
    if (success) leave()
    return success
  })
  return (
    <FormPage submitText="保存修改" isSaving={isSaving} onSave={save}>
      <ShareFormComponent data={settings} onChange={setSettings} />
    </FormPage>
  )
}

UpdateShareSetting.navigationOptions = () => ({ title: translate('修改分享') })
