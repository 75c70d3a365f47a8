import { templateComponents } from '@/panel-kit/templateComponents/templateComponents'
import { plainCopy } from '@/services/panels/plainCopy'
import { getProductsConfig } from '@/services/products/productLists'
import { getItemForPk } from '@/services/products/productService'
import type { DeviceDataEntry } from '@/stores/deviceData/DeviceDataStore'
import type { RootStores } from '@/stores/registry'
import { ThemeManager } from '@/theme/ThemeManager'
import type { PanelPage } from './PanelPage'
import { capacitiesOf, groupOf } from './panelDevice'

/**
 * A copy of an appliance's entry for its panel. Until the appliance has reported its state, `data` also has what was last
 * on, so that it can be turned off. Other old values would do harm: from an old level, "softer" may make a pump stronger.
 */
function dataForPanel(entry?: Partial<DeviceDataEntry>) {
  if (!entry?.loading) return plainCopy(entry)
  const lastOn = Object.entries(entry.seen ?? {}).filter(([, value]) => value === true)
  return plainCopy({ ...entry, data: { ...Object.fromEntries(lastOn), ...entry.data } })
}

/** The appliances behind a gateway, and the products that it supports. */
function gatewayProps({ deviceList }: RootStores, { product, device }: PanelPage) {
  if (!product?.isCenterControlProduct && !product?.isGatewayProduct) {
    return { subDeviceList: [], subProductList: [] }
  }
  return {
    subDeviceList: plainCopy(deviceList.data.filter(({ rootDeviceId }) => rootDeviceId === device?.did)),
    subProductList: plainCopy(getProductsConfig(product.supportProduct)),
  }
}

function groupProps(stores: RootStores, { params, groupDevices }: PanelPage) {
  if (!params.groupID) return { groupDeviceData: {}, groupDevices: [] }
  const { homes, deviceData } = stores
  const members = (groupOf(stores, params)?.snos ?? []).flatMap((sno) =>
    homes.homeDevices.filter((device) => device.sno === sno),
  )
  return {
    groupDeviceData: Object.fromEntries(
      groupDevices.map(({ deviceId = '' }) => [deviceId, dataForPanel(deviceData.data.get(deviceId))]),
    ),
    groupDevices: members.map((member) => ({
      ...plainCopy(member),
      ...capacitiesOf(stores, member, member.deviceId),
    })),
  }
}

/**
 * The props of a panel: its device, the user and the app. Released panels rely on their names. They are created anew for
 * every render and hold copies only.
 */
export function screenProps(stores: RootStores, page: PanelPage, navigation: unknown) {
  const { homes, deviceShare, language } = stores
  const { device, product, params } = page
  return {
    callService: page.callService,
    theme: { ...ThemeManager.appTheme },
    isOwner: Boolean(homes.curHome.owner),
    productConfig: product?.templateConfig,
    device,
    canCtrl: Boolean(device) && !deviceShare.isReadOnly(device!),
    deviceData: params.isVirtual ? {} : dataForPanel(page.deviceData),
    ...gatewayProps(stores, page),
    localeLanguage: language.key,
    productLanguage: getItemForPk(device?.productKey)?.language,
    templateComponents,
    backgroundImage: { source: homes.curHome.wallpaperSource },
    appNavigation: navigation,
    ...groupProps(stores, page),
    routerParams: params.routerParams,
  }
}

export type PanelScreenProps = ReturnType<typeof screenProps>
