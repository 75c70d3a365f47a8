import { ProductIcon } from '@/components/pictures/ProductIcon'
import { Row } from '@/components/rows/Card'
import { ChoiceRow } from '@/components/rows/ChoiceRow'
import { testID } from '@/config/utils/testID'
import type { DeviceRecord } from '@/services/device/types'
import { ShareRoleFlag } from './ShareRoleFlag'

interface Props {
  device: DeviceRecord
  /** The user's rights, if others share it with them. */
  role?: number
  note?: string
  /** Whether it is selected; undefined while nothing can be selected. */
  isSelected?: boolean
  onPress: () => void
}

/** An appliance that is shared, or can be. */
export function ShareDeviceRow({ device, role, note, isSelected, onPress }: Props) {
  const rowProps = {
    ...testID(`DEVICE_${device.mac}`),
    icon: <ProductIcon productKey={device.productKey} size={30} />,
    isName: true,
    label: device.name ?? '',
    note,
    onPress,
  }
  const flag = <ShareRoleFlag role={role} />
  return isSelected === undefined ? (
    <Row {...rowProps}>{flag}</Row>
  ) : (
    <ChoiceRow {...rowProps} checked={isSelected}>
      {flag}
    </ChoiceRow>
  )
}
