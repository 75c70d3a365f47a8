import { templateComponents } from '@/panel-kit/templateComponents/templateComponents'
import { plainCopy } from '@/services/panels/plainCopy'
import { getProductsConfig } from '@/services/products/productLists'
import { getItemForPk } from '@/services/products/productService'
import type { RootStores } from '@/stores/registry'
import { ThemeManager } from '@/theme/ThemeManager'
import type { PanelPage } from './PanelPage'
import { capacitiesOf, groupOf } from './panelDevice'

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
      groupDevices.map(({ deviceId = '' }) => [deviceId, plainCopy(deviceData.data.get(deviceId))]),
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
    deviceData: params.isVirtual ? {} : page.deviceData,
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
