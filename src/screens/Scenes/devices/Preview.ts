import { translate } from '@/config/i18n/translate'
import type { DeviceRecord } from '@/services/device/types'
import { getItemForPk } from '@/services/products/productService'
import type { Attrs } from '@/services/scenes/types'
import { Toast } from '@/services/toast'
import type { RootStores } from '@/stores/registry'
import { plainCopy } from '../../TemplateScreen/plainCopy'
import { withoutGaps } from './workingSet'

type Stores = Pick<RootStores, 'deviceList' | 'deviceData' | 'quenmarSdk' | 'homes'>

/** By then an appliance has taken over what it was told before. */
const POWER_AFTER = 100

/** Shows a setting on the appliance itself, or on all of a group, and puts back what they did before. */
export class Preview {
  readonly device: DeviceRecord
  private readonly stores: Stores
  private readonly before: { device: DeviceRecord; data: Attrs }[]
  private wasSent = false

  constructor(stores: Stores, { sno, productKey }: { sno: string; productKey: string }) {
    this.stores = stores
    const { deviceList, homes, quenmarSdk, deviceData } = stores
    const group = homes.homeGroups.find(({ groupID }) => String(groupID) === sno)
    this.device =
      deviceList.data.find((device) => device.sno === sno) ??
      ({ groupID: group?.groupID ?? sno, productKey } as unknown as DeviceRecord)
    this.before = quenmarSdk.targets(this.device).map((device) => ({
      device,
      data: withoutGaps(plainCopy({ ...deviceData.getEntry(device)?.data })),
    }))
  }

  show(attrs: Attrs) {
    if (this.device.netStatus === 0) {
      Toast.error(translate('CANNOT_PREVIEW_OFFLINE_DEVICE'))
      return
    }
    this.wasSent = true
    this.stores.quenmarSdk.sendCmd({ device: this.device, data: { ...attrs } })
  }

  /** An appliance may switch itself on with any setting, so its power comes last. */
  undo = () => {
    if (!this.wasSent) return
    for (const { device, data } of this.before) {
      const { powerAttr = 'power' } = getItemForPk(device.productKey) ?? {}
      const send = (values: Attrs) => this.stores.quenmarSdk.sendCmd({ device, data: values })
      if (Object.keys(data).length) send(data)
      if (powerAttr in data) setTimeout(() => send({ [powerAttr]: data[powerAttr] }), POWER_AFTER)
    }
  }
}
