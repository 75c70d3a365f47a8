/*
 * Loads, holds and stores the timer behind the edit form and keeps the page open while there are
 * unsaved changes. Edits go through `change`, which marks the scene store as changed; that mark
 * makes the back guard raise `isAsking`. Saving checks the fields and the home's owner, sends a
 * create or edit request, then reloads the scenes and leaves. After a failed request the page and
 * the task stay as they are.
 */
import { useEffect, useRef, useState } from 'react'
import { useBackGuard } from '@/components/hooks/useBackGuard'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { useLoad } from '@/components/loading/useLoad'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { inTurn } from '@/services/request/inSession'
import { type AutoSceneBody, createAuto, editAuto, queryAutoDetail } from '@/services/rest/scenes'
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { missingField, newTask, type TimerTask, toScene, toTask } from './timerTask'

/** The timer that is being edited; a new one without `id`. `task` is undefined until an existing one has loaded. */
export function useTimerTask({ navigation, route }: ScreenProps<{ id: number }>) {
  const id = route.params?.id
  const { homes, scenes, deviceList } = useStore()
  // State without a setter keeps the home from the first render, so a later switch of homes
  // doesn't redirect the timer.
  const [openedIn] = useState(homes.current)
  const [task, setTask] = useState(id ? undefined : newTask)
  const [isAsking, setAsking] = useState(false)
  // A ref changes at once, so the back guard already sees it when `close` runs in the same call;
  // new state would arrive only with the next render.
  const mayLeave = useRef(false)
  const close = useLeave()
  const leave = () => {
    mayLeave.current = true
    close()
  }

  useEffect(() => scenes.resetDetail(), [])
  const loaded = useLoad(async () => {
    const answer = await queryAutoDetail(openedIn, Number(id))
    // A scene that can't be read as a timer gives undefined here and counts as a failed load.
    const found = answer.success && answer.data ? toTask(answer.data, deviceList.data) : undefined
    setTask(found)
    return { success: Boolean(found) }
  }, id ?? null)

  useBackGuard(() => {
    // The change mark may still be set after a save, so `mayLeave` is what lets `leave` through
    // without asking again.
    const keepsPage = !mayLeave.current && scenes.detail.hasChange
    if (keepsPage) setAsking(true)
    return keepsPage
  })

  function change(next: (task: TimerTask) => TimerTask) {
    // Has to run before the mark is set below: only the first change finds it unset and switches
    // off the swipe back.
    if (!scenes.detail.hasChange) navigation.setOptions({ gestureEnabled: false })
    scenes.setChange()
    setTask((now) => now && next(now))
  }

  const [save] = useTask(async () => {
    setAsking(false)
    if (!task) return
    const missing = missingField(task)
    if (missing) return Toast.error(translate(missing))
    if (!homes.checkHomeOwner()) return
    // `openedIn` is 0 if the homes have loaded after this page opened.
    const homeId = openedIn || homes.current
    const is = toScene(task, homeId)
    // If the scene has meanwhile become more than a timer on the server, only what was changed here is changed there.
    const asBody = (scene: AutoSceneBody) => {
      const timer = toTask(scene, deviceList.data)
      return timer ? toScene(timer, homeId) : scene
    }
    // Only a timer read from the server has a stored scene, so its presence decides between
    // editing and creating.
    const was = task.storedScene as AutoSceneBody | undefined
    const send = () => (was ? editAuto({ homeId, was, is, asBody }) : createAuto(is, homeId))
    const answer = await whileLoading(inTurn('scenes', send))
    if (!answer.success) {
      return showRefusal(answer, id ? 'EDIT_FAILURE_PLEASE_RETRY' : 'CREATE_FAILURE_PLEASE_RETRY')
    }
    // Not awaited, so the page closes without waiting for the new list.
    void scenes.query()
    leave()
    return true
  })

  const [remove] = useTask(async () => {
    if (!id || !homes.checkHomeOwner()) return
    const answer = await whileLoading(scenes.deleteScenes(openedIn, id, 'AUTO'))
    if (!answer.success) return showRefusal(answer, 'DELETE_FAILURE')
    void scenes.query()
    leave()
    return true
  })

  return { loaded, task, change, save, remove, leave, isAsking, stay: () => setAsking(false) }
}
