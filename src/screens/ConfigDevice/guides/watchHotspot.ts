import { appLife } from '@/platform/appLife'
import { network } from '@/platform/network'
import { wifiName } from '../wifi/WifiWatch'

interface Watch {
  /** The network that the phone is known to be in: nobody has to be told of it. */
  known: string | undefined
  isHotspot: (name: string) => boolean
  /** Hears the phone's network at each look. */
  onLook: (name: string) => void
  /** The phone has joined the appliance's own network, or somebody comes back to the app with it: once. */
  onJoin: () => void
}

const PERIOD = 1000

/** Looks at the phone's Wi-Fi for as long as the app is in front. Returns the function that ends it. */
export function watchHotspot({ known, isHotspot, onLook, onJoin }: Watch) {
  let last = known
  let hasEnded = false

  const look = async () => {
    if (appLife.state() !== 'active') return
    const name = await wifiName()
    if (hasEnded || appLife.state() !== 'active') return
    const isNew = name !== last
    last = name
    onLook(name)
    if (!isNew || !isHotspot(name)) return
    end()
    onJoin()
  }
  const timer = setInterval(look, PERIOD)
  const stops = [
    network.onChange(() => void look()),
    network.onWifi(() => void look()),
    appLife.onStateChange((state) => {
      if (state !== 'active') return
      last = undefined
      void look()
    }),
  ]
  function end() {
    hasEnded = true
    clearInterval(timer)
    for (const stop of stops.splice(0)) stop()
  }
  return end
}
