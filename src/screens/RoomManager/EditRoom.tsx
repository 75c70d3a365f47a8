/*
 * Shows one form for two cases, told apart by `id`. Without an `id`, changes gather in the draft
 * `rooms.edit` until `create` sends them. With one, the name is saved on blur or on leaving, and
 * each tick in the checklist calls `save`. Deleting is offered for an existing room and asks for
 * confirmation first.
 */
import { observer } from 'mobx-react'
import { useEffect, useLayoutEffect } from 'react'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { useLeave } from '@/components/hooks/useLeave'
import { useListEntry } from '@/components/hooks/useListEntry'
import { useTask } from '@/components/hooks/useTask'
import { Card, CardPage, Field } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { getSecondAreaName } from '@/config/templateAccess'
import { asHeading } from '@/config/utils/text'
import type { ScreenProps } from '@/screens/screenProps'
import { showRefusal, Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { RoomDeviceChecklist } from './RoomDeviceChecklist'

interface Params {
  hid: number
  /** Missing for a new room. */
  id: number
  type: string
}

/** Creates a room, or edits one: then every change is saved at once. */
const EditRoom = observer(function EditRoom({ navigation, route }: ScreenProps<Params>) {
  const { appState, homes, rooms } = useStore()
  const { hid: homeId = 0, id, type } = route.params ?? {}
  const name = getSecondAreaName()
  const leave = useLeave()
  useListEntry(id ? homes.getRoom(id) : undefined)
  // A layout effect runs before the page is painted, so the store learns which room is meant
  // before the form can be seen. It runs again if `id` changes, and what `holdRoom` returns serves
  // as the cleanup.
  useLayoutEffect(() => rooms.holdRoom(id), [id])

  async function save() {
    if (!id) return
    // Only the home is passed on, so a change must be in the store's draft before `save` is
    // called.
    const answer = await rooms.editRoom({ homeId })
    if (!answer.success) showRefusal(answer, 'UPDATE_FAILED')
  }
  function saveName() {
    // Leaving calls this too, even after a delete. A room that is gone from the homes must not be
    // saved again.
    if (!id || !homes.getRoom(id)) return
    // An emptied field gets the saved name back. With "Study" saved, an empty draft becomes
    // "Study" again and nothing is sent, while "Den" differs and is saved.
    rooms.setEditName(rooms.edit.name || rooms.saved.name)
    if (rooms.edit.name !== rooms.saved.name) void save()
  }
  // The listener is replaced only when `id` changes. It still sees the latest text, because
  // `saveName` reads the name from the store when it runs.
  useEffect(() => navigation.addListener('beforeRemove', saveName), [id])

  const [create, isCreating] = useTask(async () => {
    // A new room has no saved name to fall back on, so an empty one stops here and the form stays
    // open.
    if (!rooms.edit.name) return Toast.error(translate('THE_NAME_CANNOT_BE_EMPTY'))
    const answer = await rooms.addRoom({ homeId })
    if (!answer.success) return showRefusal(answer, 'CREATE_FAILED')
    leave()
    return true
  })
  const [remove, isRemoving] = useTask(async (roomId: number) => {
    const answer = await rooms.deleteRoom(roomId)
    if (!answer.success) return showRefusal(answer, 'DELETE_FAILED')
    leave()
    return true
  })

  async function askToRemove() {
    const question = { title: translate('SURE_TO_DELETE'), text: rooms.saved.name }
    const isSure = await appState.ask({ ...question, yes: translate('DELETE'), danger: true })
    // The question stays open for as long as the user likes; `remove` starts only after a yes.
    if (id && isSure) void remove(id)
  }

  return (
    <CardPage
      isForm
      footer={
        id ? (
          <FormSubmitButton
            testId="DELETE"
            title={translate('DELETE_ROOM', { name })}
            isLoading={isRemoving}
            style={[button, { backgroundColor: '#f02424' }]}
            onPress={askToRemove}
          />
        ) : (
          <FormSubmitButton
            testId="SAVE"
            title={translate('SAVE')}
            isLoading={isCreating}
            style={button}
            onPress={create}
          />
        )
      }
    >
      <Card>
        <Field
          label={asHeading(name)}
          placeholder={translate('请输入名称')}
          value={rooms.edit.name}
          onChangeText={rooms.setEditName}
          onBlur={saveName}
        />
      </Card>
      {type === 'edit' && <RoomDeviceChecklist homeId={homeId} roomId={id} onChange={save} />}
    </CardPage>
  )
})

/**
 * `as const` keeps values such as 'center' as literal types. Widened to string, they wouldn't fit
 * the style type.
 */
const button = { width: '60%', alignSelf: 'center', paddingHorizontal: 12 } as const

/**
 * The title is worked out from the route params alone: with an `id` it speaks of editing, without
 * one of adding.
 */
export default Object.assign(EditRoom, {
  navigationOptions: ({ route }: ScreenProps<Params>) => ({
    title: translate(route.params?.id ? 'EDIT_ROOM' : 'ADD_ROOM', { name: getSecondAreaName() }),
  }),
})
