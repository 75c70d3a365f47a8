import { observable, runInAction, when } from 'mobx'
import { isSupportBLEControl } from '../products/abilities'
import { getItemForPk } from '../products/productService'
import type { DeviceIdentity } from './types'

/** Appliances whose panels are open. */
const inHand = observable.set<DeviceIdentity>([], { deep: false })

/** Call when a panel opens, and the returned function when it closes. */
export function takeInHand(device: DeviceIdentity) {
  runInAction(() => inHand.add(device))
  return () => runInAction(() => void inHand.delete(device))
}

/** Whether a panel is open. Its appliance must be stoppable at any time: dialogs that nobody has asked for wait. */
export const isApplianceInHand = () => inHand.size > 0

/**
 * Runs `work` once no panel is open whose appliance is controlled by Bluetooth: that needs neither servers nor a login.
 */
export const afterNearAppliances = (work: () => void) =>
  void when(
    () => [...inHand].every(({ productKey }) => !isSupportBLEControl(getItemForPk(productKey) ?? undefined)),
    work,
  )
