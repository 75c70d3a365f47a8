import { observable, runInAction, when } from 'mobx'
import { isSupportBLEControl } from '../products/abilities'
import { getItemForPk } from '../products/productService'
import type { DeviceIdentity } from './types'

/** Appliances whose panels are open. */
const inHand = observable.set<DeviceIdentity>([], { deep: false })

/** Somebody has opened its panel; the answer ends that. */
export function takeInHand(device: DeviceIdentity) {
  runInAction(() => inHand.add(device))
  return () => runInAction(() => void inHand.delete(device))
}

/** An appliance may be at work, and has to be stopped at any time: windows that nobody has asked for wait. */
export const isApplianceInHand = () => inHand.size > 0

/**
 * Runs as soon as no open panel controls its appliance by Bluetooth, for which neither servers nor a session are needed:
 * at once, when none does.
 */
export const afterNearAppliances = (work: () => void) =>
  void when(
    () => [...inHand].every(({ productKey }) => !isSupportBLEControl(getItemForPk(productKey) ?? undefined)),
    work,
  )
