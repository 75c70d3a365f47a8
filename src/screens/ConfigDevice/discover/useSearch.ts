import { reaction } from 'mobx'
import { useEffect } from 'react'
import { appLife } from '@/platform/appLife'
import { getDeviceList } from '@/services/sdk/deviceManager'
import { useStores } from '@/stores/context'

const POLLING = 10_000
/** After a return to the app, the SDK needs a while to see everything again. */
const UNTIL_SEEN = 3000

/** Keeps the list of appliances nearby up to date while the page is open; the SDK is asked while it is in sight. */
export function useSearch(isInSight: boolean) {
  const { connectState, deviceList, homes } = useStores()
  useEffect(() => {
    let isPaused = false
    let timer: ReturnType<typeof setTimeout>
    const sync = () => {
      if (!isPaused) connectState.syncSdkDevices(deviceList.sdkBleDevices)
    }
    const stops = [
      reaction(() => [deviceList.sdkBleDevices, deviceList.data], sync, { fireImmediately: true }),
      appLife.onStateChange((state) => {
        clearTimeout(timer)
        isPaused = true
        if (state !== 'active') return
        void getDeviceList()
        timer = setTimeout(() => {
          isPaused = false
          sync()
        }, UNTIL_SEEN)
      }),
    ]
    return () => {
      for (const stop of stops) stop()
      clearTimeout(timer)
      connectState.removeFinishedDevices()
      void deviceList.getDeviceList()
      void homes.initUserHomeInfo()
    }
  }, [])
  useEffect(() => {
    if (!isInSight) return
    void getDeviceList()
    const timer = setInterval(getDeviceList, POLLING)
    return () => clearInterval(timer)
  }, [isInSight])
}
