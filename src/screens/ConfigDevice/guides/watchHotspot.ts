import { appLife } from '@/platform/appLife'
import { network } from '@/platform/network'
import { wifiName } from '../wifi/WifiWatch'

interface Watch {
  /** The Wi-Fi that the phone was in before: it doesn't count as joined. */
  previous: string | undefined
  isHotspot: (name: string) => boolean
  /** Called with the phone's Wi-Fi at each check. */
  onCheck: (name: string) => void
  /** Called once: when the phone joins the appliance's hotspot, or the app returns to the front while it is in it. */
  onJoin: () => void
}

const POLL_INTERVAL = 1000

/** Watches the phone's Wi-Fi while the app is in front. Returns a function that stops it. */
export function watchHotspot({ previous, isHotspot, onCheck, onJoin }: Watch) {
  let last = previous
  let hasEnded = false

  const check = async () => {
    if (appLife.state() !== 'active') return
    const name = await wifiName()
    if (hasEnded || appLife.state() !== 'active') return
    const isNew = name !== last
    last = name
    onCheck(name)
    if (!isNew || !isHotspot(name)) return
    end()
    onJoin()
  }
  const timer = setInterval(check, POLL_INTERVAL)
  const stops = [
    network.onChange(() => void check()),
    network.onWifi(() => void check()),
    appLife.onStateChange((state) => {
      if (state !== 'active') return
      last = undefined
      void check()
    }),
  ]
  function end() {
    hasEnded = true
    clearInterval(timer)
    for (const stop of stops.splice(0)) stop()
  }
  return end
}
