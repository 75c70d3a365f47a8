/*
 * Builds the table of pages for the developer screen, and the parameters that those pages expect.
 * An `open` gets the stores when its row is pressed, so it picks from the appliances, homes and
 * products known at that moment. Some of them write to the stores first, because part of the
 * page's input travels there and not in the parameters. Several helpers return an `open` instead
 * of being one, so that they serve more rows with another type, password or model class.
 */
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

/**
 * The list uses `title` as the key and test id of a row, so titles must differ within a group; a
 * `route` may repeat.
 */
export interface Example {
  /** Names the page and, after a colon, the state that it opens in. */
  title: string
  route: RouteName
  /** Fills the stores that the page reads, and returns the page's parameters. */
  open?: (stores: RootStores) => object | Promise<object>
}

const appliances = ({ homes }: RootStores) => homes.homeDevices
/** Key of a product of which the home has two appliances. */
const pairProduct = (stores: RootStores) => {
  const keys = appliances(stores).map(({ productKey }) => productKey)
  // A key is a repeat when its first position lies before the current one: for a, b, a the last
  // entry has index 2 but `indexOf` 0, so the result is a. Without a repeat the first key is used,
  // and without appliances the result is undefined.
  return keys.find((key, i) => keys.indexOf(key) < i) ?? keys[0]
}
/**
 * Finds an appliance that another one names as its root. The check of `did` matters: without it,
 * an appliance lacking a `did` would match those lacking a `rootDeviceId`, as undefined equals
 * undefined.
 */
const gateway = ({ deviceList }: RootStores) =>
  deviceList.data.find(({ did }) => did && deviceList.data.some(({ rootDeviceId }) => rootDeviceId === did))

const roomParameters =
  (type: string, prepare: (stores: RootStores) => void = () => {}) =>
  (stores: RootStores) => {
    // Runs before the parameters are returned, and so before the page is pushed and reads the
    // stores.
    prepare(stores)
    return { hid: stores.homes.current, type }
  }
/** Treats appliances without a room as newly added ones. */
const addWithoutRoom = (stores: RootStores) => {
  const { homes, configWifi } = stores
  // Being without a room means being in one that is flagged as default. Appliances whose room
  // isn't found are left out.
  const withoutRoom = appliances(stores).filter(({ roomId }) => homes.getRoom(roomId)?.default)
  configWifi.clearData()
  // When each appliance has a proper room, the first one stands in, so that the page has something
  // to show. An empty home still gives an empty list.
  configWifi.addDevice(withoutRoom.length ? withoutRoom : appliances(stores).slice(0, 1))
}
/**
 * Puts the first two appliances into the group store, the way `SelectDeviceList` does before it
 * opens the room page. `flatMap` with an empty array drops an appliance without `sno`, so fewer
 * than two may arrive.
 */
const prepareGroup = (stores: RootStores) =>
  stores.deviceGroup.readyAddGroup(
    appliances(stores)
      .slice(0, 2)
      .flatMap(({ sno }) => sno ?? []),
  )

/** Parameters to add a formula maker that gets the sandbox's Wi-Fi over Bluetooth; fails with a wrong password. */
const bluetoothSetup =
  (password: string) =>
  ({ configWifi }: RootStores) => {
    // The network goes into the store and not into the parameters, so both have to be set up here.
    configWifi.update({ NETWORKED_SSID: 'Home', password })
    // The type must include BT_WIFI, and products that `isBLE` accepts are skipped even then. The
    // result is undefined if the configuration has no such product.
    const product = getConfig().find((one) => one.networkConfigType?.includes('BT_WIFI') && !isBLE(one))
    // Without a product `configModel` is undefined, while `key` is passed all the same.
    return { configModel: product && modelFor(product), key: 'BT_WIFI' }
  }

/** Parameters for the product of the first new appliance nearby that has Wi-Fi. */
const nearbyProduct = ({ configWifi, deviceList }: RootStores) => {
  configWifi.update({ NETWORKED_SSID: 'Home', password: 'sleep-tight' })
  // Starts no scan: it relies on `sdkBleDevices` being filled already. Appliances that are bound,
  // or whose product `isBLE` accepts, are passed over.
  const device = deviceList.sdkBleDevices.find((one) => !one.isBind && !isBLE(getItemForPk(one.productKey)))
  const product = getItemForPk(device?.productKey)
  return { configModel: product && modelFor(product) }
}

