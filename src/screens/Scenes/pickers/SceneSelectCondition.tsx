/*
 * Shows the kinds of condition that a scene can start with, in one card for general kinds and one
 * for devices. A manual start is complete at once and is written right here. The other general
 * kinds need more details, so their handlers prepare shared state or check a limit and then push
 * the page that asks for them. The task index goes along, so that the later page writes to the
 * right place.
 */
import { observer } from 'mobx-react'
import { useEffect } from 'react'
import { Platform } from 'react-native'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { getRegionList, hasRegionMap } from '@/services/locationService'
import type { SceneCondition } from '@/services/scenes/types'
import { StatisticsUtil } from '@/services/statistics'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { MOST_REGIONS } from '@/stores/scenes/regions'
import { afterCondition, placeOf, type TaskIndex } from '../flow'
import { MenuCard, MenuPage } from './MenuCards'
import { deviceEntries, kindEntries, type MenuKinds } from './menus'

/**
 * Given to both cards, so choices of general kinds and of devices are counted under one event.
 */
const EVENT = 'AddSceneConditionCount'

type Params = { taskIndex: TaskIndex; from: string }

/** Chooses the kind of a new condition. */
export default observer(function SceneSelectCondition({ navigation, route }: ScreenProps<Params>) {
  const { taskIndex = 'new', from } = route.params ?? {}
  const stores = useStore()
  const { scenes, weather } = stores
  // Counted once per opening, and just for a new scene; changing a condition of an existing one is
  // not counted.
  useEffect(() => {
    if (taskIndex === 'new')
      void StatisticsUtil.postCalculateEvent({ id: 'AddScenePageCount', extra: { from } })
  }, [])

  const byHand = () => {
    scenes.addCondition({ type: 'COMPLETE_MANUALLY', path: 1 }, placeOf(taskIndex))
    afterCondition(taskIndex)
  }
  // Today is preselected: `getDay` runs from 0 for Sunday to 6 for Saturday, so on a Wednesday the
  // value is "3". It goes both into the cache and along as a parameter.
  const atTime = () => {
    const repeat = String(new Date().getDay())
    scenes.update({ cache: { ...scenes.cache, repeat, path: 2 } })
    navigation.push('SceneSetScheduler', { taskIndex, repeat })
  }
  const byWeather = () => {
    // The weather store is shared, so a city's weather left from an earlier visit must go before
    // the next page opens.
    weather.clearData()
    navigation.push('SceneSetWeather', { taskIndex })
  }
  const atPlace = async () => {
    const { success, data } = await getRegionList()
    // The list arrives later; if the user has left this page meanwhile, pushing another one would
    // interrupt what they do now.
    if (!success || !navigation.isFocused()) return
    // The limit is tested before the map opens, so the user doesn't pick a place in vain. An
    // answer without data passes.
    if (data && data.length >= MOST_REGIONS) {
      return Toast.error(translate('GEOFENCE_LIMIT_TIPS', { num: MOST_REGIONS }))
    }
    navigation.push('SceneGeoFence', { taskIndex })
  }
  // A manual scene has no other condition, and an automatic one never becomes manual.
  const { scenesType, conditions } = scenes.detail
  // A new scene offers the manual start. An existing one does so only if it isn't automatic and
  // its conditions are empty, so it can't get a manual start next to another condition.
  const canBeManual = scenesType !== 'AUTO' && (taskIndex === 'new' || !conditions.length)
  // "DEVICE_REPORT" is left out of this type because device conditions come from `deviceEntries`
  // in the second card.
  const CONDITION_TYPES: MenuKinds<Exclude<SceneCondition['type'], 'DEVICE_REPORT'>> = {
    COMPLETE_MANUALLY: {
      title: 'MANUAL_EXECUTION',
      tips: 'WHEN_CLICKING_ON_THE_SCENE',
      icon: 'shoudongzhihang',
      usage: 'Manual',
      isOffered: canBeManual,
      choose: byHand,
    },
    TIMER: {
      title: 'TIMER',
      tips: 'CONDITION_TYPES_TIMER_TIPS',
      icon: 'naozhong',
      usage: 'Timing',
      choose: atTime,
    },
    FENCE: {
      title: 'WHEN_GEOGRAPHICAL_LOCATION_CHANGES',
      tips: 'CONDITION_TYPES_FENCE_TIPS',
      icon: 'diliweizhi',
      usage: 'Location',
      isOffered: hasRegionMap && Platform.OS === 'ios',
      choose: atPlace,
    },
    WEATHER: {
      title: 'WHEN_OUTDOOR_WEATHER_CHANGES',
      tips: 'CONDITION_TYPES_WEATHER_TIPS',
      icon: 'tianqibianhua',
      usage: 'Weather',
      choose: byWeather,
    },
  }
  return (
    <MenuPage icon="list" title="WHEN_METTING_THE_CONDITIONS">
      <MenuCard title="CURRENCY" entries={kindEntries(CONDITION_TYPES, EVENT)} />
      <MenuCard title="DEVICE" entries={deviceEntries(stores, 'condition', taskIndex, EVENT)} />
    </MenuPage>
  )
})
