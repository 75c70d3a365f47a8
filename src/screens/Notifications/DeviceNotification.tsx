/*
 * Shows the notices of one appliance and leaves once it is no longer in the device list. Which
 * appliance it is gets fixed at the start, but its data is looked up in the list on each render,
 * so a new name reaches the title.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { useLeave } from '@/components/hooks/useLeave'
import type { ScreenProps } from '@/screens/screenProps'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import { useStore } from '@/stores/context'
import { NoticePage } from './notices/NoticePage'

/** The notices of the appliance whose panel has opened this page. */
const DeviceNotification = observer(function DeviceNotification({ navigation }: ScreenProps) {
  const { messages, deviceList } = useStore()
  // Kept from the first render, so that a later change in the store doesn't turn the open page to
  // another appliance.
  const [identity] = useState(messages.editDeviceMessages.device)
  const device = identity && deviceList.data.find((one) => isSameDevice(one, identity))
  const leave = useLeave()
  // True also when no appliance was set at all; the page then leaves right after its first render.
  const isGone = !device
  useEffect(() => {
    if (isGone) leave()
  }, [isGone])
  const title = device?.name ?? ''
  useEffect(() => navigation.setOptions({ title }), [title])
  return (
    <NoticePage
      hasCategories
      of={device && getDeviceId(device)}
      read={() => messages.readDeviceMessages(device!)}
      get={() => messages.getDeviceMessages(device!)}
    />
  )
})

export default DeviceNotification
