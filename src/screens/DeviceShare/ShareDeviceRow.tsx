import { ProductIcon } from '@/components/pictures/ProductIcon'
import { Row } from '@/components/rows/Card'
import { ChoiceRow } from '@/components/rows/ChoiceRow'
import { testID } from '@/config/utils/testID'
import type { DeviceRecord } from '@/services/device/types'
import type { ShareDeviceEntry } from '@/services/rest/deviceShare'
import { ShareRoleFlag } from './ShareRoleFlag'
import { ShareSpan } from './ShareSpan'

interface Props {
  device: DeviceRecord
  note?: string
  /** The rights and the period, if others share it with the user. */
  share?: Pick<ShareDeviceEntry, 'roleType' | 'ctime' | 'expiresTime'>
  /** Whether it is selected; undefined while nothing can be selected. */
  isSelected?: boolean
  onPress: () => void
}

/** An appliance that is shared, or can be. */
export function ShareDeviceRow({ device, note, share, isSelected, onPress }: Props) {
  const rowProps = {
    ...testID(`DEVICE_${device.mac}`),
    icon: <ProductIcon productKey={device.productKey} size={30} />,
    isName: true,
    label: device.name ?? '',
    note,
    below: share && <ShareSpan start={share.ctime} end={share.expiresTime} />,
    onPress,
  }
  const flag = <ShareRoleFlag role={share?.roleType} />
  return isSelected === undefined ? (
    <Row {...rowProps}>{flag}</Row>
  ) : (
    <ChoiceRow {...rowProps} checked={isSelected}>
      {flag}
    </ChoiceRow>
  )
}
