import { useEffect, useState } from 'react'
import { useForeground } from '@/components/hooks/useForeground'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { getPermissionStatus } from '@/services/permissions/status'

interface Props {
  value: boolean
  onValueChange: (on: boolean) => unknown
  testID?: string
}

/** Whether this phone shows notices: off as long as it forbids them, and whoever turns them on is asked. */
export function PushSwitch({ value, onValueChange, ...props }: Props) {
  const [isAllowed, setAllowed] = useState(true)
  const look = async () => setAllowed((await getPermissionStatus('PUSH')) === 'granted')
  useEffect(() => void look(), [])
  useForeground(look)
  const turn = async (on: boolean) => {
    if (on) {
      const { permission } = await PermissionUtil.hasPermission({ key: 'PUSH' })
      setAllowed(permission)
      if (!permission) return
    }
    onValueChange(on)
  }
  return <ThemedSwitch {...props} value={value && isAllowed} onValueChange={turn} />
}
