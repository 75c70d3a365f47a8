import { observer } from 'mobx-react'
import { useEffect } from 'react'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { getRegionList } from '@/services/locationService'
import { StatisticsUtil } from '@/services/statistics'
import { Toast } from '@/services/toast'
import { useStores } from '@/stores/context'
import { MOST_REGIONS } from '@/stores/scenes/regions'
import { afterCondition, placeOf, type TaskIndex } from '../flow'
import { MenuCard, MenuPage } from './MenuCards'
import { deviceEntries, kindEntries, offeredConditions, type Ways } from './menus'

const EVENT = 'AddSceneConditionCount'

type Params = { taskIndex: TaskIndex; from: string }

/** What starts the scene. */
export default observer(function SceneSelectCondition({ navigation, route }: ScreenProps<Params>) {
  const { taskIndex = 'new', from } = route.params ?? {}
  const stores = useStores()
  const { scenes, weather } = stores
  useEffect(() => {
    if (taskIndex === 'new')
      void StatisticsUtil.postCalculateEvent({ id: 'AddScenePageCount', extra: { from } })
  }, [])

  const byHand = () => {
    scenes.addCondition({ type: 'COMPLETE_MANUALLY', path: 1 }, placeOf(taskIndex))
    afterCondition(taskIndex)
  }
  const atTime = () => {
    const repeat = String(new Date().getDay())
    scenes.update({ cache: { ...scenes.cache, repeat, path: 2 } })
    navigation.push('SceneSetScheduler', { taskIndex, repeat })
  }
  const byWeather = () => {
    weather.clearData()
    navigation.push('SceneSetWeather', { taskIndex })
  }
  const atPlace = async () => {
    const { success, data } = await getRegionList()
    if (!success || !navigation.isFocused()) return
    if (data && data.length >= MOST_REGIONS) {
      return Toast.error(translate('GEOFENCE_LIMIT_TIPS', { num: MOST_REGIONS }))
    }
    navigation.push('SceneGeoFence', { taskIndex })
  }
  const kinds = offeredConditions(scenes.detail, taskIndex)
  const ways: Ways<(typeof kinds)[number]['id']> = {
    COMPLETE_MANUALLY: ['Manual', byHand],
    TIMER: ['Timing', atTime],
    FENCE: ['Location', atPlace],
    WEATHER: ['Weather', byWeather],
  }
  return (
    <MenuPage icon="list" title="WHEN_METTING_THE_CONDITIONS">
      <MenuCard title="CURRENCY" entries={kindEntries(kinds, ways, EVENT)} />
      <MenuCard title="DEVICE" entries={deviceEntries(stores, 'condition', taskIndex, EVENT)} />
    </MenuPage>
  )
})
