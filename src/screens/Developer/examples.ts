import type { RouteName } from '@/navigation/routes'
import type { RootStores } from '@/stores/registry'

interface Example {
  title: string
  route: RouteName
  /** What the page is opened with; fills the stores first where it looks into them. */
  open?: (stores: RootStores) => object
}

const appliances = ({ homes }: RootStores) => homes.homeDevices
const gateway = ({ deviceList }: RootStores) =>
  deviceList.data.find(({ did }) => did && deviceList.data.some(({ rootDeviceId }) => rootDeviceId === did))

const ofRooms =
  (type: string, prepare: (stores: RootStores) => void = () => {}) =>
  (stores: RootStores) => {
    prepare(stores)
    return { hid: stores.homes.current, type }
  }
const addFirst = (stores: RootStores) => {
  stores.configWifi.clearData()
  stores.configWifi.addDevice(appliances(stores).slice(0, 1))
}
const groupFirst = (stores: RootStores) =>
  stores.deviceGroup.readyAddGroup(
    appliances(stores)
      .slice(0, 2)
      .flatMap(({ sno }) => sno ?? []),
  )

/** Pages that nothing in the app opens yet, or only with something that is hard to come by. */
export const examples: Record<string, Example[]> = {
  Appliances: [
    {
      title: 'A new group',
      route: 'SelectDeviceList',
      open: (stores) => ({ type: 'new', productKey: appliances(stores).at(-1)?.productKey }),
    },
    { title: 'A gateway', route: 'GatewayScreen', open: (stores) => ({ did: gateway(stores)?.did }) },
    {
      title: 'Another room for several',
      route: 'RemoveDeviceScreen',
      open: () => ({ type: 'allocateRoom' }),
    },
  ],
  Rooms: [
    { title: 'Rooms of a home', route: 'SelectRoom', open: ofRooms('edit') },
    { title: 'A room for what was added', route: 'SelectRoom', open: ofRooms('distribution', addFirst) },
    {
      title: 'Another room for an open appliance',
      route: 'SelectRoom',
      open: ofRooms('distribution_templates', addFirst),
    },
    { title: 'A room for a new group', route: 'SelectRoom', open: ofRooms('addGroup', groupFirst) },
    { title: 'Names and a room for new ones', route: 'CheckRoom', open: ofRooms('distribution', addFirst) },
    {
      title: 'An icon for a new room',
      route: 'IconPicker',
      open: ({ homes }) => ({ homeId: homes.current }),
    },
    {
      title: 'Another icon for a room',
      route: 'IconPicker',
      open: ({ homes, rooms }) => ({ homeId: homes.current, roomId: rooms.data.at(-1)?.id }),
    },
  ],
  Homes: [
    { title: 'Ways to invite', route: 'HomeShareWaySelect', open: ({ homes }) => ({ id: homes.current }) },
    { title: 'Invite an account', route: 'AccoutShare', open: ({ homes }) => ({ id: homes.current }) },
    {
      title: 'Hand a home over',
      route: 'SendHomeTransferNotice',
      open: ({ homes }) => ({ homeId: homes.current }),
    },
  ],
}
