/*
 * Lists a home's groups and then its devices as rows with check marks. A tap changes the draft
 * `rooms.edit` and then calls `onChange`, so the parent can save it. A tick that differs between
 * `rooms.edit` and `rooms.saved` is drawn faint until the two agree.
 */
import { observer } from 'mobx-react'
import { useRef } from 'react'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { Card, Row } from '@/components/rows/Card'
import { CheckMark } from '@/components/rows/CheckMark'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { DeviceRecord } from '@/services/device/types'
import { getHomeDevices, getHomeGroups } from '@/services/homes/contents'
import { getItemForPk } from '@/services/products/productService'
import type { HomeRecord } from '@/services/rest/homes'
import { StatisticsUtil } from '@/services/statistics'
import { useStore } from '@/stores/context'
import type { RoomContent } from '@/stores/rooms/roomDraft'

/**
 * Groups and devices are kept in separate lists: an entry with a `groupID` is looked up in
 * `groupIds`, any other by its `sno` in `devices`.
 */
const isIn = ({ groupIds, devices }: RoomContent, { groupID, sno = '' }: DeviceRecord) =>
  groupID ? groupIds.includes(groupID) : devices.includes(sno)

function iconOf({ groupID, productKey }: DeviceRecord) {
  // A group prefers the product's `groupIcon` and falls back to the plain icon. If no product is
  // found the result is undefined, and the row gets no picture source.
  const product = getItemForPk(productKey)
  return (groupID && product?.groupIcon) || product?.icon
}

interface Props {
  homeId: number
  roomId?: number
  onChange: () => void
}

/** Checkboxes for all devices and groups of a home. The ticked ones are in the room that is being edited. */
export const RoomDeviceChecklist = observer(function RoomDeviceChecklist(props: Props) {
  const { homes, rooms, deviceList } = useStore()
  const isTouched = useRef(false)
  const home: Partial<HomeRecord> = homes.data.find(({ id }) => id === props.homeId) ?? {}
  // Groups get an empty `mac`, so the row key below falls through to their `groupID`.
  const entries = [
    ...getHomeGroups(home, deviceList).map((group) => ({ ...group, mac: '' }) as DeviceRecord),
    ...getHomeDevices(home, deviceList),
  ]

  function toggle(entry: DeviceRecord) {
    const { groupID, sno = '' } = entry
    // Read before the draft changes: it decides whether this tap adds or removes the entry.
    const isOut = !isIn(rooms.edit, entry)
    // Only the first tap is counted, however many follow while the list is mounted.
    if (!isTouched.current) {
      const extra = { type: 'RoomManager' }
      void StatisticsUtil.postCalculateEvent({ id: 'AllotDeviceToRoomCount', extra })
    }
    isTouched.current = true
    // The method is picked first and then called without `rooms` in front of it, so all four must
    // be bound to their store.
    if (groupID) (isOut ? rooms.addEditGroup : rooms.removeEditGroup)(groupID)
    else (isOut ? rooms.addEditDevice : rooms.removeEditDevice)(sno)
    // Comes last, because the parent's `save` works on the draft as it is at that moment.
    props.onChange()
  }

  return (
    <Card title={translate('DEVICE')}>
      {entries.map((entry) => {
        const checked = isIn(rooms.edit, entry)
        const key = entry.mac || entry.groupID
        const icon = iconOf(entry)
        // After a tap on an unticked device, `edit` has it and `saved` doesn't, so the mark gets
        // an opacity of 0.4. A new room has nothing saved to compare with, and its marks stay
        // solid.
        const isSaving = !!props.roomId && checked !== isIn(rooms.saved, entry)
        return (
          <Row
            key={key}
            {...testID(`DEVICE_CHECK_${key}_${checked ? 1 : 0}`)}
            accessibilityRole="checkbox"
            aria-checked={checked}
            isName
            label={entry.name ?? ''}
            icon={<DeviceIcon source={icon ? { uri: icon } : undefined} style={{ width: 30, height: 30 }} />}
            hasArrow={false}
            onPress={() => toggle(entry)}
          >
            <CheckMark checked={checked} style={{ opacity: isSaving ? 0.4 : 1 }} />
          </Row>
        )
      })}
      {!entries.length && <Row label={translate('NO_EQUIPMENT')} />}
    </Card>
  )
})
