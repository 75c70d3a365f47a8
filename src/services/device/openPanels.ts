import { observable, runInAction, when } from 'mobx'
import { isSupportBLEControl } from '../products/abilities'
import { getItemForPk } from '../products/productService'
import type { DeviceIdentity } from './types'

/** Appliances whose panels are open. */
const openPanels = observable.set<DeviceIdentity>([], { deep: false })

/** Call when a panel opens, and the returned function when it closes. */
export function addOpenPanel(device: DeviceIdentity) {
  runInAction(() => openPanels.add(device))
  return () => runInAction(() => void openPanels.delete(device))
}

/** Whether a panel is open. Its appliance must be stoppable at any time: dialogs that nobody has asked for wait. */
export const isPanelOpen = () => openPanels.size > 0

/**
 * Runs `work`, such as a log-out, once no panel of a Bluetooth appliance is open: these work without server and log-in.
 */
export const afterBluetoothPanels = (work: () => void) =>
  void when(
    () =>
      [...openPanels].every(({ productKey }) => !isSupportBLEControl(getItemForPk(productKey) ?? undefined)),
    work,
  )
