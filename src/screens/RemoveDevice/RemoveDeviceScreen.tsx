/*
 * Shows the home's groups and devices as a two-column list to pick from, then either deletes the
 * picked ones or passes them to the room selection, depending on the route's `type`. The list is a
 * snapshot of the stores, refreshed by a reaction, minus the entries removed here. Selection works
 * on ids, and the picked entries are looked up again at each render. Deleting goes from the owner
 * check through a question to the requests, and the result feeds back into the list, which in turn
 * trims the selection.
 */
import { compareStructural, reaction } from 'mobx'
import { useCallback, useEffect, useMemo, useState } from 'react'
import { FlatList, useWindowDimensions, View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { useLatest } from '@/components/hooks/useLatest'
import { useTask } from '@/components/hooks/useTask'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { useSelection } from '@/components/rows/useSelection'
import { translate } from '@/config/i18n/translate'
import { getSecondAreaName } from '@/config/templateAccess'
import type { ScreenProps } from '@/screens/screenProps'
import type { DeviceRecord } from '@/services/device/types'
import { Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import type { RootStores } from '@/stores/registry'
import { dialogTextColour } from '@/theme/colours'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { getCellHeight, SelectableDeviceCell } from './SelectableDeviceCell'

const INSET = 14
/**
 * Milliseconds. Store changes that arrive in quick succession lead to one rebuild of the list.
 */
const REBUILD_DELAY = 800
/**
 * Six names are still listed, one per line; from seven on the text gives their number instead.
 */
const MOST_NAMES = 6

/** A device or a group; a group has a `groupID` and no MAC. */
type Entry = DeviceRecord

/**
 * The prefix keeps a group and a device with the same id apart: group 7 becomes "group 7", device
 * 7 stays "7". These ids also serve as list keys, so they must be unique.
 */
const idOf = ({ groupID, deviceId = '' }: Entry) => (groupID ? `group ${groupID}` : deviceId)

/** The home's groups and devices. */
const entriesOf = ({ homes }: RootStores) => [...homes.homeGroups, ...homes.homeDevices] as Entry[]

/**
 * The parts of an entry that make the list rebuild when they change: its id, its room and its
 * position. Changes to other fields don't count.
 */
const places = (entries: Entry[]) => entries.map((entry) => [idOf(entry), entry.roomId, entry.roomName])
const isSameList = (a: Entry[], b: Entry[]) => compareStructural(places(a), places(b))

const namesText = (entries: Entry[]) =>
  entries.length > MOST_NAMES
    ? translate('DEVICES_NUM', { num: entries.length })
    : entries.map(({ name }) => name).join('\n')

/**
 * Any other type, or none at all, means deleting.
 */
const modeOf = (type?: string) =>
  type === 'allocateRoom'
    ? { isMove: true, text: translate('ALLOCATE_ROOM', { name: getSecondAreaName() }) }
    : { isMove: false, text: translate('DELETE_DEVICE') }

interface Params {
  title: string
  /** "allocateRoom": the page moves devices to another room instead of removing them. */
  type: string
}

/** Removes several appliances and groups from the home at once. Those that can't be removed stay selected. */
export default function RemoveDeviceScreen({ navigation, route }: ScreenProps<Params>) {
  const stores = useStore()
  const { appState, homes } = stores
  const styles = sheet.useDynamicStyle()
  // Half of what the insets leave: a 390 wide window gives (390 - 28) / 2 = 181.
  const width = (useWindowDimensions().width - 2 * INSET) / 2
  // Follows from the width alone, so `getItemLayout` can place rows without measuring them. It has
  // to match the height the cell really has.
  const height = getCellHeight(width)
  const { isMove, text } = modeOf(route.params?.type)

  const [listed, setListed] = useState(() => entriesOf(stores))
  /** Ids of removed entries, which the stores still have until they are reloaded. */
  const [removed, setRemoved] = useState<string[]>([])
  // Hides removed entries at once instead of waiting for the stores to reload.
  const entries = useMemo(() => listed.filter((entry) => !removed.includes(idOf(entry))), [listed, removed])
  // `entriesOf` builds a new array on each run, so without `equals` any store change it tracks
  // would set the list anew. The reaction returns its disposer, which the effect uses to stop it
  // on unmounting.
  useEffect(
    () => reaction(() => entriesOf(stores), setListed, { delay: REBUILD_DELAY, equals: isSameList }),
    [stores],
  )
  const selection = useSelection(entries.map(idOf))
  const { picked } = selection
  const hasPicked = picked.length > 0
  // In the order of the list, not in the order of picking.
  const chosen = entries.filter((entry) => picked.includes(idOf(entry)))

  const latest = useLatest(selection)
  // When entries vanish, their ids must leave the selection too, or the buttons would go on
  // counting them as picked. `latest` gives the effect the current selection without making it a
  // dependency.
  useEffect(() => latest.current.dropMissing(), [entries])
  // Stays the same function across renders, so it never counts as a changed prop of the cells, yet
  // it acts on the current selection.
  const toggle = useCallback((id: string) => latest.current.toggle(id), [])
  useHeaderButton('SELECT_ALL', translate(hasPicked ? '取消全选' : 'SELECT_ALL'), () =>
    hasPicked ? selection.clear() : selection.toggleAll(),
  )

  /** Resolves to the entries that couldn't be removed. */
  async function removeAll(some: Entry[]) {
    // The requests of one call run side by side. `Promise.all` keeps their order, so answer i
    // belongs to entry i.
    const answers = await Promise.all(some.map((entry) => homes.deleteDevice(entry)))
    // A stale answer isn't counted as a failure, so its entry is treated as gone.
    return some.filter((_, i) => !answers[i].success && !answers[i].isStale)
  }
  /** Groups go first: the server removes a group with its last appliance, and then refuses to remove it again. */
  async function removeChosen() {
    // Awaited before the appliances' requests start; sending both together would lose the order.
    const groups = await removeAll(chosen.filter(({ groupID }) => groupID))
    return [...groups, ...(await removeAll(chosen.filter(({ groupID }) => !groupID)))]
  }
  const [remove] = useTask(async () => {
    const left = await whileLoading(removeChosen())
    // Works by identity, as `left` holds the same objects as `chosen`. With group 7, A and B
    // chosen and B refused, `left` is [B], and "group 7" and "A" go into `removed`.
    const gone = chosen.filter((entry) => !left.includes(entry))
    setRemoved((before) => [...before, ...gone.map(idOf)])
    if (left.length) Toast.error(namesText(left), translate('DELETE_FAILED'))
  })
  const askToRemove = async () => {
    if (!homes.checkHomeOwner()) return
    const question = {
      title: translate('SURE_TO_DELETE'),
      text: namesText(chosen),
      color: dialogTextColour.value,
    }
    if (await appState.ask(question)) void remove()
  }
  const move = () => {
    // The button stays enabled for moving even with nothing picked, so that case is answered here;
    // for deleting it is disabled.
    if (!hasPicked) return Toast.info(translate('SELECT_AT_LEAST_ONE_DEVICE'))
    const { configWifi } = stores
    // Clearing has to come first, so that devices from an earlier use don't go along with the
    // chosen ones. The room itself is chosen on the next screen.
    configWifi.clearData()
    configWifi.addDevice(chosen)
    navigation.navigate('SelectRoom', { hid: homes.current, type: 'distribution', onCancel: () => {} })
  }

  return (
    <View style={styles.page}>
      <FlatList
        data={entries}
        extraData={picked}
        numColumns={2}
        keyExtractor={idOf}
        renderItem={({ item }) => (
          <SelectableDeviceCell
            id={idOf(item)}
            deviceId={item.groupID ? undefined : item.deviceId}
            groupId={item.groupID}
            productKey={item.productKey}
            roomName={item.roomName}
            width={width}
            checked={picked.includes(idOf(item))}
            onPress={toggle}
          />
        )}
        getItemLayout={(_, index) => ({ length: height, offset: height * index, index })}
        initialNumToRender={4}
        maxToRenderPerBatch={3}
        updateCellsBatchingPeriod={100}
        windowSize={4}
        removeClippedSubviews
        ListEmptyComponent={<EmptyStateView text1={translate('NO_EQUIPMENT')} style={styles.empty} />}
        contentContainerStyle={styles.content}
      />
      <QButton
        testId="REMOVE_BUTTON"
        text={text}
        primary
        disabled={!isMove && !hasPicked}
        style={[styles.button, !isMove && styles.delete]}
        textStyle={!isMove && styles.deleteText}
        onPress={isMove ? move : askToRemove}
      />
    </View>
  )
}

// Runs outside the component and sees just the route, so the fallback title is worked out from the
// type again. An empty title falls back as well.
RemoveDeviceScreen.navigationOptions = ({ route }: Pick<ScreenProps<Params>, 'route'>) => ({
  title: route.params?.title || modeOf(route.params?.type).text,
})

const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.screenBackgroundGaryColor },
  content: { flexGrow: 1, paddingHorizontal: INSET, paddingVertical: 6 },
  empty: { flex: 1 },
  button: { marginVertical: 12 },
  delete: { borderColor: DynamicColors.deleteButton },
  deleteText: { color: DynamicColors.deleteButton },
})
