import { reaction } from 'mobx'
import { isLoggedIn } from '@/config/globals'
import { wait } from '@/config/utils/wait'
import { debugLog } from '@/services/debugLog'
import { CAPABILITIES } from '@/services/device/capacity'
import { isSharedToUser } from '@/services/device/identity'
import type { DeviceRecord, DeviceReport } from '@/services/device/types'
import { getItemForPk } from '@/services/products/productService'
import { type DeviceStateEvent, RNQenSDKManagerModule as sdk } from '@/services/sdk/bridge'
import { connect } from '@/services/sdk/deviceManager'
import { stores } from '@/stores/registry'

/** Milliseconds after a start at which the list of `keepForReplay` is applied again. */
const REPLAY_DELAY = 5000
const MAX_ATTEMPTS = 4
const RETRY_DELAY = 2000

/**
 * Keeps the last list with devices from the first seconds, updates its connections, and applies it again at the end:
 * the SDK may report an empty list while it still starts.
 */
function keepForReplay() {
  let lastDevices: DeviceRecord[] = []
  let open = true
  // After a log-out the devices must not come back.
  const stopWatching = reaction(isLoggedIn, () => {
    lastDevices = []
  })
  const close = () => {
    open = false
    clearTimeout(timer)
    stopWatching()
  }
  const timer = setTimeout(() => {
    close()
    if (lastDevices.length) stores.deviceList.takeSdkList(lastDevices)
  }, REPLAY_DELAY)

  return {
    close,
    list(devices: DeviceRecord[]) {
      if (open && devices.length) lastDevices = devices
    },
    state({ device, state, isLogin, type }: DeviceStateEvent) {
      if (!open) return
      for (const entry of lastDevices) {
        const capability = entry.id === device.id && entry[CAPABILITIES[type]]
        if (capability) Object.assign(capability, { isLogin, netStatus: state })
      }
    },
  }
}

/** Finds a device that was just bound, which may take a while to reach the list. */
async function findBound(did: string) {
  for (let attempt = 1; ; attempt++) {
    const device = stores.deviceList.data.find((entry: DeviceRecord) => entry.did === did)
    if (device || attempt === MAX_ATTEMPTS) return device
    await wait(RETRY_DELAY)
  }
}

async function onBindState({ did, isBind }: { did?: string; isBind?: boolean }) {
  await stores.homes.initUserHomeInfo()
  await stores.deviceList.getDeviceList(true)
  if (!did || !isBind) return
  const device = await findBound(did)
  if (device && isSharedToUser(device) && !device.roomId)
    void connect({ ...device, id: device.deviceId }, 'MQTT')
}

/**
 * Hands everything that the device SDK reports to the stores; returns the function that ends it. `hadDevices` tells
 * whether the list had any devices when the app last ran.
 */
export function sdkListenerInit(hadDevices: boolean) {
  const replay = hadDevices ? keepForReplay() : undefined

  const onData = (report: DeviceReport) => {
    if (debugLog.isDev) debugLog.log('设备上报数据', report.data)
    stores.deviceData.deviceReportData(report)
  }
  const onList = (devices: DeviceRecord[]) => {
    for (const { productKey, mqttCapability } of devices) {
      // A Bluetooth appliance is never connected through the cloud, whatever the SDK reports.
      if (mqttCapability && getItemForPk(productKey)?.m2mProtoc === 'BLE') mqttCapability.netStatus = 0
    }
    replay?.list(devices)
    stores.deviceList.takeSdkList(devices)
  }
  const onState = (event: DeviceStateEvent) => {
    stores.deviceList.updateDeviceStatus(event.device, event.state, event.isLogin, event.type)
    replay?.state(event)
  }
  const onBind = (event: { did?: string; isBind?: boolean }) => void onBindState(event).catch(console.warn)

  sdk.addDeviceDataListener(onData)
  sdk.addDeviceListListener(onList)
  sdk.addDeviceStateListener(onState)
  sdk.addDeviceBindStateListener(onBind)
  return () => {
    replay?.close()
    sdk.removeDeviceDataListener(onData)
    sdk.removeDeviceListListener(onList)
    sdk.removeDeviceStateListener(onState)
    sdk.removeDeviceBindStateListener(onBind)
  }
}
