import { observer } from 'mobx-react'
import { useEffect } from 'react'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { useForeground } from '@/components/hooks/useForeground'
import { Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { navigation } from '@/services/navigation'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import type { WeatherCondition } from '@/services/scenes/types'
import { useStore } from '@/stores/context'
import type { RootStores } from '@/stores/registry'
import { afterCondition, placeOf, type TaskIndex } from '../flow'

/** The city of a weather condition; a tap chooses another. */
export const CurrentCityRow = observer(function CurrentCityRow() {
  const { location, weather } = useStore()
  const isLocating = location.loading || location.latitude !== null
  return (
    <Row
      label={translate('CURRENT_CITY')}
      value={weather.cityName ?? ''}
      placeholder={translate(isLocating ? 'IN_POSITION' : 'POSITIONING_FAILED_PLEASE_SELECT_MANUALLY')}
      onPress={() => navigation.push('SceneSelectCity')}
    />
  )
})

/** Takes the city in which the phone is, unless one was picked meanwhile. */
async function findCity({ location, weather }: Pick<RootStores, 'location' | 'weather'>) {
  const found = await location.query()
  if (!found || weather.cityName) return
  const { latitude, longitude, detail } = found
  const cityName = detail.citySimpleName || detail.city || ''
  await weather.query({ latitude, longitude, cityName, coordinateSystem: 'WGS84' })
}

/** Locates the phone on return to the app: the user may have allowed it in the phone's settings. */
export function useLocationReturn(locate: () => unknown) {
  const { location } = useStore()
  useForeground(async () => {
    if (location.loading || location.latitude !== null) return
    const { permission } = await PermissionUtil.hasPermission({ key: 'LOCATION' })
    if (permission) await locate()
  })
}

/** Finds a place for the condition as its page opens; with `wantsWeather`, the weather there as well. */
export function usePlace(wantsWeather = false) {
  const stores = useStore()
  const locate = () => {
    const { latitude, longitude, cityName } = stores.weather
    if (!cityName) return findCity(stores)
    if (!wantsWeather || latitude === null || longitude === null) return
    return stores.weather.query({ latitude, longitude, cityName, coordinateSystem: 'WGS84' })
  }
  useEffect(() => void locate(), [])
  return locate
}

type Comparison = Pick<WeatherCondition, 'left' | 'opt' | 'right'>

/** The "OK" button on the page of a weather condition; it works once there is a place. */
export function useWeatherButton(taskIndex: TaskIndex, read: () => Comparison) {
  const { scenes, weather } = useStore()
  const { latitude, longitude, cityName, loading } = weather
  const place = !loading && latitude !== null && longitude !== null && { latitude, longitude }
  const save = () => {
    if (!place) return
    const path = scenes.cache.path ?? 3
    const condition = { ...read(), ...place, cityName: cityName ?? '', path }
    scenes.addCondition({ type: 'WEATHER', ...condition }, placeOf(taskIndex))
    afterCondition(taskIndex)
  }
  useHeaderButton('OK', translate('OK'), save, !!place)
}

/** The condition that is being edited, if it is one about the weather. */
export function useStoredWeather(taskIndex: TaskIndex) {
  const stored = useStore().scenes.detail.conditions[taskIndex === 'new' ? -1 : taskIndex]
  return stored?.type === 'WEATHER' ? stored : undefined
}
