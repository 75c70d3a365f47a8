import { reaction } from 'mobx'
import { useEffect } from 'react'
import { appLife } from '@/platform/appLife'
import { getDeviceList } from '@/services/sdk/deviceManager'
import { useStore } from '@/stores/context'

const POLL_INTERVAL = 10_000
/** Milliseconds that the SDK needs after a return to the app to see all appliances again. */
const RESUME_DELAY = 3000

/**
 * Keeps the list of nearby appliances up to date while the page is open, and polls the SDK while the page is visible.
 */
export function useSearch(isInSight: boolean) {
  const { connectState, deviceList, homes } = useStore()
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
        }, RESUME_DELAY)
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
    const timer = setInterval(getDeviceList, POLL_INTERVAL)
    return () => clearInterval(timer)
  }, [isInSight])
}
