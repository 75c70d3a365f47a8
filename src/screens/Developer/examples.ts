import { findAppliances } from '@/components/loading/useAppliances'
import type { RouteName } from '@/services/navigation'
import {
  BleConfigModel,
  modelFor,
  NFCConfigModel,
  SoftApConfigModel,
  WaveCastConfigModel,
} from '@/services/onboarding/modes'
import { isBLE } from '@/services/products/abilities'
import { getConfig, getItemForPk } from '@/services/products/productService'
import type { RootStores } from '@/stores/registry'
import { ownHomes } from '../DeviceShare/ownHomes'
import { yearlyReport } from './yearlyReport'

export interface Example {
  title: string
  route: RouteName
  /** Gives the page's parameters, after filling the stores that the page reads. */
  open?: (stores: RootStores) => object | Promise<object>
}

const appliances = ({ homes }: RootStores) => homes.homeDevices
const ofPair = (stores: RootStores) => {
  const keys = appliances(stores).map(({ productKey }) => productKey)
  return keys.find((key, i) => keys.indexOf(key) < i) ?? keys[0]
}
const gateway = ({ deviceList }: RootStores) =>
  deviceList.data.find(({ did }) => did && deviceList.data.some(({ rootDeviceId }) => rootDeviceId === did))

const ofRooms =
  (type: string, prepare: (stores: RootStores) => void = () => {}) =>
  (stores: RootStores) => {
    prepare(stores)
    return { hid: stores.homes.current, type }
  }
/** Appliances without a room, as if they had just been added. */
const addUnplaced = (stores: RootStores) => {
  const { homes, configWifi } = stores
  const unplaced = appliances(stores).filter(({ roomId }) => homes.getRoom(roomId)?.default)
  configWifi.clearData()
  configWifi.addDevice(unplaced.length ? unplaced : appliances(stores).slice(0, 1))
}
const groupFirst = (stores: RootStores) =>
  stores.deviceGroup.readyAddGroup(
    appliances(stores)
      .slice(0, 2)
      .flatMap(({ sno }) => sno ?? []),
  )

/** Parameters to add appliances that get the sandbox's Wi-Fi over Bluetooth, if the password is right. */
const makersWith =
  (password: string) =>
  ({ configWifi }: RootStores) => {
    configWifi.update({ NETWORKED_SSID: 'Home', password })
    const product = getConfig().find((one) => one.networkConfigType?.includes('BT_WIFI') && !isBLE(one))
    return { configModel: product && modelFor(product), key: 'BT_WIFI' }
  }

/** Parameters for the nearby appliances of one kind: that of the first one with Wi-Fi. */
const ofOneKind = ({ configWifi, deviceList }: RootStores) => {
  configWifi.update({ NETWORKED_SSID: 'Home', password: 'sleep-tight' })
  const device = deviceList.sdkBleDevices.find((one) => !one.isBind && !isBLE(getItemForPk(one.productKey)))
  const product = getItemForPk(device?.productKey)
  return { configModel: product && modelFor(product) }
}

/** Parameters to add a formula maker by another onboarding mode than its own. */
const makerBy =
  (Model: typeof SoftApConfigModel | typeof NFCConfigModel | typeof WaveCastConfigModel) =>
  (stores: RootStores) => {
    const { configModel } = makersWith('sleep-tight')(stores)
    return { configModel: configModel && new Model(configModel), key: undefined }
  }

const pump = () => getConfig().find((one) => isBLE(one) && one.bleAddConfig)!

/** The first appliance that the user may share. */
const shared = async (stores: RootStores) => {
  await findAppliances(stores)
  const device = ownHomes(stores).flatMap(({ rooms }) => rooms.flatMap(({ devices }) => devices))[0]
  stores.deviceShare.setSelectedDevices(device ? [device] : [])
  return device
}

/** As if the first appliance's panel were open. */
const opened = (stores: RootStores) => {
  stores.deviceList.setActiveDevice(appliances(stores)[0])
  return {}
}

