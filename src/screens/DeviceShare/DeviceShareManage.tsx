/*
 * Shows own and received appliances on two tabs, with one selection mode for both but separate
 * picks. The picks are keys; they are turned into device records from `deviceList` just before
 * something is done with them. Loading fills the stores, on return to the screen as well, and the
 * lists are derived from the stores at each render. Ending or giving back shares happens here
 * after a question or through a hook, while sharing puts the records in the store and moves on to
 * the next screen.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { ButtonLabel } from '@/components/buttons/ButtonLabel'
import { QButton } from '@/components/buttons/QButton'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { UnderlinedTabs } from '@/components/frames/UnderlinedTabs'
import { useLatest } from '@/components/hooks/useLatest'
import { useRefocus } from '@/components/hooks/useRefocus'
import { useTask } from '@/components/hooks/useTask'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { LoadState } from '@/components/loading/LoadState'
import { findAppliances } from '@/components/loading/useAppliances'
import { useLoad } from '@/components/loading/useLoad'
import { Card, CardPage } from '@/components/rows/Card'
import { ChoiceRow } from '@/components/rows/ChoiceRow'
import { useSelection } from '@/components/rows/useSelection'
import { type TextKey, translate } from '@/config/i18n/translate'
import { getFirstAreaSupport } from '@/config/templateAccess'
import type { ScreenProps } from '@/screens/screenProps'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { cancelDeviceShare } from '@/services/rest/deviceShare'
import { showServerMessage, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { OwnRooms } from './OwnRooms'
import { ownHomes } from './ownHomes'
import { ShareDeviceRow } from './ShareDeviceRow'
import { type ShareType, shareSpan } from './shareTexts'
import { useGiveUpShares } from './useGiveUpShares'
import { stopQuestion } from './useShareUsers'

const LOADING_BOX_DELAY = 2000
/**
 * The order must match the labels of the tabs below, as a tab is found by its index: 1 is
 * 'Shared'.
 */
const TABS: ShareType[] = ['MyShare', 'Shared']

/** A selection that drops entries when they disappear, so that they aren't selected if they come back. */
function usePicks(keys: string[]) {
  // The keys come as a new array at each render, so the effect depends on their joined text: ['a',
  // 'b'] gives 'a,b' each time and the effect rests until a key comes or goes. `latest` lets it
  // reach the current selection without depending on it.
  const selection = useSelection(keys)
  const latest = useLatest(selection)
  useEffect(() => latest.current.dropMissing(), [keys.join()])
  return selection
}

/**
 * The appliances that the user can share, and those that others share with them. Several at once can be shared, or no
 * longer shared.
 */
