import { makeAutoObservable, runInAction } from 'mobx'
import { observer } from 'mobx-react'
import { useEffect } from 'react'
import { useForeground } from '@/components/hooks/useForeground'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { getPermissionStatus } from '@/services/permissions/status'

interface Props {
  value: boolean
  onValueChange: (on: boolean) => unknown
  testID?: string
}

/** Whether the phone allows the app's notifications; taken as allowed until the phone has answered. */
export const pushPermission = makeAutoObservable({
  isGranted: true,
  async check() {
    const status = await getPermissionStatus('PUSH')
    runInAction(() => {
      pushPermission.isGranted = status === 'granted'
    })
  },
  async ask() {
    const { permission } = await PermissionUtil.hasPermission({ key: 'PUSH' })
    runInAction(() => {
      pushPermission.isGranted = permission
    })
    return permission
  },
})

/** Switch for notifications: off as long as the phone forbids them; turning it on asks for the permission. */
export const PushSwitch = observer(function PushSwitch({ value, onValueChange, ...props }: Props) {
  useEffect(() => void pushPermission.check(), [])
  useForeground(pushPermission.check)
  const turn = async (on: boolean) => {
    if (!on || (await pushPermission.ask())) onValueChange(on)
  }
  return <ThemedSwitch {...props} value={value && pushPermission.isGranted} onValueChange={turn} />
})