/** Pages that nothing in the app opens yet, or only with something that is hard to come by. */
export const examples: Record<string, Example[]> = {
  Appliances: [
    {
      title: 'A new group',
      route: 'SelectDeviceList',
      open: (stores) => ({ type: 'new', productKey: ofPair(stores) }),
    },
    {
      title: 'Firmware of the Wi-Fi module',
      route: 'DeviceOTA',
      open: (stores) => ({
        device: appliances(stores).find(({ productKey }) => !isBLE(getItemForPk(productKey))),
        otaType: 'Module',
      }),
    },
    { title: 'A gateway', route: 'GatewayScreen', open: (stores) => ({ did: gateway(stores)?.did }) },
    {
      title: 'Another room for several',
      route: 'RemoveDeviceScreen',
      open: () => ({ type: 'allocateRoom' }),
    },
  ],
  'New appliances': [
    { title: 'The Wi-Fi that they join', route: 'WifiSelect', open: makersWith('sleep-tight') },
    { title: 'Those of one kind', route: 'BtWifiDiscoverList', open: ofOneKind },
    { title: 'A pump, shown step by step', route: 'BleDeviceTips', open: () => ({ device: pump() }) },
    { title: 'A pump nearby', route: 'BleAdd', open: () => ({ device: pump() }) },
    {
      title: 'Those that the phone finds by itself',
      route: 'DiscoverBleDevice',
      open: () => ({ configModel: new BleConfigModel({ productConfig: pump() }) }),
    },
    { title: 'What to press on it', route: 'AddDeviceTips', open: makersWith('sleep-tight') },
    { title: 'One to switch on', route: 'AddDeviceTips', open: makerBy(WaveCastConfigModel) },
    { title: 'Its own Wi-Fi', route: 'ManualConfig', open: makerBy(SoftApConfigModel) },
    { title: 'A touch with the phone', route: 'NFCConfig', open: makerBy(NFCConfigModel) },
    { title: 'How to reset one', route: 'ResetDeviceTips', open: makersWith('sleep-tight') },
    {
      title: 'Names for two',
      route: 'DeviceNaming',
      open(stores) {
        stores.configWifi.update({ deviceList: appliances(stores).slice(0, 2) })
        return {}
      },
    },
    {
      title: 'One that stayed out of the Wi-Fi',
      route: 'ConfigDeviceFail',
      open: makersWith('wrong-password'),
    },
  ],
  Sharing: [
    { title: 'All that is shared', route: 'DeviceShareManage' },
    {
      title: 'Share an appliance with an account',
      route: 'DeviceAccoutShare',
      open: async (stores) => {
        await shared(stores)
        return { deviceExpiredTime: '2099-01-01', deviceRoleType: 1 }
      },
    },
    {
      title: 'Hand an appliance over',
      route: 'SendDeviceTransferNotice',
      open: async (stores) => ({ device: await shared(stores) }),
    },
  ],
  Account: [
    { title: 'Another e-mail address', route: 'ChangePhone', open: () => ({ type: 'email' }) },
    { title: 'Another password', route: 'ChangePassword' },
    { title: 'Where somebody lives', route: 'ChangeAddress' },
    { title: 'Man or woman', route: 'ChangeGender' },
  ],
  Wallet: [{ title: 'Coins for messages and calls', route: 'Wallet' }],
  Babies: [{ title: 'Which formula they have had', route: 'BabyFormulaArchive' }],
  'The yearly report': yearlyReport,
  Products: [
    { title: 'The four series', route: 'ProductIntroduce' },
    { title: 'By brand', route: 'AddDeviceScreen' },
    { title: 'All without a brand', route: 'ProductList' },
    { title: 'Those in rows', route: 'ProductList', open: () => ({ showType: 'Row' }) },
    { title: 'A wheel', route: 'Test' },
  ],
  Rooms: [
    { title: 'Rooms of a home', route: 'SelectRoom', open: ofRooms('edit') },
    { title: 'A room for what was added', route: 'SelectRoom', open: ofRooms('distribution', addUnplaced) },
    {
      title: 'Another room for an open appliance',
      route: 'SelectRoom',
      open: ofRooms('distribution_templates', addUnplaced),
    },
    { title: 'A room for a new group', route: 'SelectRoom', open: ofRooms('addGroup', groupFirst) },
    {
      title: 'Names and a room for new ones',
      route: 'CheckRoom',
      open: ofRooms('distribution', addUnplaced),
    },
    {
      title: 'An icon for a new room',
      route: 'IconPicker',
      open: ({ homes }) => ({ homeId: homes.current }),
    },
    {
      title: 'Another icon for a room',
      route: 'IconPicker',
      open: ({ homes }) => ({ homeId: homes.current, roomId: homes.curHome.rooms?.at(-1)?.id }),
    },
  ],
  Scenes: [
    { title: 'All of the home', route: 'ScenesScreen' },
    {
      title: 'Those of an appliance',
      route: 'ScenesScreen',
      open: (stores) => ({ sno: appliances(stores)[0]?.sno, type: 'device' }),
    },
    { title: 'When somebody comes or leaves', route: 'SceneGeoFence' },
    {
      title: 'A text message to contacts',
      route: 'SceneSelectContact',
      open: ({ contact, homes }) => {
        void contact.getContactList(homes.current)
        return { typeIndex: 1 }
      },
    },
    {
      title: 'How one has run',
      route: 'SceneNotification',
      open: ({ scenes: { manualData } }) => ({ sceneId: manualData[0]?.id, sceneName: manualData[0]?.name }),
    },
    { title: 'A timer for one appliance', route: 'NewScenesDetailScreen' },
    {
      title: 'The latest timer',
      route: 'NewScenesDetailScreen',
      open: ({ scenes }) => ({ id: scenes.autoData.at(-1)?.id }),
    },
  ],
  Alarms: [
    { title: 'How all alarms arrive', route: 'AlarmPush' },
    { title: 'Those of one appliance', route: 'DeviceAlarmSetting', open: opened },
    { title: 'Whom one appliance calls', route: 'DeviceEmergencyContact', open: opened },
    { title: 'Whom the home calls', route: 'ContactList' },
    { title: 'The phone’s address book', route: 'AddressBook' },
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
