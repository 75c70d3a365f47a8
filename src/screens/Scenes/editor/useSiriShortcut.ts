import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useState } from 'react'
import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { getTemplateConfig } from '@/config/templateConfig'
import { appLife } from '@/platform/appLife'
import { CANCELLED, shortcuts } from '@/platform/shortcuts'
import { getPermissionStatus } from '@/services/permissions/status'
import type { SceneRecord } from '@/services/scenes/types'
import { ServiceManager } from '@/services/serviceManager'
import { StatisticsUtil } from '@/services/statistics'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'

type Scene = Pick<SceneRecord, 'id' | 'icon' | 'name'>

/** The Siri shortcut for a scene: the request that runs it, with the user's token. */
async function shortcutOf({ id, icon, name }: Scene, homeId: number) {
  const base = await ServiceManager.getAepApiUrl()
  return {
    url: `${base}app/smartHome/homes/${homeId}/manual_scenes/${id}/execute`,
    version: '1.0',
    icon,
    token: globals.token ?? '',
    sceneName: name,
    sceneId: String(id),
    suggestedInvocationPhrase: translate('EXECUTION') + name,
  }
}

/** Whether the phone has Siri shortcuts and the app's configuration allows them. */
const isEnabled = async () => {
  if (!getTemplateConfig().supportShortcut?.enable) return false
  const answer = await shortcuts.isEnabled()
  return answer.success && answer.data
}

/** Adds the scene to Siri. If the user cancels on Siri's own page, no message is shown. */
export async function addToSiri(scene: Scene, homeId: number, type: 'first' | 'second') {
  const adding = shortcuts.add(await shortcutOf(scene, homeId))
  void StatisticsUtil.postCalculateEvent({ id: 'AddSiriCount', extra: { type } })
  const answer = await adding
  if (answer.success) Toast.success(translate('ADD_SUCCESS'))
  else if (answer.error !== CANCELLED) Toast.error(translate('添加失败'))
}

export type SiriShortcut = ReturnType<typeof useSiriShortcut>

/** Whether the edited scene can be added to Siri, or has been. */
export function useSiriShortcut(homeId: number) {
  const { scenes } = useStore()
  const [canAdd, setCanAdd] = useState(false)
  const [isAllowed, setAllowed] = useState(false)
  const [shortcutId, setShortcutId] = useState<string>()

  const findShortcut = useCallback(async () => {
    const { id } = scenes.detail
    const answer = id ? await shortcuts.find(String(id)) : undefined
    if (scenes.detail.id === id) setShortcutId(answer?.success ? answer.data?.UUID : undefined)
  }, [scenes])
  const read = useCallback(async () => {
    if (!(await isEnabled())) return
    setCanAdd(true)
    // "denied": the user can still be asked; after "blocked" only the phone's settings help.
    setAllowed(['granted', 'limited', 'denied'].includes(await getPermissionStatus('SIRI')))
    await findShortcut()
  }, [findShortcut])
  useFocusEffect(
    useCallback(() => {
      void read()
      return appLife.onStateChange((state) => void (state === 'active' && read()))
    }, [read]),
  )

  async function edit(UUID: string) {
    const answer = await shortcuts.edit({ sceneId: String(scenes.detail.id), UUID })
    if (answer.success) Toast.success(translate('EDIT_SUCCESS'))
    else if (answer.error !== CANCELLED) Toast.error(translate('EDIT_FAILURE_PLEASE_RETRY'))
  }
  const add = async () => {
    await (shortcutId ? edit(shortcutId) : addToSiri(scenes.detail, homeId, 'second'))
    await findShortcut()
  }
  return {
    canAdd,
    isOffered: canAdd && Boolean(scenes.detail.id),
    isKnown: Boolean(shortcutId),
    isAllowed,
    add,
  }
}
