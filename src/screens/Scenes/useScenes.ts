/*
 * Supplies a page with its manual and automatic scenes, a loading state, and functions to reload
 * and to switch a scene. Without `sno` the lists come straight from the shared store; with one
 * they are fetched for that appliance or group and kept in local state.
 */
import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef, useState } from 'react'
import type { SceneListItem } from '@/services/scenes/types'
import { useStore } from '@/stores/context'
import { withSwitchedScene } from '@/stores/scenes/ScenesStore'

/** The appliance or group whose scenes are shown; without one, all scenes of the home. */
export interface SceneOwner {
  /** A serial number, or a group's id. */
  sno?: string | number
  type?: 'device' | 'group'
}

type Lists = Record<'manualData' | 'autoData', SceneListItem[]>

/** The scenes of the current home, or those that use one appliance; reloaded whenever the page is shown. */
export function useScenes({ sno, type = 'device' }: SceneOwner) {
  const { homes, scenes } = useStore()
  const [deviceScenes, setDeviceScenes] = useState<Lists>()
  const [hasFailed, setFailed] = useState(false)
  const latestRequest = useRef(0)

  const load = useCallback(async () => {
    const request = ++latestRequest.current
    setFailed(false)
    if (sno === undefined) {
      const isKnown = await scenes.refresh()
      if (request === latestRequest.current) setFailed(!isKnown)
      return
    }
    void homes.initUserHomeInfo()
    const { success, ...lists } = await scenes.queryDeviceScenes(sno, type)
    // If a second load starts while the first is on its way, the counter stands at 2 and the
    // answer to request 1 is dropped, so it can't overwrite newer lists.
    if (request !== latestRequest.current) return
    if (success) setDeviceScenes(lists)
    setFailed(!success)
  }, [homes, scenes, sno, type])

  useFocusEffect(
    useCallback(() => {
      void load()
      // Raising the counter on loss of focus outdates a request still under way, so its answer no
      // longer changes the state.
      return () => void latestRequest.current++
    }, [load]),
  )

  async function toggle({ id }: SceneListItem, open: boolean) {
    const { success } = await scenes.toggleAutoScenes(homes.current, id, open)
    if (success)
      setDeviceScenes((lists) => lists && { ...lists, autoData: withSwitchedScene(lists.autoData, id, open) })
  }

  const { manualData, autoData } =
    sno === undefined ? scenes : (deviceScenes ?? { manualData: [], autoData: [] })
  const isAnswered = sno === undefined ? scenes.answeredHome === homes.current : Boolean(deviceScenes)
  // An answer outranks a failure: when a reload fails, lists that are already there stay on show.
  const state: 'ready' | 'failed' | 'loading' = isAnswered ? 'ready' : hasFailed ? 'failed' : 'loading'
  return { manualData, autoData, state, load, toggle }
}
