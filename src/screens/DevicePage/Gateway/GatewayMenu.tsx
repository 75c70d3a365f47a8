/*
 * Opens a popup from a header icon and passes the chosen action up. Whether the popup is open is
 * kept here, but the dialogs for renaming and removing belong to the parent, which learns only the
 * type of edit. The room entry merely closes the popup.
 */
import { useState } from 'react'
import { HeaderIcon } from '@/components/buttons/HeaderIcon'
import { translate } from '@/config/i18n/translate'
import { PopupIconMenu } from '@/panel-kit/published/PopupMenuKit'
import type { DeviceRecord } from '@/services/device/types'
import type { Edit } from './DeviceEdits'

interface Props {
  color: string
  gateway: DeviceRecord
  onEdit: (type: Edit['type']) => void
}

/** Menu of a gateway: shows its room, and renames or removes it. */
export function GatewayMenu({ color, gateway, onEdit }: Props) {
  const [isOpen, setOpen] = useState(false)
  const close = () => setOpen(false)
  // Returns a handler, so edit('rename') can be used directly as onPress without running during
  // render. The popup closes before the parent opens its dialog, so that the two don't overlap.
  const edit = (type: Edit['type']) => () => {
    close()
    onEdit(type)
  }
  return (
    <>
      <HeaderIcon
        id="GATEWAY_MENU"
        name={translate('MY_SCREEN_DEVICE_MANAGE')}
        icon={require('@/assets/images/home/home_icon_device_manage.png')}
        color={color}
        onPress={() => setOpen(true)}
      />
      <PopupIconMenu
        visible={isOpen}
        maskClick={close}
        data={[
          {
            icon: require('@/assets/images/home/home_icon_location_light.png'),
            text: gateway.roomName,
            onPress: close,
          },
          {
            icon: require('@/assets/images/home/home_icon_edit.png'),
            text: gateway.name,
            onPress: edit('rename'),
          },
          {
            icon: require('@/assets/images/home/home_icon_delete.png'),
            text: translate(gateway.groupID ? 'DELETE_GROUP' : 'DELETE_DEVICE'),
            onPress: edit('remove'),
          },
        ]}
      />
    </>
  )
}
