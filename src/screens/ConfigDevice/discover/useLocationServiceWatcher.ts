import { useEffect, useState } from 'react'
import { Platform } from 'react-native'
import { phoneSwitches } from '@/platform/phoneSwitches'

const POLL_INTERVAL = 1000

/**
 * Polls whether location services are on, since phones don't report it. On platforms that aren't in the list they count
 * as on.
 */
export function useLocationServiceWatcher(platforms?: (typeof Platform.OS)[]) {
  const isActive = !platforms || platforms.includes(Platform.OS)
  const [isOn, setOn] = useState<boolean | undefined>(isActive ? undefined : true)
  useEffect(() => {
    if (!isActive) return
    let isMounted = true
    const update = (now: boolean) => isMounted && setOn(now)
    const check = () =>
      phoneSwitches.location().then(update, (error) => {
        console.warn('The state of the location services could not be read.', error)
        update(false)
      })
    void check()
    const timer = setInterval(check, POLL_INTERVAL)
    return () => {
      isMounted = false
      clearInterval(timer)
    }
  }, [isActive])
  return { hasLocationService: isOn === true, hasCheckLocationService: isOn !== undefined }
}
