import { useRef, useState } from 'react'
import type { ScreenProps } from '@/screens/screenProps'
import { DOUBLE_TAP_TIME } from '@/services/layers'
import type { SceneCondition, SceneResult, TimeOfDay } from '@/services/scenes/types'
import { StatisticsUtil } from '@/services/statistics'
import { useStore } from '@/stores/context'
import type { SceneRow } from './sceneRows'

const weatherPages = {
  tmp: 'SceneSelectTmp',
  hum: 'SceneSelectHum',
  pm25: 'SceneSelectPM25',
  ss: 'SceneSelectSSAndSR',
  sr: 'SceneSelectSSAndSR',
} as const

const onWheels = ({ hour, min }: TimeOfDay): ['MOR' | 'AFT', number, number] =>
  hour < 12 ? ['MOR', hour, min] : ['AFT', hour - 12, min]

/** Adds, edits and deletes the scene's conditions and results. Each kind of them is set on a page of its own. */
export function useEntries({ navigation }: Pick<ScreenProps, 'navigation'>) {
  const { scenes, weather } = useStore()
  /** The open question whether all conditions must hold; "adding": after the answer a condition is added. */
  const [asking, setAsking] = useState<false | 'relation' | 'adding'>(false)

  /** Ignores a second tap: by then the page of the first one lies over the editor. */
  function open(name: Parameters<typeof navigation.push>[0], params: object) {
    if (navigation.isFocused()) navigation.push(name, params)
  }
  const chooseCondition = () => open('SceneSelectCondition', { taskIndex: scenes.detail.conditions.length })
  const addCondition = () => (scenes.detail.conditions.length === 1 ? setAsking('adding') : chooseCondition())
  const addResult = () => open('SceneSelectResult', { taskIndex: scenes.detail.results.length })

  function answerRelation(also?: boolean) {
    setAsking(false)
    if (also === undefined) return
    scenes.setAlso(also)
    void StatisticsUtil.postCalculateEvent({
      id: 'SceneConditionRelationCount',
      extra: { type: also ? 'and' : 'or' },
    })
    if (asking === 'adding') chooseCondition()
  }

  /** After a deletion the next row moves up: the second tap of an accidental double tap must not delete that one. */
  const justDeleted = useRef(false)
  function unlessDoubleTap(remove: () => void) {
    if (justDeleted.current) return
    justDeleted.current = true
    setTimeout(() => {
      justDeleted.current = false
    }, DOUBLE_TAP_TIME)
    remove()
  }

  function editCondition(condition: SceneCondition, taskIndex: number) {
    switch (condition.type) {
      case 'TIMER': {
        const { time, repeat = -1 } = condition
        scenes.update({ cache: { ...scenes.cache, repeatTime: onWheels(time), repeat } })
        return open('SceneSetScheduler', { taskIndex, repeat })
      }
      case 'WEATHER': {
        const { cityName = null, latitude, longitude, left } = condition
        weather.update({ cityName, latitude, longitude })
        return left in weatherPages && open(weatherPages[left], { taskIndex })
      }
      case 'FENCE':
        return open('SceneGeoFence', { taskIndex })
      case 'DEVICE_REPORT':
        return editDevice(condition, taskIndex, 'condition')
      case 'COMPLETE_MANUALLY':
        return
    }
  }
  function editResult(result: SceneResult, taskIndex: number) {
    switch (result.type) {
      case 'COMPLETE_MANUALLY':
        return open('SceneSelectManualScene', { taskIndex })
      case 'DELAY':
        return open('SceneDelay', { taskIndex })
      case 'DEVICE_CTRL':
        return editDevice(result, taskIndex, 'result')
      case 'NOTICE':
      case 'OTHER':
        return
    }
  }
  const editDevice = (of: { productKey: string; sno: string }, taskIndex: number, type: string) => {
    const { productKey, sno } = of
    open('SceneSelectDevice', { taskIndex, productKey, sno, type, device: { productKey, sno } })
  }

  return {
    asking,
    askRelation: () => setAsking('relation'),
    answerRelation,
    addCondition,
    addResult,
    openCondition: ({ index }: SceneRow) => editCondition(scenes.detail.conditions[index], index),
    openResult: ({ index }: SceneRow) => editResult(scenes.detail.results[index], index),
    /** When the last condition or result is deleted, the menu for a new one opens at once. */
    deleteCondition: ({ index }: SceneRow) =>
      unlessDoubleTap(() => {
        scenes.deleteCondition(index)
        if (!scenes.detail.conditions.length) addCondition()
      }),
    deleteResult: ({ index }: SceneRow) =>
      unlessDoubleTap(() => {
        scenes.deleteResult(index)
        if (!scenes.detail.results.length) addResult()
      }),
  }
}
