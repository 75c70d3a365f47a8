/*
 * Merges the Bluetooth switch, the permissions and the location service into `isEnabled`, and also
 * returns the parts, so that a page can tell which one is missing. Each check stores its answer
 * through `latest`, which drops outdated ones. Until the first answers of all of them are in,
 * `isReady` is false and nothing counts as enabled.
 */
import { useEffect, useRef, useState } from 'react'
import { Platform } from 'react-native'
import { useForeground } from '@/components/hooks/useForeground'
import { phoneSwitches } from '@/platform/phoneSwitches'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { useStore } from '@/stores/context'
import { useLocationServiceWatcher } from './useLocationServiceWatcher'

const isIos = Platform.OS === 'ios'
/** The browser version behaves like an Android phone. */
const ANDROID: (typeof Platform.OS)[] = ['android', 'web']

/** Whether the phone can look for appliances over Bluetooth, and what is missing. It follows every change. */
export function useBleReadiness() {
  const { quenmarSdk } = useStore()
  const { hasLocationService, hasCheckLocationService } = useLocationServiceWatcher(ANDROID)
  // On iOS the permission shows in the state of Bluetooth, so `isAllowed` carries it and
  // `hasPermission` is true from the start. Elsewhere it is checked separately.
  const [bluetooth, setBluetooth] = useState({ isOn: false, isAllowed: !isIos })
  const [hasPermission, setPermission] = useState(isIos)
  const [isChecked, setChecked] = useState(false)
  const checks = useRef({ bluetooth: 0, permission: 0 }).current

  /** Checks may overlap: only the answer of the latest one counts. */
  const latest = async <T>(kind: keyof typeof checks, check: Promise<T>, take: (answer: T) => void) => {
    checks[kind] += 1
    const own = checks[kind]
    const answer = await check
    // If check 2 starts while check 1 is running, the late answer of 1 is dropped, as 1 !== 2.
    // After unmounting the counter is NaN, which equals nothing, not even itself, so no answer
    // gets through.
    if (own === checks[kind]) take(answer)
  }

  const checkBluetooth = async () => {
    if (phoneSwitches.isEmulator()) return
    // A failed reading turns into `undefined`, which counts as neither on nor allowed.
    const state = phoneSwitches.bluetooth().catch(() => undefined)
    await latest('bluetooth', state, (now) => {
      setBluetooth({ isOn: now === 'on', isAllowed: Boolean(now) && !(isIos && now === 'unauthorized') })
      if (now) quenmarSdk.startBleScan()
    })
  }

  const checkPermission = async () => {
    if (isIos) return
    const status = PermissionUtil.getBlePermissionStatus().catch(() => 'denied')
    await latest('permission', status, (now) => setPermission(now === 'granted'))
  }

  const askPermission = async () => {
    await PermissionUtil.hasBlePermission().catch(console.warn)
    // Reads the status afresh whatever the request brought, so a refusal and a failure end up in
    // the same state.
    await checkPermission()
  }

  useEffect(() => {
    void Promise.all([checkBluetooth(), checkPermission()]).then(() => setChecked(true))
    const stop = phoneSwitches.onBluetooth(() => void checkBluetooth())
    return () => {
      stop()
      // Outdates all checks that are still running.
      checks.bluetooth = checks.permission = Number.NaN
    }
  }, [])
  useForeground(checkPermission)

  const isReady = isChecked && hasCheckLocationService
  return {
    isReady,
    isEnabled: isReady && bluetooth.isAllowed && bluetooth.isOn && hasPermission && hasLocationService,
    bluetooth,
    hasPermission,
    hasLocationService,
    askPermission,
  }
}
