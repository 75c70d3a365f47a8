import { translate } from '@/config/i18n/translate'
import type { DeviceRecord } from '@/services/device/types'
import { SOUNDS_AND_LIGHTS } from '@/services/device/work'
import { plainCopy } from '@/services/panels/plainCopy'
import { getItemForPk } from '@/services/products/productService'
import type { Attrs } from '@/services/scenes/types'
import { Toast } from '@/services/toast'
import type { RootStores } from '@/stores/registry'
import { isSame } from './choice'

type Stores = Pick<RootStores, 'deviceList' | 'deviceData' | 'quenmarSdk' | 'homes'>

/** Milliseconds that an appliance needs to apply the previous command. */
const POWER_DELAY = 100

/** Tries a setting on the appliance itself, or on all appliances of a group; `undo` restores their former state. */
export class Preview {
  readonly device: DeviceRecord
  private readonly stores: Stores
  /** The appliances with their state before the first preview. */
  private before: { device: DeviceRecord; data: Attrs }[] = []
  private shown: Attrs = {}

  constructor(stores: Stores, { sno, productKey }: { sno: string; productKey: string }) {
    this.stores = stores
    const { deviceList, homes } = stores
    const group = homes.homeGroups.find(({ groupID }) => String(groupID) === sno)
    this.device =
      deviceList.data.find((device) => device.sno === sno) ??
      ({ groupID: group?.groupID ?? sno, productKey } as unknown as DeviceRecord)
  }

  private stateOf = (device: DeviceRecord): Attrs => this.stores.deviceData.getEntry(device)?.data ?? {}

  show(attrs: Attrs) {
    const { deviceData, quenmarSdk } = this.stores
    if (!this.before.length && this.device.netStatus !== 0) {
      // Only appliances whose state is known: the others couldn't be restored, and might heat all night.
      const restorable = quenmarSdk
        .targets(this.device)
        .filter((device) => deviceData.getEntry(device)?.loading === false)
      this.before = restorable.map((device) => ({ device, data: plainCopy({ ...this.stateOf(device) }) }))
    }
    if (!this.before.length) {
      Toast.error(translate('CANNOT_PREVIEW_OFFLINE_DEVICE'))
      return
    }
    this.shown = { ...this.shown, ...attrs }
    for (const { device } of this.before) quenmarSdk.sendCmd({ device, data: { ...attrs } })
  }

  undo = () => {
    for (const { device, data } of this.before) {
      const { powerAttr = 'power' } = getItemForPk(device.productKey) ?? {}
      const back = valuesToRestore(data, this.shown, this.stateOf(device), powerAttr)
      if (!Object.keys(back).length) continue
      const send = (values: Attrs) => this.stores.quenmarSdk.sendCmd({ device, data: values })
      send(back)
      // An appliance may switch itself on with any setting, so its power comes last.
      if (powerAttr in back) setTimeout(() => send({ [powerAttr]: back[powerAttr] }), POWER_DELAY)
    }
  }
}

/**
 * The former values of what the preview has changed. Leaves out values that somebody has changed since, and those
 * that would start an action again, such as dispensing water when no bottle may be in place.
 */
function valuesToRestore(before: Attrs, shown: Attrs, now: Attrs, powerAttr: string): Attrs {
  const mayRestore = (name: string) =>
    before[name] !== true || [powerAttr, ...SOUNDS_AND_LIGHTS].includes(name)
  const names = Object.keys(shown).filter(
    (name) =>
      before[name] !== undefined && !isSame(before[name], now[name]) && isSame(shown[name], now[name]),
  )
  const back = Object.fromEntries(names.filter(mayRestore).map((name) => [name, before[name]]))
  const isOff = now[powerAttr] === false
  const staysOff = !back[powerAttr] && (isOff || before[powerAttr] === false)
  const needsCommand = Object.keys(back).length > 0 || !isOff
  return staysOff && needsCommand ? { ...back, [powerAttr]: false } : back
}
