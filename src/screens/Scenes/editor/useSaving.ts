/*
 * Gives the scene editor one task that saves the scene when it has changes and deletes it when it
 * has none. Both ways wait for the store's answer behind a loading display, refresh the scene list
 * and then leave the editor; a refused request keeps it open. The back guard shares the `mayLeave`
 * flag with them, so going back with unsaved changes raises a question, while leaving through
 * `leave` does not.
 */
import { useRef } from 'react'
import { useBackGuard } from '@/components/hooks/useBackGuard'
import { useTask } from '@/components/hooks/useTask'
import { useUnmountedRef } from '@/components/hooks/useUnmountedRef'
import { translate } from '@/config/i18n/translate'
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { leaveScene } from '../flow'
import { addToSiri } from './useSiriShortcut'

/** Saves or deletes the scene, and asks before changes are lost. `homeId` is the home that it belongs to. */
export function useSaving(homeId: number, hasSiri: boolean) {
  const { appState, scenes, favorites } = useStore()
  // A ref and not state: `leave` sets it and navigates in the same call, so the guard must read
  // the new value before the next render.
  const mayLeave = useRef(false)
  const isGone = useUnmountedRef()

  function leave() {
    mayLeave.current = true
    // If this editor was closed meanwhile, the open one may belong to another scene.
    if (!isGone.current) leaveScene()
  }
  const askToLeave = async () => {
    if (await appState.ask({ title: translate('TIPS'), text: translate('UNSAVE_AND_QIUT_TIPS') })) leave()
  }
  // The guard has to answer at once, but the question takes time. So the step back is held first,
  // and `askToLeave` leaves later if the user agrees.
  useBackGuard(() => {
    const keepsPage = !mayLeave.current && scenes.detail.hasChange
    if (keepsPage) void askToLeave()
    return keepsPage
  })

  async function save() {
    // Held from before the request, so the steps after it still read this object if the store puts
    // another one in `scenes.detail`.
    const { detail } = scenes
    const saving = scenes.createAndEdit(homeId, favorites.data)
    const answer = await whileLoading(saving)
    if (!answer.success) return false
    void scenes.refresh()
    const isNew = !detail.id
    if (!answer.markFailed) Toast.success(translate(isNew ? 'ADD_SUCCESS' : 'EDIT_SUCCESS'))
    // Without an id in the answer this is NaN, which is falsy, so Siri is not offered.
    const id = Number(answer.data?.id)
    const canAddToSiri = isNew && hasSiri && id && detail.conditions[0]?.type === 'COMPLETE_MANUALLY'
    // A new scene has no id in `detail`, so the one from the answer is put in. Leaving waits until
    // the question and Siri's page are done.
    if (canAddToSiri && (await askForSiri())) await addToSiri({ ...detail, id }, homeId, 'first')
    leave()
    return true
  }
  const askForSiri = () =>
    appState.ask({
      title: translate('ADD_TO_SIRI'),
      text: translate('INQUIRY_ADD_TO_SIRI'),
      no: translate('NO_NOW'),
      yes: translate('TO_ADD'),
    })

  async function remove() {
    const { id, scenesType } = scenes.detail
    // A scene without an id was not stored yet, so there is nothing to delete.
    if (!id) return false
    const answer = await whileLoading(scenes.deleteScenes(homeId, id, scenesType))
    if (!answer.success) {
      showRefusal(answer, 'DELETE_FAILURE')
      return false
    }
    void scenes.refresh()
    leave()
    return true
  }

  return useTask(() => (scenes.detail.hasChange ? save() : remove()))
}
