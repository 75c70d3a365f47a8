import { useEffect } from 'react'
import { getDeviceList } from '@/services/sdk/deviceManager'
import { useStores } from '@/stores/context'

const POLLING = 10_000

/** Asks the SDK again and again what it sees, while the page is in sight. */
export function useSearch(isInSight: boolean) {
  const { connectState, deviceList } = useStores()
  useEffect(() => {
    // What is being added isn't in the home yet; its connection must stand all the same.
    deviceList.lockDisConnectLossDevice = true
    return () => {
      connectState.removeFinishedDevices()
      deviceList.lockDisConnectLossDevice = false
      void deviceList.getDeviceList()
    }
  }, [])
  useEffect(() => {
    if (!isInSight) return
    void getDeviceList()
    const timer = setInterval(getDeviceList, POLLING)
    return () => clearInterval(timer)
  }, [isInSight])
}