/** Parameters to add a formula maker by another onboarding mode than Bluetooth. */
const setupBy =
  (Model: typeof SoftApConfigModel | typeof NFCConfigModel | typeof WaveCastConfigModel) =>
  (stores: RootStores) => {
    // Borrows the choice of product and the writing of the Wi-Fi data from `bluetoothSetup`, then
    // wraps its model in the given class. With `NFCConfigModel` the result is a new NFC model
    // around the Bluetooth one.
    const { configModel } = bluetoothSetup('sleep-tight')(stores)
    // `key` is reset because the borrowed parameters carry BT_WIFI, which would contradict the
    // other mode.
    return { configModel: configModel && new Model(configModel), key: undefined }
  }

/**
 * The assertion holds only while the configuration lists a Bluetooth product that has
 * `bleAddConfig`.
 */
const pump = () => getConfig().find((one) => isBLE(one) && one.bleAddConfig)!

/** Selects the first appliance that the user may share. */
const selectToShare = async (stores: RootStores) => {
  // Awaited so that `ownHomes` reads the stores after this search has ended, not before.
  await findAppliances(stores)
  // Flattens homes, then rooms, then appliances, keeping their order: if the first room is empty,
  // the first appliance of the next one is taken.
  const device = ownHomes(stores).flatMap(({ rooms }) => rooms.flatMap(({ devices }) => devices))[0]
  // Sets an empty selection when nothing is found, so that an earlier choice doesn't remain.
  stores.deviceShare.setSelectedDevices(device ? [device] : [])
  return device
}

/** Makes the first appliance the active one, as if its panel was open. */
const activateFirst = (stores: RootStores) => {
  stores.deviceList.setActiveDevice(appliances(stores)[0])
  // The appliance reaches the page through the store, so there are no parameters to pass.
  return {}
}

