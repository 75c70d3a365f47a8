/*
 * Shows the room icons as a grid and writes the tapped one to the draft `rooms.edit`. An existing
 * room is saved when the page is removed; for a new one the choice stays in the draft.
 */
import { observer } from 'mobx-react'
import { useEffect, useLayoutEffect } from 'react'
import { IconGrid } from '@/components/pictures/IconGrid'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { showRefusal } from '@/services/toast'
import { useStore } from '@/stores/context'
import { defaultRoomIconName } from '@/stores/rooms/roomDraft'
import { RoomIconTable } from './roomIcons'

/** Chooses a room's icon, which is saved when the page closes, or with the room if that is new. */
const IconPicker = observer(function IconPicker(props: ScreenProps<{ homeId: number; roomId: number }>) {
  const { navigation, route } = props
  const { homeId = 0, roomId } = route.params ?? {}
  const { rooms } = useStore()
  const icons = RoomIconTable.map(([kind, name]) => ({ name, label: translate(kind) }))
  // The default is only marked in the grid. The draft keeps its empty icon until one is tapped.
  const chosen = rooms.edit.icon || defaultRoomIconName
  useLayoutEffect(() => rooms.holdRoom(roomId), [roomId])
  useEffect(
    () =>
      navigation.addListener('beforeRemove', async () => {
        if (!roomId) return
        // This runs on every removal of the page for an existing room, whether or not another icon
        // was tapped.
        const answer = await rooms.editRoom({ homeId })
        if (!answer.success) showRefusal(answer, 'UPDATE_FAILED')
      }),
    [homeId, roomId],
  )

  return <IconGrid id="ROOM_ICON" icons={icons} chosen={chosen} onChoose={rooms.setEditIcon} />
})

export default IconPicker
