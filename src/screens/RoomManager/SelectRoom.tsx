/*
 * Shows a home's rooms and lets `type` decide what a tap does. `choose` hands the room to `edit`,
 * which opens the editor, to `move`, which places the added appliances, or to the dialog that
 * names a new group. The list comes from the store and is reloaded when the page gets the focus,
 * so it can pick up changes made on the editor page.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { QButton } from '@/components/buttons/QButton'
import { useBackGuard } from '@/components/hooks/useBackGuard'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { GroupNameDialog } from '@/components/layers/GroupNameDialog'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { LoadState } from '@/components/loading/LoadState'
import { Picture } from '@/components/pictures/Picture'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { type TextKey, translate } from '@/config/i18n/translate'
import { getSecondAreaName } from '@/config/templateAccess'
import type { ScreenProps } from '@/screens/screenProps'
import type { RoomRecord } from '@/services/rest/homes'
import { StatisticsUtil } from '@/services/statistics'
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { roomName } from './roomName'
import { useFreshHomes } from './useFreshHomes'

/**
 * Types that are missing here get the general title ROOM_MANAGE.
 */
const TITLES: Record<string, TextKey> = { distribution: 'SELECT_ROOM', distribution_templates: 'DEVICE_ROOM' }

interface Params {
  hid: number
  type: 'edit' | 'distribution' | 'distribution_templates' | 'addGroup'
  from: string
  /** Called once the appliances are in their room. */
  onCancel: () => void
}

/**
 * Picks the statistics event for the way the page was opened; undefined means that nothing is
 * counted. That holds for `addGroup`, for a missing `type`, and for `distribution` with a `from`.
 */
const eventOf = ({ type, from }: Partial<Params>) =>
  ({
    edit: { id: 'RoomManagerPageCount', extra: { from } },
    distribution: from ? undefined : { id: 'AllotDeviceToRoomCount', extra: { type: 'Home' } },
    distribution_templates: { id: 'AllotDeviceToRoomCount', extra: { type: 'DeviceControl' } },
    addGroup: undefined,
  })[type ?? 'addGroup']

/** Lists a home's rooms: to edit them, to move appliances into one, or to choose one for a new group. */
const SelectRoom = observer(function SelectRoom({ navigation, route }: ScreenProps<Params>) {
  const { homes, rooms } = useStore()
  const styles = sheet.useDynamicStyle()
  const { hid, type, onCancel } = route.params ?? {}
  const name = getSecondAreaName()
  const list = homes.data.find(({ id }) => id === hid)?.rooms ?? []
  // One value does two jobs: being defined opens the name dialog, and the number tells it the
  // room. Closing therefore sets it back to undefined.
  const [groupRoom, setGroupRoom] = useState<number>()
  const leave = useLeave()
  useFreshHomes()

  // The empty dependency list counts a visit once per mount, not again when the editor page closes
  // and this one reappears.
  useEffect(() => {
    const event = eventOf(route.params ?? {})
    if (event) void StatisticsUtil.postCalculateEvent(event)
  }, [])
  // Going back skips the pages in between, which have already added the appliances.
  useBackGuard(() => {
    // Only `distribution` jumps to the first page and returns true. The other types return false
    // and don't navigate here.
    if (type === 'distribution') navigation.popToTop()
    return type === 'distribution'
  })

  const [move] = useTask(async (roomId: number) => {
    const answer = await whileLoading(rooms.moveAdded(roomId), translate('LOADING'), 2000)
    // After a refusal the page stays open, so another room can be tapped. `onCancel` and `leave`
    // run only once the move has succeeded.
    if (!answer.success) return showRefusal(answer, 'UPDATE_FAILED')
    onCancel?.()
    leave()
    return true
  })
  function edit({ id, default: isDefault }: RoomRecord) {
    // The default room gets a message in place of the editor.
    if (isDefault) return Toast.info(translate('DEFAULT_ROOM_IS_NOT_EDITABLE', { name }))
    // `type` goes along because `EditRoom` shows its device checklist only for 'edit'.
    navigation.navigate('EditRoom', { hid, id, type })
  }
  // At most one of these tests holds for a given `type`. Without a `type`, a tap does nothing.
  function choose(room: RoomRecord) {
    if (type === 'edit') edit(room)
    if (type === 'distribution' || type === 'distribution_templates') void move(room.id)
    if (type === 'addGroup') setGroupRoom(room.id)
  }
  // The draft may still hold what an earlier edit left there, so it is emptied first. Leaving out
  // the `id` is what makes `EditRoom` create a room.
  function create() {
    rooms.clearEditData()
    navigation.navigate('EditRoom', { hid, type })
  }

  return (
    <>
      <CardPage
        footer={
          <QButton
            primary
            testId="CREATE_ROOM"
            style={styles.create}
            onPress={create}
            text={
              <>
                <Picture source={require('@/assets/images/add.png')} style={styles.plus} />
                <FontText style={styles.createText}>{translate('CREATE_ROOM', { name })}</FontText>
              </>
            }
          />
        }
      >
        {list.length ? (
          <Card>
            {list.map((room) => (
              <Row key={room.id} isName label={roomName(room)} onPress={() => choose(room)} />
            ))}
          </Card>
        ) : (
          <LoadState of={{ state: stateOf(homes.answered), load: rooms.refresh }}>
            <EmptyStateView text1={translate('暂无数据')} />
          </LoadState>
        )}
      </CardPage>
      <GroupNameDialog
        title={translate('NAME')}
        visible={groupRoom !== undefined}
        roomId={groupRoom}
        onClose={() => setGroupRoom(undefined)}
      />
    </>
  )
})

/**
 * `answered` has three values: true is ready, false is failed, and undefined is still loading. The
 * result matters only while the list is empty; rooms that are already known stay on screen even if
 * a reload fails.
 */
const stateOf = (answered?: boolean) => (answered ? 'ready' : answered === false ? 'failed' : 'loading')

export default Object.assign(SelectRoom, {
  // The swipe back is turned off for `distribution`, since it would lead to the pages that the
  // back guard skips.
  navigationOptions: ({ route }: ScreenProps<Params>) => ({
    title: translate(TITLES[route.params?.type ?? ''] ?? 'ROOM_MANAGE', { name: getSecondAreaName() }),
    gestureEnabled: route.params?.type !== 'distribution',
  }),
})

const sheet = QStyleSheet.create({
  create: {
    alignSelf: 'center',
    minWidth: '50%',
    flexDirection: 'row',
    gap: 8,
    marginHorizontal: 0,
    paddingHorizontal: 20,
  },
  plus: { width: 14, height: 14, tintColor: DynamicColors.tintColor },
  createText: { fontSize: 16, lineHeight: 20, color: DynamicColors.tintColor },
})
