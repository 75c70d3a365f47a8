import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef, useState } from 'react'
import type { SceneListItem } from '@/services/scenes/types'
import { useStores } from '@/stores/context'

/** Whose scenes are shown; without it the home's. */
export interface SceneOwner {
  /** A serial number, or a group's id. */
  sno?: string | number
  type?: 'device' | 'group'
}

type Lists = Record<'manualData' | 'autoData', SceneListItem[]>

/** The scenes of the current home, or those in which one appliance takes part; fetched anew at each sight of the page. */
export function useScenes({ sno, type = 'device' }: SceneOwner) {
  const { homes, scenes } = useStores()
  const [own, setOwn] = useState<Lists>()
  const [hasFailed, setFailed] = useState(false)
  const turn = useRef(0)

  const load = useCallback(async () => {
    const asked = ++turn.current
    setFailed(false)
    const isKnown = (await homes.initUserHomeInfo()).success
    if (asked !== turn.current) return
    if (!isKnown) return setFailed(true)
    if (sno === undefined) {
      await scenes.query(true)
      if (asked === turn.current) setFailed(scenes.answeredHome !== homes.current)
      return
    }
    const { success, ...lists } = await scenes.queryDeviceScenes(sno, type, true)
    if (asked !== turn.current) return
    if (success) setOwn(lists)
    setFailed(!success)
  }, [homes, scenes, sno, type])

  useFocusEffect(
    useCallback(() => {
      void load()
      return () => void turn.current++
    }, [load]),
  )

  /** The switch moves at once, and back when the server refuses. */
  async function toggle({ id }: SceneListItem, open: boolean) {
    const show = (isOpen: boolean) =>
      setOwn(
        (lists) =>
          lists && {
            ...lists,
            autoData: lists.autoData.map((scene) => (scene.id === id ? { ...scene, open: isOpen } : scene)),
          },
      )
    show(open)
    const answer = await scenes.toggleAutoScenes(homes.current, id, open)
    if (answer.code !== 200) show(!open)
  }

  const ofHome = { manualData: scenes.manualData, autoData: scenes.autoData }
  const isAnswered = sno === undefined ? scenes.answeredHome === homes.current : Boolean(own)
  const state: 'ready' | 'failed' | 'loading' = isAnswered ? 'ready' : hasFailed ? 'failed' : 'loading'
  return { ...(sno === undefined ? ofHome : (own ?? { manualData: [], autoData: [] })), state, load, toggle }
}
