import { useState } from 'react'
import { FormPage } from '@/components/forms/FormPage'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'

import type { ScreenProps } from '@/screens/screenProps'
import type { DeviceRecord } from '@/services/device/types'
import type { DeviceShareRecord } from '@/services/rest/deviceShare'
import { useStores } from '@/stores/context'
import { ShareFormComponent } from './ShareFormComponent'
import { endOf, type ShareSettings, settingsOf } from './shareSettings'

type Params = Pick<DeviceShareRecord, 'roleType' | 'expiresTime' | 'singleDeviceShareId'> & {
  device?: DeviceRecord
}

const rightsOf = (settings: ShareSettings) => ({
  roleType: Number(settings.roleType),
  expiresTime: endOf(settings),
})

/** Changes what one person may do with an appliance, and for how long. */
export default function UpdateShareSetting({ route }: ScreenProps<Params>) {
  const { deviceShare } = useStores()
  const leave = useLeave()
  const { singleDeviceShareId = '', device = { mac: '', productKey: '' }, ...given } = route.params ?? {}
  const [initial] = useState(() => settingsOf(given))
  const [settings, setSettings] = useState(initial)
  const [save, isSaving] = useTask(async () => {
    const { success } = await deviceShare.updateSingleDeviceInfo(
      device,
      singleDeviceShareId,
      rightsOf(initial),
      rightsOf(settings),
    )
    if (success) leave()
    return success
  })
  return (
    <FormPage submitText="保存修改" isSaving={isSaving} onSave={save}>
      <ShareFormComponent data={settings} onChange={setSettings} />
    </FormPage>
  )
}