const DeviceShareManage = observer(function DeviceShareManage({ navigation }: ScreenProps) {
  const stores = useStore()
  const { appState, deviceList, deviceShare } = stores
  const styles = sheet.useDynamicStyle()
  const [tab, setTab] = useState<ShareType>('MyShare')
  // Changing the tab doesn't end selecting; the footer then offers the actions of the other tab.
  const [isSelecting, setSelecting] = useState(false)
  // Kept here and not in `OwnRooms`, which is unmounted on the other tab and would forget what was
  // folded.
  const [folded, setFolded] = useState<number[]>([])
  // Toggles an id: with [3], folding 5 gives [3, 5], and folding 3 gives [].
  const fold = (id: number) =>
    setFolded(folded.includes(id) ? folded.filter((other) => other !== id) : [...folded, id])

  const mine = ownHomes(stores)
  // A share is shown only if its appliance is in the device list as well, because the row and the
  // picks need the device record.
  const received = deviceShare.receiveList.flatMap((share) => {
    const device = deviceList.data.find((entry) => isSameDevice(entry, share))
    return device ? [{ device, share }] : []
  })
  const ownSelection = usePicks(mine.flatMap(({ rooms }) => rooms.flatMap(({ keys }) => keys)))
  const receivedSelection = usePicks(received.map(({ device }) => getDeviceId(device)))
  // A picked key without a device in the list yields nothing, so the buttons that use `toShare`
  // count real records. The result has the order of the list: picks 'b', 'a' from a list a, b, c
  // give a, b.
  const pickedIn = ({ picked }: typeof ownSelection) =>
    deviceList.data.filter((device) => picked.includes(getDeviceId(device)))
  const toShare = pickedIn(ownSelection)

  // The cleanup fetches the device list again when the user leaves the screen.
  useEffect(() => {
    return () => void deviceList.getDeviceList()
  }, [deviceList])
  const lists = useLoad(async () => {
    // The two run side by side, and one falsy answer makes the whole load fail. The data is only a
    // marker, since the results are read from the stores.
    const answers = await Promise.all([findAppliances(stores), deviceShare.init()])
    return { success: answers.every(Boolean), data: true }
  })
  useRefocus(lists.load)
  // Cancelling ends the mode but doesn't clear the picks.
  useHeaderButton('CANCEL', isSelecting && translate('CANCEL'), () => setSelecting(false))

  const [stop] = useTask(async () => {
    // Nothing has changed yet at this point, so a refusal leaves the user selecting with the same
    // picks.
    if (!(await appState.ask(stopQuestion()))) return
    const answer = await whileLoading(cancelDeviceShare(toShare), '', LOADING_BOX_DELAY)
    // Selecting ends whether or not the request worked. After a failure the picks remain for
    // another try; after a success they are cleared and the share store is loaded again for new
    // counts.
    setSelecting(false)
    if (!answer.success) return showServerMessage(answer, 'GET_SHARE_USERS_FAIL')
    ownSelection.clear()
    void deviceShare.init()
  })
  const giveBack = useGiveUpShares()
  const [remove] = useTask(async () => {
    // Unlike `stop`, this stays in selection mode when the shares weren't given back.
    if (!(await giveBack(pickedIn(receivedSelection)))) return
    receivedSelection.clear()
    setSelecting(false)
  })
  const share = () => {
    // The next screen gets no parameters, so the records must be in the store before it opens.
    deviceShare.setSelectedDevices(toShare)
    setSelecting(false)
    navigation.navigate('DeviceSharePattern')
  }
  // The tab name doubles as the share type, which decides whether the detail screen lets the user
  // manage the share.
  const open = (device: DeviceRecord) => navigation.navigate('DeviceShareDetail', { type: tab, device })

  // One id serves as both the test id and the text key.
  const endButton = (id: TextKey, onPress: () => void, disabled: boolean) => (
    <QButton
      testId={id}
      text={translate(id)}
      primary
      disabled={disabled}
      style={[styles.button, styles.end]}
      textStyle={styles.endText}
      onPress={onPress}
    />
  )
  // A missing entry means 0 only once everything is loaded. Until then, and after a failed load,
  // the count is undefined, so that no false zero is shown.
  const countOf = (device: DeviceRecord) =>
    deviceShare.list.find((entry) => isSameDevice(entry, device))?.count ??
    (lists.state === 'ready' ? 0 : undefined)
  const footer = () => {
    if (!isSelecting) {
      return (
        <QButton
          testId="MANAGE"
          text={<ButtonLabel icon="AppNetworkingEdit" text={translate('MANAGE')} />}
          style={styles.button}
          onPress={() => setSelecting(true)}
        />
      )
    }
    if (tab === 'Shared') return endButton('DELETE', remove, !receivedSelection.picked.length)
    return (
      <>
        {endButton('STOP_SHARE', stop, !toShare.length)}
        <QButton
          testId="SHARE"
          text={translate('SHARE')}
          disabled={!toShare.length}
          style={styles.button}
          onPress={share}
        />
      </>
    )
  }
  // "Select all" is left out when `getFirstAreaSupport()` is truthy. The load state looks at the
  // open tab's list only, so one tab can be empty while the other has rows.
  return (
    <CardPage footer={<View style={styles.footer}>{footer()}</View>}>
      <UnderlinedTabs
        options={[translate('MY_DEVICE'), translate('SHARE_ME')]}
        value={TABS.indexOf(tab)}
        onChange={(index) => setTab(TABS[index])}
      />
      {tab === 'MyShare' && (
        <>
          {isSelecting && !getFirstAreaSupport() && (
            <Card>
              <ChoiceRow
                label={translate('SELECT_ALL')}
                checked={ownSelection.isAll()}
                onPress={() => ownSelection.toggleAll()}
              />
            </Card>
          )}
          {mine.map((home) => (
            <OwnRooms
              key={home.id}
              home={home}
              selection={ownSelection}
              isSelecting={isSelecting}
              folded={folded}
              onFold={fold}
              onOpen={open}
              countOf={countOf}
            />
          ))}
        </>
      )}
      {tab === 'Shared' && received.length > 0 && (
        <Card>
          {received.map(({ device, share }) => {
            const id = getDeviceId(device)
            // `isSelected` has three values: undefined outside selection mode, and true or false
            // within it. A press follows the same mode and either toggles the pick or opens the
            // details.
            return (
              <ShareDeviceRow
                key={id}
                device={device}
                role={share.roleType}
                note={shareSpan(share.ctime, share.expiresTime)}
                isSelected={isSelecting ? receivedSelection.picked.includes(id) : undefined}
                onPress={() => (isSelecting ? receivedSelection.toggle(id) : open(device))}
              />
            )
          })}
        </Card>
      )}
      {!(tab === 'MyShare' ? mine : received).length && (
        <LoadState of={lists}>
          <EmptyStateView text1={translate('NO_RECORD')} style={styles.empty} />
        </LoadState>
      )}
    </CardPage>
  )
})

export default DeviceShareManage

/**
 * With `flex: 1` a single button fills the footer, and two share it equally.
 */
const sheet = QStyleSheet.create({
  footer: { flexDirection: 'row', gap: 12, marginVertical: 20 },
  button: { flex: 1, marginHorizontal: 0 },
  end: { borderColor: DynamicColors.deleteButton },
  endText: { color: DynamicColors.deleteButton },
  empty: { paddingTop: 48, paddingBottom: 48 },
})
