import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useLayoutEffect, useState } from 'react'
import { useLatest } from '@/components/hooks/useLatest'
import { bindRefusal, isRefusedForGood } from '@/services/onboarding/refusals'
import type { OnboardingMode, Refusal } from '@/services/onboarding/types'
import { Toast } from '@/services/toast'
import { ScanTool } from '@/stores/connectState/ScanTool'
import { useStore } from '@/stores/context'

const scanDeviceTimeMax = 60_000
const STEP = scanDeviceTimeMax / 100
/** Milliseconds before found appliances are listed, so that the page doesn't flicker. */
const scanDeviceTime = 3000

interface Listeners {
  onStart: () => void
  /** Called when nothing was bound in time; `reason` is the server's refusal, if there was one. */
  onMissing: (reason?: Refusal) => void
}

/** Binds appliances that appear in the network, while the page is in sight. */
export function useLocalSearch(configModel: OnboardingMode, isSearched: boolean, listeners: Listeners) {
  const stores = useStore()
  const { configWifi } = stores
  const [percent, setPercent] = useState(0)
  const [mayList, setMayList] = useState(false)
  const latest = useLatest(listeners)

  // Appliances that were added before already have a room.
  useLayoutEffect(() => {
    configWifi.clearData()
    return configWifi.clearData
  }, [])

  const search = useCallback(() => {
    if (!isSearched || configWifi.deviceList.length) return
    const begun = Date.now()
    let reason: Refusal | undefined
    const tool = new ScanTool(stores, {
      configModel,
      consumptionItemCallback({ result }) {
        if (result.success) return
        // Binding is repeated, but the same refusal is only shown once.
        const refusal = bindRefusal(result)
        if (isRefusedForGood(result) && refusal.text !== reason?.text) Toast.error(refusal.text)
        reason = refusal
      },
    })
    void tool.scan()
    const count = () => setPercent(Math.min(Math.round((Date.now() - begun) / STEP), 100))
    const giveUp = () => {
      if (configWifi.deviceList.length) return
      tool.stopScan()
      latest.current.onMissing(reason)
    }
    const ticker = setInterval(count, STEP)
    const timers = [setTimeout(() => setMayList(true), scanDeviceTime), setTimeout(giveUp, scanDeviceTimeMax)]
    latest.current.onStart()
    return () => {
      clearInterval(ticker)
      timers.forEach(clearTimeout)
      tool.stopScan()
      setPercent(0)
    }
  }, [])
  useFocusEffect(search)

  return { percent, mayList }
}
