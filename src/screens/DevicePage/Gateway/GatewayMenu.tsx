import { useState } from 'react'
import { Image, TouchableOpacity } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { PopupIconMenu } from '@/panel-kit/published/PopupMenuKit'
import type { DeviceRecord } from '@/services/device/types'
import type { Edit } from './DeviceEdits'

interface Props {
  color: string
  gateway: DeviceRecord
  onEdit: (type: Edit['type']) => void
}

/** Where the gateway stands and what it is called; both its name and its end begin here. */
export function GatewayMenu({ color, gateway, onEdit }: Props) {
  const [isOpen, setOpen] = useState(false)
  const close = () => setOpen(false)
  const edit = (type: Edit['type']) => () => {
    close()
    onEdit(type)
  }
  return (
    <>
      <TouchableOpacity
        {...testID('GATEWAY_MENU')}
        accessibilityRole="button"
        accessibilityLabel={translate('MY_SCREEN_DEVICE_MANAGE')}
        style={{ padding: 7, marginRight: 8 }}
        onPress={() => setOpen(true)}
      >
        <Image
          source={require('@/assets/images/home/home_icon_device_manage.png')}
          style={{ width: 30, height: 30, tintColor: color } as object}
        />
      </TouchableOpacity>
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
