import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect, useRef, useState } from 'react'
import { Platform } from 'react-native'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { bindRefusal } from '@/services/onboarding/refusals'
import type { OnboardingMode, Refusal } from '@/services/onboarding/types'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { useStore } from '@/stores/context'
import { keysOfFamily } from '../batch/keysOfFamily'

const scanDeviceTimeMax = 20_000
const STEP = scanDeviceTimeMax / 100

/** Looks for appliances each time the page comes into sight, and adds new ones to the home. */
export function useBleSearch(
  configModel: OnboardingMode | undefined,
  /** Called when a search has added nothing; `reason` is the server's refusal, if there was one. */
  onMissing: (reason?: Refusal) => void,
) {
  const { configWifi, deviceList, homes, rooms } = useStore()
  const [devices, setDevices] = useState<DeviceRecord[]>([])
  const [progress, setProgress] = useState(0)
  const [owned] = useState(() => deviceList.data)
  /** Ids of the appliances that this page has added, in this search or an earlier one. */
  const added = useRef(new Set<string>()).current
  const reason = useRef<Refusal>(undefined)

  useEffect(() => {
    configWifi.clearData()
    return () => {
      configWifi.clearData()
      void deviceList.getDeviceList(true)
      void homes.initUserHomeInfo()
    }
  }, [])

  const isWanted = (device: DeviceRecord) =>
    keysOfFamily(configModel).includes(device.productKey) &&
    !owned.some((entry) => isSameDevice(entry, device))

  const add = async (device: DeviceRecord) => {
    const id = getDeviceId(device)
    if (added.has(id)) return true
    const answer = await rooms.newDevice({ device })
    if (answer.success) {
      added.add(id)
      configWifi.addDevice([{ ...device, ...answer.data }])
      configWifi.editDeviceName({ ...device, name: device.mac })
    } else reason.current = bindRefusal(answer)
    return answer.success
  }

  const search = useCallback(() => {
    let isOver = false
    let adding: Promise<unknown> | undefined
    let ticker: ReturnType<typeof setInterval>
    let limit: ReturnType<typeof setTimeout>
    const found: DeviceRecord[] = []

    const addAll = async (seen: DeviceRecord[]) => {
      for (const device of seen.filter(isWanted)) {
        if (isOver) return
        if (found.some((one) => isSameDevice(one, device)) || !(await add(device))) continue
        found.push(device)
        if (!isOver) setDevices([...found])
      }
    }
    const giveUp = async () => {
      // An appliance that was found at the last moment may still be on its way into the home.
      await adding
      if (!isOver && !found.length) onMissing(reason.current)
    }
    const begin = async () => {
      setDevices([])
      setProgress(0)
      reason.current = undefined
      if (Platform.OS !== 'ios') await PermissionUtil.hasBlePermission()
      if (isOver) return
      ticker = setInterval(() => setProgress((now) => Math.min(now + 1, 100)), STEP)
      limit = setTimeout(giveUp, scanDeviceTimeMax)
      const { success, data } = (await configModel?.startConfig()) ?? {}
      if (success && Array.isArray(data)) adding = addAll(data)
    }
    void begin()
    return () => {
      isOver = true
      clearInterval(ticker)
      clearTimeout(limit)
    }
  }, [])
  useFocusEffect(search)

  return { devices, progress }
}
