import { Row } from '@/components/Card'
import { ChoiceRow } from '@/components/ChoiceRow'
import { ProductIcon } from '@/components/ProductIcon'
import { testID } from '@/config/utils/phone'
import type { DeviceRecord } from '@/services/device/types'
import { ShareRoleFlag } from './ShareRoleFlag'

interface Props {
  device: DeviceRecord
  role?: number
  subTitle: string
  /** Whether it is picked, while there is something to pick. */
  isSelected?: boolean
  onPress: () => void
}

/** An appliance with how it is shared. */
export function ShareDeviceRow({ device, role, subTitle, isSelected, onPress }: Props) {
  const shown = {
    ...testID(`DEVICE_${device.mac}`),
    icon: <ProductIcon productKey={device.productKey} size={30} />,
    isName: true,
    label: device.name ?? '',
    note: subTitle,
    onPress,
  }
  const flag = <ShareRoleFlag role={role} />
  return isSelected === undefined ? (
    <Row {...shown}>{flag}</Row>
  ) : (
    <ChoiceRow {...shown} checked={isSelected}>
      {flag}
    </ChoiceRow>
  )
}
