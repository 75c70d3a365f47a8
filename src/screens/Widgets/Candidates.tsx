/*
 * Lists the devices and scenes that can be put on a widget, each as a row with a sign to add or
 * remove it. The choice itself isn't kept here: the callers answer `isChosen` and change their own
 * data in `onChange`. Only which devices are expanded is state of this list. Devices come from the
 * store and scenes from the props.
 */
import { observer } from 'mobx-react'
import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { ProductIcon } from '@/components/pictures/ProductIcon'
import { SceneIcon } from '@/components/pictures/SceneIcon'
import { Card, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { getFirstAreaSupport, getSecondAreaDefaultName, getSecondAreaSupport } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { getDeviceId } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { getHomeName } from '@/services/homes/names'
import { productI18n } from '@/services/products/productI18n'
import { getItemForPk } from '@/services/products/productService'
import type { WidgetItem } from '@/services/widgets/types'
import { useStore } from '@/stores/context'
import { RoundMark } from './RoundMark'

/**
 * Also the width of the blank space before a device's entries, so their labels line up with the
 * device's name.
 */
const ICON = 40

interface SwitchProps {
  label: string
  note?: string
  icon?: ReactNode
  isChosen: boolean
  onPress: () => void
}

/** A row that a tap adds to the widget or removes from it. */
const ExistSwitchItem = ({ isChosen, ...row }: SwitchProps) => (
  <Row
    {...testID('CANDIDATE')}
    isName
    accessibilityRole="checkbox"
    aria-checked={isChosen}
    hasArrow={false}
    {...row}
  >
    <RoundMark sign={isChosen ? 'remove' : 'add'} size={24} />
  </Row>
)

/** Returns a function that names a device's home and room. */
function usePlace() {
  // The store is read here, and the returned function is an ordinary one that can be called for
  // each device within a loop.
  const { homes } = useStore()
  return ({ roomId }: DeviceRecord) => {
    for (const home of homes.data) {
      const room = home.rooms?.find(({ id }) => id === roomId)
      if (!room) continue
      // A default room is shown under the app's own name for it, not under the one stored with the
      // home.
      const roomName = room.default ? getSecondAreaDefaultName() : room.name
      // A part that the app's template doesn't support becomes false and is filtered out, so no
      // separator is left over. With both parts the note reads like "Home | Kitchen".
      return [getFirstAreaSupport() && getHomeName(home), getSecondAreaSupport() && roomName]
        .filter(Boolean)
        .join(' | ')
    }
    // A device whose room is in none of the homes counts as being in the default room, without the
    // name of a home.
    return getSecondAreaSupport() ? getSecondAreaDefaultName() : ''
  }
}

interface DevicesProps {
  title: string
  /** The field of a product's record that lists what its appliances offer to this widget. */
  items: 'convenientControl' | 'convenientState'
  isChosen: (device: DeviceRecord, id: WidgetItem['id']) => boolean
  /**
   * `add` is the state wanted after the tap, the opposite of what `isChosen` answered.
   */
  onChange: (device: DeviceRecord, item: WidgetItem, add: boolean) => void
}

/** The user's devices with what each offers to a widget. A device with several entries expands on a tap. */
export const DeviceCandidates = observer(function DeviceCandidates(props: DevicesProps) {
  const { title, isChosen, onChange } = props
  const { deviceList } = useStore()
  const place = usePlace()
  // IDs of the expanded devices. Several can be open at once, and all start closed.
  const [open, setOpen] = useState<string[]>([])
  const rows = deviceList.data.flatMap((device) => {
    // What a device offers depends on its product, so two devices with the same `productKey` list
    // the same entries.
    const items: WidgetItem[] | undefined = getItemForPk(device.productKey)?.[props.items]
    // An empty array makes `flatMap` leave the device out altogether.
    if (!items?.length) return []
    const id = getDeviceId(device)
    const line = {
      label: device.name ?? '',
      note: place(device),
      icon: <ProductIcon productKey={device.productKey} size={ICON} />,
    }
    // Asks once for both the sign and the tap, so a tap does what the sign on show says.
    const choice = (item: WidgetItem) => {
      const chosen = isChosen(device, item.id)
      return { isChosen: chosen, onPress: () => onChange(device, item, !chosen) }
    }
    // A single entry needs no expanding: the device's own row switches it and bears the device's
    // name instead of the entry's.
    if (items.length === 1) return <ExistSwitchItem key={id} {...line} {...choice(items[0])} />
    const isOpen = open.includes(id)
    // The row of the device only expands or closes; the entries below it do the choosing. All rows
    // end up in one flat list, so the keys of the entries contain the device's ID as well: two
    // devices may offer the same `item.id`.
    return [
      <Row
        key={id}
        {...testID('CANDIDATE_DEVICE')}
        isName
        aria-expanded={isOpen}
        hasArrow={false}
        {...line}
        onPress={() => setOpen(isOpen ? open.filter((other) => other !== id) : [...open, id])}
      >
        <RoundMark sign={isOpen ? 'close' : 'open'} size={24} />
      </Row>,
      ...(isOpen
        ? items.map((item) => (
            <ExistSwitchItem
              key={`${id} ${item.id}`}
              icon={<View style={{ width: ICON }} />}
              label={productI18n(item.editName ?? '', device.productKey)}
              {...choice(item)}
            />
          ))
        : []),
    ]
  })
  // This also appears when there are devices but none of them offers anything for this widget.
  return rows.length ? (
    <Card title={title}>{rows}</Card>
  ) : (
    <EmptyStateView text1={translate('ADD_DEVICE_FIRST')} />
  )
})

interface ScenesProps {
  title: string
  scenes: { id: number; name?: string; icon?: string; homeName?: string }[]
  isChosen: (id: number) => boolean
  onChange: (id: number, add: boolean) => void
}

/**
 * Without scenes it draws nothing at all, not even the title, unlike the devices with their empty
 * state. It isn't an observer, so the parent has to draw it again after a change.
 */
export const SceneCandidates = ({ title, scenes, isChosen, onChange }: ScenesProps) =>
  scenes.length ? (
    <Card title={title}>
      {scenes.map(({ id, name = '', icon, homeName }) => (
        <ExistSwitchItem
          key={id}
          icon={<SceneIcon name={icon} />}
          label={name}
          note={homeName}
          isChosen={isChosen(id)}
          onPress={() => onChange(id, !isChosen(id))}
        />
      ))}
    </Card>
  ) : null
