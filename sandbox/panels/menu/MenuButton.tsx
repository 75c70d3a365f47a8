/*
 * Shows the menu's button and, while `page` is set, a sheet with the menu, the list of timers or
 * the form for one timer. `page` alone decides which: a word for the first two, the edited timer
 * itself for the form. Rows that lead elsewhere close the sheet first, then call the app through
 * `callService`. The dialogs for naming and removal stand outside the sheet, so they outlive its
 * closing.
 */
import type { ReactNode } from 'react'
import type { DeviceTimerItem } from '../../../src/services/deviceTimers.ts'
import { IconButton } from '../parts/Button.tsx'
import { usePanel } from '../parts/context.ts'
import { useQuestion } from '../parts/Question.tsx'
import { Card, Row } from '../parts/rows.tsx'
import { Sheet } from '../parts/Sheet.tsx'
import { React } from '../published.ts'
import { TimerForm, Timers } from './Timers.tsx'
import { textsIn } from './texts.ts'

interface Item {
  id: string
  title: string
  onPress: () => void
}

/** A timer without an id is a new one. */
export type EditedTimer = Partial<DeviceTimerItem>

/** Opens the menu: everything about an appliance that isn't its daily use, such as name, room, timers and help. */
export function MenuButton({ children }: { children?: ReactNode }) {
  const { callService, canCtrl, device, isOwner, localeLanguage, look, templateComponents } = usePanel()
  const t = textsIn(localeLanguage)
  const [page, setPage] = React.useState<'menu' | 'timers' | EditedTimer>()
  const [isNaming, setNaming] = React.useState(false)
  // Serves as the key of `Timers`: a new number mounts the list afresh, which makes it request the
  // timers again.
  const [changes, setChanges] = React.useState(0)

  const isGroup = Boolean(device?.groupID)
  // A demo has no name, place or timers of its own.
  const isOwn = !device?.isVirtual
  // Room, group and removal are for the owner; the timers' row asks for `canCtrl` instead.
  const mayChange = isOwn && isOwner
  const removal = t(isGroup ? 'removeGroup' : 'remove')
  const [ask, question] = useQuestion({ title: removal, text: t(isGroup ? 'removeGroupTip' : 'removeTip') })

  const close = () => setPage(undefined)
  /** Reloads the list of timers, and returns to it unless somebody has left the form meanwhile. */
  const toTimers = () => {
    setChanges((count) => count + 1)
    // `page` is the timer whose form called this. If the sheet was closed or shows something else
    // by the time the answer comes, `now` differs and stays as it is.
    setPage((now) => (now === page ? 'timers' : now))
  }
  /** Closes the menu before `work`, so that it doesn't cover what opens. */
  const leave = (work: () => unknown) => () => {
    close()
    void work()
  }
  const rename = async (name: string) => {
    // After a failure the dialog stays open, so the name can be tried again.
    const { success } = await callService('renameDevice', name.trim())
    if (success) setNaming(false)
  }

  const menu = () => {
    /** Timers and fault messages come from the cloud. */
    const isInCloud = isOwn && !isGroup && callService('isProductSupportNetwork')
    // Each group needs at least one item, because the first item's id becomes the card's key.
    const groups: Item[][] = callService('getUniversalMenu')
    return (
      <>
        {children}
        <Card>
          {isOwn && <Row label={t('name')} value={device?.name} onPress={leave(() => setNaming(true))} />}
          {mayChange && !isGroup && (
            <Row
              label={t('room')}
              value={device?.roomName}
              onPress={leave(() => callService('goEditRooms'))}
            />
          )}
          {mayChange && isGroup && (
            <Row label={t('editGroup')} onPress={leave(() => callService('editGroup'))} />
          )}
          {isInCloud && canCtrl && <Row label={t('timers')} onPress={() => setPage('timers')} />}
          {isInCloud && <Row label={t('notices')} onPress={leave(() => callService('goToDeviceNoti'))} />}
        </Card>
        {groups.map((items) => (
          <Card key={items[0].id}>
            {items.map(({ id, title, onPress }) => (
              <Row key={id} label={title} onPress={leave(onPress)} />
            ))}
          </Card>
        ))}
        {mayChange && (
          <Card>
            <Row
              label={removal}
              colour={look.alarm}
              onPress={leave(async () => (await ask()) && callService('deleteDevice'))}
            />
          </Card>
        )}
      </>
    )
  }

  // Back goes one step at a time: from a form to the timers, from there to the menu, which has no
  // way back. An edited timer without an id, such as `{}`, gets the title for a new one.
  return (
    <>
      <IconButton icon="menu" label={t('menu')} testID="PANEL_MENU" onPress={() => setPage('menu')} />
      {page && (
        <Sheet
          title={
            page === 'menu' ? device?.name : t(page === 'timers' ? 'timers' : page.id ? 'timer' : 'newTimer')
          }
          onBack={page === 'menu' ? undefined : () => setPage(page === 'timers' ? 'menu' : 'timers')}
          onClose={close}
        >
          {page === 'menu' ? (
            menu()
          ) : page === 'timers' ? (
            <Timers key={changes} onEdit={setPage} />
          ) : (
            <TimerForm timer={page} onDone={toTimers} />
          )}
        </Sheet>
      )}
      <templateComponents.InputAlert
        title={t('name')}
        visible={isNaming}
        defaultValue={device?.name}
        maxLength={20}
        testId="PANEL_NAME"
        onCancel={() => setNaming(false)}
        onConfirm={rename}
      />
      {question}
    </>
  )
}
