/*
 * Draws a home's rooms as a grid that ends in a plus cell, which asks for a name and creates a
 * room. The selection belongs to the parent: a tap and a finished creation both report the room
 * through `onSelect`, and `selectRoomId` says which cell is marked.
 */
import { observer } from 'mobx-react'
import { useState } from 'react'
import { Pressable, useWindowDimensions, View } from 'react-native'
import { useTask } from '@/components/hooks/useTask'
import { PromptDialog } from '@/components/layers/PromptDialog'
import { translate } from '@/config/i18n/translate'
import { getSecondAreaName } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import type { RoomRecord } from '@/services/rest/homes'
import { showRefusal, Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { roomName } from './roomName'

interface Props {
  hid: number
  /**
   * Undefined marks none of the rooms.
   */
  selectRoomId?: number
  onSelect: (room: RoomRecord) => void
}

/** The rooms of a home as radio buttons, and a button to create another one. */
export const RoomChooser = observer(function RoomChooser({ hid, selectRoomId, onSelect }: Props) {
  const { homes, rooms } = useStore()
  const styles = sheet.useDynamicStyle()
  // Three cells fit in a row. In `CheckRoom` the panel's margins take 40 and its padding 20, and
  // the two gaps between the cells take 10, which makes 70. A window of 400 gives cells of 110. A
  // change to those styles must be matched here.
  const width = (useWindowDimensions().width - 70) / 3
  const [isNaming, setNaming] = useState(false)
  // For a home that isn't in the store the list is empty, and the plus cell stands alone.
  const list = homes.data.find(({ id }) => id === hid)?.rooms ?? []

  const [create] = useTask(async (name: string) => {
    // This comes before `setNaming(false)`, so the dialog stays open after an empty name.
    if (!name) return Toast.error(translate('THE_NAME_CANNOT_BE_EMPTY'))
    setNaming(false)
    // The draft is shared with the page that edits rooms. Without clearing it first, devices or
    // groups left there could go along with the new room.
    rooms.clearEditData()
    rooms.setEditName(name)
    rooms.setEditIcon('OFFICE')
    const answer = await rooms.addRoom({ homeId: hid })
    // A success without `data` is treated like a refusal, because there is no room to hand to
    // `onSelect`.
    if (answer.success && answer.data) onSelect(answer.data)
    else showRefusal(answer, 'CREATE_FAILED')
  })

  return (
    <View accessibilityRole="radiogroup" style={styles.cells}>
      {list.map((room) => {
        const isChosen = room.id === selectRoomId
        return (
          <Pressable
            key={room.id}
            {...testID(`ROOM_${roomName(room)}`)}
            accessibilityRole="radio"
            aria-checked={isChosen}
            style={[styles.cell, { width }, isChosen && styles.chosen]}
            onPress={() => onSelect(room)}
          >
            <FontText numberOfLines={1} style={[styles.text, isChosen && styles.chosenText]}>
              {roomName(room)}
            </FontText>
          </Pressable>
        )
      })}
      <Pressable
        {...testID('ROOM_ADD')}
        accessibilityRole="button"
        accessibilityLabel={translate('CREATE_ROOM', { name: getSecondAreaName() })}
        style={[styles.cell, { width }]}
        onPress={() => setNaming(true)}
      >
        <FontText style={[styles.text, styles.plus]}>+</FontText>
      </Pressable>
      <PromptDialog
        visible={isNaming}
        title={translate('NAME')}
        placeholder={translate('NAME')}
        testId="ROOM_NAME_INPUT"
        onCancel={() => setNaming(false)}
        onConfirm={create}
      />
    </View>
  )
})

const sheet = QStyleSheet.create({
  cells: { flexDirection: 'row', flexWrap: 'wrap', gap: 5 },
  cell: {
    height: 55,
    paddingHorizontal: 6,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DynamicColors.stepColor,
  },
  chosen: { backgroundColor: DynamicColors.tintColor },
  text: { fontSize: 14, lineHeight: 20, color: new QDynamicValue('#666', '#ABABAB') },
  chosenText: { color: new QDynamicValue('#fff', '#232323') },
  plus: { fontSize: 20, lineHeight: 26 },
})