/** Pages that the app doesn't open yet, or only in situations that are hard to reproduce. */
export const examples: Record<string, Example[]> = {
  Appliances: [
    {
      title: 'Group members: new group',
      route: 'SelectDeviceList',
      // The page refuses a group of fewer than two, hence a product that the home has twice, if
      // there is one.
      open: (stores) => ({ type: 'new', productKey: pairProduct(stores) }),
    },
    {
      title: 'Firmware update: Wi-Fi module',
      route: 'DeviceOTA',
      // Takes the first appliance that isn't a Bluetooth one. If there is none, `device` is
      // undefined and the update page stays blank. Without `otaType` that page would assume MCU.
      open: (stores) => ({
        device: appliances(stores).find(({ productKey }) => !isBLE(getItemForPk(productKey))),
        otaType: 'Module',
      }),
    },
    { title: 'Gateway', route: 'GatewayScreen', open: (stores) => ({ did: gateway(stores)?.did }) },
    {
      title: 'Move appliances to another room',
      route: 'RemoveDeviceScreen',
      open: () => ({ type: 'allocateRoom' }),
    },
  ],
  'New appliances': [
    { title: 'Wi-Fi for new appliances', route: 'WifiSelect', open: bluetoothSetup('sleep-tight') },
    { title: 'Nearby appliances: one product, over Wi-Fi', route: 'BtWifiDiscoverList', open: nearbyProduct },
    { title: 'Preparation guide: pump', route: 'BleDeviceTips', open: () => ({ device: pump() }) },
    { title: 'Nearby appliances: pumps', route: 'BleAdd', open: () => ({ device: pump() }) },
    {
      title: 'Nearby appliances: added at once',
      route: 'DiscoverBleDevice',
      // Creates the model directly instead of asking `modelFor`, so its class doesn't depend on
      // the product.
      open: () => ({ configModel: new BleConfigModel({ productConfig: pump() }) }),
    },
    { title: 'Preparation guide: Bluetooth', route: 'AddDeviceTips', open: bluetoothSetup('sleep-tight') },
    {
      title: 'Preparation guide: Wi-Fi broadcast',
      route: 'AddDeviceTips',
      open: setupBy(WaveCastConfigModel),
    },
    {
      title: 'Preparation guide: appliance’s own hotspot',
      route: 'ManualConfig',
      open: setupBy(SoftApConfigModel),
    },
    { title: 'Preparation guide: NFC', route: 'NFCConfig', open: setupBy(NFCConfigModel) },
    { title: 'Reset guide', route: 'ResetDeviceTips', open: bluetoothSetup('sleep-tight') },
    {
      title: 'Names of new appliances: two',
      route: 'DeviceNaming',
      open: (stores) => ({ devices: appliances(stores).slice(0, 2) }),
    },
    {
      title: 'Setup failure: wrong Wi-Fi password',
      route: 'ConfigDeviceFail',
      open: bluetoothSetup('wrong-password'),
    },
  ],
  Sharing: [
    { title: 'Shared appliances', route: 'DeviceShareManage' },
    {
      title: 'Share an appliance: by account',
      route: 'DeviceAccoutShare',
      open: async (stores) => {
        // Only the selection in the store matters here; the transfer page below also gets the
        // appliance as a parameter.
        await selectToShare(stores)
        return { deviceExpiredTime: '2099-01-01', deviceRoleType: 1 }
      },
    },
    {
      title: 'Transfer an appliance',
      route: 'SendDeviceTransferNotice',
      open: async (stores) => ({ device: await selectToShare(stores) }),
    },
  ],
  Account: [
    { title: 'Change the e-mail address', route: 'ChangePhone', open: () => ({ type: 'email' }) },
    { title: 'Change the password', route: 'ChangePassword' },
    { title: 'Change the address', route: 'ChangeAddress' },
    { title: 'Change the gender', route: 'ChangeGender' },
  ],
  Wallet: [{ title: 'Wallet', route: 'Wallet' }],
  Babies: [{ title: 'Formula diary', route: 'BabyFormulaArchive' }],
  'The yearly report': yearlyReport,
  Products: [
    { title: 'Product series', route: 'ProductIntroduce' },
    { title: 'Brands', route: 'AddDeviceScreen' },
    { title: 'Products without a brand: tiles', route: 'ProductList' },
    { title: 'Products without a brand: rows', route: 'ProductList', open: () => ({ showType: 'Row' }) },
    { title: 'Test page: wheel', route: 'Test' },
  ],
  Rooms: [
    { title: 'Rooms: edit them', route: 'SelectRoom', open: roomParameters('edit') },
    {
      title: 'Rooms: choose one for new appliances',
      route: 'SelectRoom',
      open: roomParameters('distribution', addWithoutRoom),
    },
    {
      title: 'Rooms: choose another one from a panel',
      route: 'SelectRoom',
      open: roomParameters('distribution_templates', addWithoutRoom),
    },
    {
      title: 'Rooms: choose one for a new group',
      route: 'SelectRoom',
      open: roomParameters('addGroup', prepareGroup),
    },
    {
      title: 'Names and room of new appliances',
      route: 'CheckRoom',
      open: roomParameters('distribution', addWithoutRoom),
    },
    {
      title: 'Room icon: new room',
      route: 'IconPicker',
      open: ({ homes }) => ({ homeId: homes.current }),
    },
    {
      title: 'Room icon: existing room',
      route: 'IconPicker',
      // Takes the last room of the list. In a home without rooms `roomId` is undefined.
      open: ({ homes }) => ({ homeId: homes.current, roomId: homes.curHome.rooms?.at(-1)?.id }),
    },
  ],
  Scenes: [
    { title: 'Scenes: whole home', route: 'ScenesScreen' },
    {
      title: 'Scenes: one appliance',
      route: 'ScenesScreen',
      open: (stores) => ({ sno: appliances(stores)[0]?.sno, type: 'device' }),
    },
    { title: 'Scene condition: arrival or departure', route: 'SceneGeoFence' },
    {
      title: 'Scene action: text message',
      route: 'SceneSelectContact',
      open: ({ contact, homes }) => {
        // Not awaited: the page opens at once, while the contacts are still being fetched.
        void contact.getContactList(homes.current)
        return { typeIndex: 1 }
      },
    },
    {
      title: 'Scene log',
      route: 'SceneNotification',
      // Uses the first manual scene; without one, both parameters are undefined.
      open: ({ scenes: { manualData } }) => ({ sceneId: manualData[0]?.id, sceneName: manualData[0]?.name }),
    },
    { title: 'Timer: new', route: 'NewScenesDetailScreen' },
    {
      title: 'Timer: latest',
      route: 'NewScenesDetailScreen',
      // Relies on the order of the list, of which it takes the last entry. Without timers the id
      // is undefined.
      open: ({ scenes }) => ({ id: scenes.autoData.at(-1)?.id }),
    },
  ],
  Alarms: [
    { title: 'Alarm notices: all appliances', route: 'AlarmPush' },
    { title: 'Alarm notices: one appliance', route: 'DeviceAlarmSetting', open: activateFirst },
    { title: 'Emergency contacts: one appliance', route: 'DeviceEmergencyContact', open: activateFirst },
    { title: 'Emergency contacts: home', route: 'ContactList' },
    { title: 'Address book', route: 'AddressBook' },
  ],
  Homes: [
    {
      title: 'Invite a member: choose a way',
      route: 'HomeShareWaySelect',
      open: ({ homes }) => ({ id: homes.current }),
    },
    {
      title: 'Invite a member: by account',
      route: 'AccoutShare',
      open: ({ homes }) => ({ id: homes.current }),
    },
    {
      title: 'Transfer the home',
      route: 'SendHomeTransferNotice',
      // The parameter is called `homeId` here, but `id` on the two pages for invitations.
      open: ({ homes }) => ({ homeId: homes.current }),
    },
  ],
}
