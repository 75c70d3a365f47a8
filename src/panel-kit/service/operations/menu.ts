/*
 * Tells a panel what its device supports, builds the panel's menu and opens the app's pages for
 * the device. The helpers at the top are used both as operations and by the menu, so an entry and
 * the matching question give the same answer. They read `service._device` when called, which is
 * why a menu built earlier still opens pages for the current device. Pages that work on a
 * selection get it through a store, which is filled before navigating.
 */
import { translate } from '@/config/i18n/translate'
import * as areas from '@/config/templateAccess'
import { goToDeviceHelp } from '@/services/device/help'
import { getDeviceId, isSameDevice, isSharedToUser } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { navigation } from '@/services/navigation'
import { getToConfigWifi } from '@/services/onboarding/routing'
import { plainCopy } from '@/services/panels/plainCopy'
import { getItemForPk } from '@/services/products/productService'
import type { HomeGroup } from '@/stores/homes/HomesStore'
import type { Panel } from '.'

/** What the panel's device supports, the panel's menu, and the pages that it opens. */
export const menu = ({ service, stores }: Panel) => {
  const { homes } = stores
  // True when somebody else shares the device with this user, not when the user shares it with
  // others.
  const isShareDevice = () => isSharedToUser(service._device)
  /** False for groups and demo devices: they have no info page and can't be renamed or deleted by panels. */
  const isOneDevice = () => !service._device.groupID && !service._device.isVirtual
  // Groups pass, unlike in `isOneDevice`: a group of shareable devices gets the share entry but no
  // info entry. Demo devices and devices shared by somebody else don't, and neither does an
  // unknown product.
  const isSupportShare = () =>
    !service._device.isVirtual &&
    !isShareDevice() &&
    Boolean(getItemForPk(service._device.productKey)?.supportDeviceShare)

  const goDeviceInfoPage = () => {
    // The page gets just the two identifying fields, not the whole device.
    const { mac, productKey } = service._device
    navigation.navigate('DeviceInfo', { mac, productKey })
  }
  const goToOta = (otaType: 'Module' | 'MCU') =>
    navigation.navigate('DeviceOTA', { otaType, device: service._device })
  const goBleMcuOta = () => goToOta('MCU')

  // Hands over a copy, so the help page doesn't hold the service's own device object.
  const goHelpCenter = () => goToDeviceHelp(plainCopy(service._device))

  const goToDeviceShareManager = () => {
    // Read once, so that the selection and the page are about the same device.
    const device = service._device
    // To share a group means to share all devices in it.
    stores.deviceShare.setSelectedDevices(stores.quenmarSdk.targets(device))
    navigation.navigate('DeviceSharePattern', { type: isShareDevice() ? 'Shared' : 'MyShare', device })
  }

  return {
    // Doesn't depend on the kind of device: even a demo device has a menu, with the firmware and
    // help entries.
    isSupportUniversalMenu: () => Boolean(service._device),
    isSupportDeviceInfoPage: isOneDevice,
    isSupportDelete: isOneDevice,
    isSupportRename: isOneDevice,
    // Looks at the product alone, so it can be true where `isSupportShare` is false, such as for a
    // device that somebody else shares.
    isSupportDeviceShare: () => Boolean(service._productConfig?.supportDeviceShare),
    isSupportShare,
    isShareDevice,
    isSupportBleOtaPage: () => Boolean(service._productConfig?.supportBleOTA) && !service._device.isVirtual,
    isHomeOwner: () => homes.curHome.owner,
    // Only an explicit false hides the tip. Undefined and null, which web pages send for a missing
    // argument, both show it.
    checkHomeOwner: (showTip?: boolean | null) => homes.checkHomeOwner(showTip !== false),

    // Returns a list of sections, of which there is one. An owner's shareable device gets
    // deviceInfo, deviceshare, McuOta and deviceUseHelp; a demo device gets the last two. Which
    // entries appear is decided when this is called, but the device they act on is decided when
    // they are pressed.
    getUniversalMenu: () => [
      [
        ...(isOneDevice()
          ? [{ title: translate('DEVICE_INFO'), onPress: goDeviceInfoPage, id: 'deviceInfo' }]
          : []),
        ...(isSupportShare()
          ? [{ title: translate('DEVICE_SHARE'), onPress: goToDeviceShareManager, id: 'deviceshare' }]
          : []),
        { title: translate('固件更新'), onPress: goBleMcuOta, id: 'McuOta' },
        { title: translate('USE_HELP'), onPress: goHelpCenter, id: 'deviceUseHelp' },
      ],
    ],

    goDeviceInfoPage,
    // Opens the same page as `goBleMcuOta`, for the module's firmware instead of the MCU's.
    goBleWifiOta: () => goToOta('Module'),
    goBleMcuOta,
    goHelpCenter,
    goToDeviceShareManager,
    /** Sets up the device's network again. */
    getToConfigWifi: () =>
      getToConfigWifi({
        device: service._device,
        needStopCapacityModal: true,
        routerParams: { isFromTemplate: true },
      }),
    editGroup: () => homes.goToEditGroup(service._device as DeviceRecord & HomeGroup),

    /** Opens the page where the device is moved to another room. */
    goEditRooms() {
      const { configWifi } = stores
      // Checked first, so a refusal leaves an earlier selection as it was. The check also shows
      // the tip.
      if (!homes.checkHomeOwner()) return
      // Cleared before the push, otherwise devices selected earlier would be moved along with this
      // one.
      configWifi.clearData()
      configWifi.pushDevice([service._device])
      navigation.navigate('SelectRoom', { hid: homes.current, type: 'distribution_templates' })
    },

    /** Opens the panel of a gateway's sub-device. If the app doesn't know it yet, this only reloads the sub-devices. */
    goSubTemplate(subDevice: DeviceRecord) {
      const { did, rootDeviceId } = subDevice
      // A device that isn't listed and has no `rootDeviceId` leads to nothing at all. After a
      // reload the panel has to call again, since the page isn't opened then.
      if (stores.deviceList.data.some((device) => isSameDevice(device, subDevice))) {
        navigation.navigate('SubTemplateScreen', { did, deviceId: getDeviceId({ ...subDevice }) })
      } else if (rootDeviceId) void stores.deviceList.getSubDeviceList(rootDeviceId)
    },

    getFirstAreaSupport: areas.getFirstAreaSupport,
    getFirstAreaName: areas.getFirstAreaName,
    getFirstAreaDefaultName: areas.getFirstAreaDefaultName,
    getSecondAreaSupport: areas.getSecondAreaSupport,
    getSecondAreaName: areas.getSecondAreaName,
    getSecondAreaDefaultName: areas.getSecondAreaDefaultName,
  }
}
