import { useEffect, useState } from 'react'
import { Platform } from 'react-native'
import { phoneSwitches } from '@/platform/phoneSwitches'

const PERIOD = 1000

/** Follows the switch for location services, of which phones give no notice. Elsewhere it counts as on. */
export function useLocationServiceWatcher(platforms?: (typeof Platform.OS)[]) {
  const isActive = !platforms || platforms.includes(Platform.OS)
  const [isOn, setOn] = useState<boolean | undefined>(isActive ? undefined : true)
  useEffect(() => {
    if (!isActive) return
    let stands = true
    const take = (now: boolean) => stands && setOn(now)
    const look = () =>
      phoneSwitches.location().then(take, (error) => {
        console.warn('The phone did not tell whether it knows its place.', error)
        take(false)
      })
    void look()
    const timer = setInterval(look, PERIOD)
    return () => {
      stands = false
      clearInterval(timer)
    }
  }, [isActive])
  return { hasLocationService: isOn === true, hasCheckLocationService: isOn !== undefined }
}
