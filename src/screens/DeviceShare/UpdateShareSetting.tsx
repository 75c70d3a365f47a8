/*
 * Edits the rights of an existing share: the route params fill the form once, and `save` writes
 * the result through the `deviceShare` store and leaves on success.
 */
import { useState } from 'react'
import { FormPage } from '@/components/forms/FormPage'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import type { ScreenProps } from '@/screens/screenProps'
import type { ShareRights } from '@/services/rest/deviceShare'
import { useStore } from '@/stores/context'
import { ShareFormComponent } from './ShareFormComponent'
import { endOf, settingsOf } from './shareSettings'

/** Changes what one person may do with an appliance, and for how long. */
export default function UpdateShareSetting({ route }: ScreenProps<ShareRights>) {
  const { deviceShare } = useStore()
  const leave = useLeave()
  // `remark` can't be edited here but is sent back with the save. What remains in `rights`
  // provides the role and expiry for the form.
  const { singleDeviceShareId, remark = '', ...rights } = route.params ?? {}
  const [settings, setSettings] = useState(() => settingsOf(rights))
  const [save, isSaving] = useTask(async () => {
    const { success } = await deviceShare.updateSingleDeviceInfo({
      singleDeviceShareId,
      remark,
      roleType: Number(settings.roleType),
      expiresTime: endOf(settings),
    })
    // After a failure the screen stays open with the chosen settings, ready for another try.
    if (success) leave()
    return success
  })
  return (
    <FormPage submitText="保存修改" isSaving={isSaving} onSave={save}>
      <ShareFormComponent data={settings} onChange={setSettings} />
    </FormPage>
  )
}
