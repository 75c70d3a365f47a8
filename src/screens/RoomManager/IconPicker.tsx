import { observer } from 'mobx-react'
import { useEffect, useLayoutEffect } from 'react'
import { Pressable, ScrollView, useWindowDimensions, View } from 'react-native'
import { CheckMark } from '@/components/CheckMark'
import { SvgIcon } from '@/components/SvgIcon'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/phone'
import type { ScreenProps } from '@/navigation/screenProps'
import { showRefusal } from '@/services/toast'
import { useStores } from '@/stores/context'
import { defaultRoomIconName } from '@/stores/rooms/heldRoom'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { roomIcons } from './roomIcons'
import { useFreshHomes } from './useFreshHomes'

const IN_ROW = 4
/** Fills the last row. */
const empty = Array.from({ length: -roomIcons.length & (IN_ROW - 1) }, (_, i) => i)

/** Chooses the icon of a room, which is saved on the way back; a new room keeps it until it is made. */
const IconPicker = observer(function IconPicker(props: ScreenProps<{ homeId: number; roomId: number }>) {
  const { navigation, route } = props
  const { homeId = 0, roomId } = route.params ?? {}
  const { rooms } = useStores()
  const styles = sheet.useDynamicStyle()
  const tint = DynamicColors.tintColor.useDynamicValue()
  const side = useWindowDimensions().width / IN_ROW
  const cell = [styles.cell, { width: side, height: side }]
  const chosen = rooms.edit.icon || defaultRoomIconName
  useFreshHomes()
  useLayoutEffect(() => rooms.holdRoom(roomId), [roomId])
  useEffect(
    () =>
      navigation.addListener('beforeRemove', async () => {
        if (!roomId) return
        const answer = await rooms.editRoom({ homeId })
        if (!answer.success) showRefusal(answer, 'UPDATE_FAILED')
      }),
    [homeId, roomId],
  )

  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.grid}>
      {roomIcons.map(([kind, name]) => (
        <Pressable
          key={name}
          {...testID(`ROOM_ICON_${name}`)}
          accessibilityRole="radio"
          aria-checked={name === chosen}
          accessibilityLabel={translate(kind)}
          style={cell}
          onPress={() => rooms.setEditIcon(name)}
        >
          <SvgIcon name={name} size={side / 4} color={tint} />
          {name === chosen && <CheckMark checked style={styles.badge} />}
        </Pressable>
      ))}
      {empty.map((key) => (
        <View key={key} style={cell} />
      ))}
    </ScrollView>
  )
})

export default Object.assign(IconPicker, {
  navigationOptions: () => ({ title: translate('SELECT_ICON') }),
})

const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.screenBackgroundGaryColor },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: new QDynamicValue('#dadada', '#2e2e2e'),
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  badge: { position: 'absolute', top: 10, right: 10, width: 20, height: 20 },
})
