import { globals } from '@/config/globals'
import { type TextKey, translate } from '@/config/i18n/translate'
import { isValidConfig } from '@/config/products/productTexts'
import type { IProduct, TNetworkConfigTypeEnu } from '@/config/products/types'
import { getSecondAreaSupport } from '@/config/templateAccess'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import type { DeviceRecord } from '../device/types'
import { type RouteName, navigation as root } from '../navigation'
import { ports } from '../ports'
import { Toast } from '../toast'
import {
  BleConfigModel,
  BTWifiConfigModel,
  type ConfigModel,
  LanConfigModel,
  NFCConfigModel,
  SoftApConfigModel,
  WaveCastConfigModel,
} from './modes'

/** A screen's own `navigation`, or that of `services/navigation.ts`; only the latter knows `key`. */
interface Navigator {
  navigate(name: RouteName, params?: object, key?: string): void
  replace(name: RouteName, params?: object): void
}

interface Way {
  Model: new (fields: { productConfig: IProduct }) => ConfigModel
  guide: RouteName
  progress: RouteName
  /** Text key of the way's name. */
  name: TextKey
}

const discovered = { guide: 'AddDeviceTips', progress: 'DiscoverDevice' } as const

const ways: Partial<Record<TNetworkConfigTypeEnu, Way>> = {
  WAVE_CAST: { Model: WaveCastConfigModel, ...discovered, name: 'ADD_BY_WAVECAST' },
  SOFT_AP: {
    Model: SoftApConfigModel,
    guide: 'ManualConfig',
    progress: 'SoftApLoading',
    name: 'ADD_BY_STEPS',
  },
  BT_WIFI: { Model: BTWifiConfigModel, ...discovered, name: 'ADD_BY_BT' },
  LAN: { Model: LanConfigModel, ...discovered, name: 'ADD_BY_WAVECAST' },
  BLE: {
    Model: BleConfigModel,
    guide: 'AddDeviceTips',
    progress: 'DiscoverBleDevice',
    name: 'BLUETOOTH_ADD',
  },
  NFC: { Model: NFCConfigModel, guide: 'NFCConfig', progress: 'NFCLoading', name: 'NFC_CONNECTION' },
}

type Maybe<T> = T | null | undefined
const wayOf = (type: Maybe<string>) => ways[type as TNetworkConfigTypeEnu]

// --- The ways of adding a product

export function getConfigModeByNetworkType({ type, config }: { type: Maybe<string>; config: IProduct }) {
  const way = isBLE(config) ? ways.BLE : wayOf(type)
  return way ? new way.Model({ productConfig: config }) : null
}

export function getConfigNetworkModelByProductConfig({ productConfig }: { productConfig?: IProduct }) {
  if (!productConfig) return null
  const [first = 'SOFT_AP'] = productConfig.networkConfigType ?? []
  return getConfigModeByNetworkType({ type: first === 'AUTO' ? 'WAVE_CAST' : first, config: productConfig })
}

/** The other way, for when the given one doesn't work. */
export function getOtherConfigNetworkModel(model: Maybe<ConfigModel>) {
  const config = model?.productConfig
  if (!config || isBLE(config)) return null
  const own = config.networkConfigType ?? []
  const types = own.includes('AUTO') ? (['WAVE_CAST', 'SOFT_AP'] as const) : own
  return getConfigModeByNetworkType({ type: types.find((type) => type !== model.type), config })
}

/** Whether this phone supports the way. NFC never is: the app can't read NFC tags. */
export async function checkConfigModelIsSupport({
  configModel,
  showToast = true,
}: {
  configModel: ConfigModel
  showToast?: boolean
}) {
  const isSupported = configModel.type !== 'NFC'
  if (!isSupported && showToast) Toast.info(translate('CURRENT_PHONE_NOT_SUPPORT_NFC'))
  return isSupported
}

// --- The pages of a way

type MaybeModel = Maybe<Pick<ConfigModel, 'type'>>

export const getAddTipsRouterName = (model: MaybeModel) => wayOf(model?.type)?.guide ?? null
export const getConfigLoadingRouterNameByActive = (type: Maybe<string>) => wayOf(type)?.progress ?? null
export const getConfigLoadingRouterName = (model: MaybeModel) =>
  getConfigLoadingRouterNameByActive(model?.type)
export const getConfigFailRouterName = (model: MaybeModel): RouteName | null =>
  model ? 'ConfigDeviceFail' : null
export function getConfigModelName(model: MaybeModel) {
  const way = wayOf(model?.type)
  return way ? translate(way.name) : null
}

interface ConfigRequest {
  item: IProduct
  navigation?: Navigator
  routerParams?: object
  /** The appliance, if it is already in the home and gets another network. */
  device?: DeviceRecord
}

/** Opens the first page for adding an appliance of this product. */
export async function goToConfig({ item, navigation = root, routerParams, device }: ConfigRequest) {
  // Members may bring an appliance of the home into another Wi-Fi.
  if (!device && !(await ports.ownsHome())) return
  if (isBLE(item)) {
    const hasGuide = isValidConfig(getItemForPk([item.productKey].flat()[0])?.bleAddConfig)
    navigation.navigate(hasGuide ? 'BleDeviceTips' : 'BleAdd', { device: item })
    return
  }
  const first = getConfigNetworkModelByProductConfig({ productConfig: item })
  if (!first) return
  const other = getOtherConfigNetworkModel(first)
  const isSupported = await checkConfigModelIsSupport({ configModel: first, showToast: !other })
  const configModel = isSupported ? first : other
  if (!configModel) return
  const params = { productKey: item.productKey, ...routerParams, configModel, device, from: 'productType' }
  if (configModel.needWifiName() || configModel.needWifiPassword()) navigation.navigate('WifiSelect', params)
  else navigation.navigate('AddDeviceTips', params, configModel.type)
}

/** Opens the pages that bring an appliance of the home into another network. */
export function getToConfigWifi({
  device,
  routerParams,
  needStopCapacityModal,
}: {
  device: DeviceRecord
  routerParams?: object
  needStopCapacityModal?: boolean
}) {
  const item = getItemForPk(device.productKey)
  if (!item) return
  if (needStopCapacityModal) globals.CapacityModal?.stopAutoConnectBle()
  void goToConfig({ item, routerParams, device })
}

/** Replaces the progress page, so that nobody goes back to it. */
export const goToFailPage = (
  { routeName, params }: { routeName: RouteName; params?: object },
  navigation: Navigator = root,
) => navigation.replace(routeName, params)

/** After an appliance was added: opens the choice of its room or, where homes have no rooms, the home page. */
export function goToCheckRoom(params: object = {}, navigation: Navigator = root) {
  if (getSecondAreaSupport()) {
    navigation.navigate('CheckRoom', { ...params, hid: ports.currentHome(), type: 'distribution' })
    return
  }
  ports.refreshHomes()
  root.navigate('Main')
}
