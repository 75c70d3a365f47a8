import { useEffect, useRef, useState } from 'react'
import { keyValue } from '@/platform/keyValue'
import { type OutdoorWeather, queryWeatherInfoFromLocation } from '@/services/rest/weather'
import { useStore } from '@/stores/context'

const STORAGE_KEY = 'HOME_HEADER_WEATHER'

interface Place {
  latitude: number
  longitude: number
}

const storeWeather = (weather?: OutdoorWeather) =>
  (weather ? keyValue.setItem(STORAGE_KEY, JSON.stringify(weather)) : keyValue.removeItem(STORAGE_KEY)).catch(
    () => {},
  )

async function storedWeather(): Promise<OutdoorWeather | undefined> {
  try {
    return JSON.parse((await keyValue.getItem(STORAGE_KEY)) ?? '') ?? undefined
  } catch {
    return undefined
  }
}

/** The weather at the home; null while its address isn't known, undefined until there is something to show. */
export function useHomeWeather() {
  const { latitude, longitude } = useStore().homes.curHome
  const [weather, setWeather] = useState<OutdoorWeather | null>()
  /** The place of the last request: answers for other places are dropped. */
  const latest = useRef<Place>(undefined)

  const query = async (place: Place) => {
    latest.current = place
    const { success, data } = await queryWeatherInfoFromLocation({ ...place, coordinateSystem: 'WGS84' })
    if (place !== latest.current) return
    const found = success ? data : undefined
    setWeather(found ?? {})
    void storeWeather(found)
  }

  useEffect(() => {
    if (latitude == null || longitude == null) {
      latest.current = undefined
      setWeather(null)
      void storeWeather()
      return
    }
    // The address was set on this page, which has already requested its weather.
    if (latest.current?.latitude === latitude && latest.current.longitude === longitude) return
    // Removes the last home's weather, or its button to set an address.
    setWeather((shown) => (shown === undefined ? shown : {}))
    const place = { latitude, longitude }
    void query(place)
    void storedWeather().then(
      (last) => last && place === latest.current && setWeather((shown) => shown ?? last),
    )
  }, [latitude, longitude])
  return { weather, query }
}
