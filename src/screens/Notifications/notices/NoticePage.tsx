/*
 * Loads the notices of one appliance or scene and lets the user filter, select and delete them.
 * The caller provides the requests for marking as read and for fetching, and each load runs them
 * in that order. The fetched list feeds the filter, the filtered list feeds the view, and the
 * selection is kept over the whole list. Deleting updates the local list first and then loads
 * again. The selection control sits beside the filter or, without categories, in the first day's
 * heading.
 */
import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'
import { View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { useRefocus } from '@/components/hooks/useRefocus'
import { useTask } from '@/components/hooks/useTask'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { useSelection } from '@/components/rows/useSelection'
import { translate } from '@/config/i18n/translate'
import { navigation } from '@/services/navigation'
import type { RequestResult } from '@/services/request/types'
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import type { Notice } from '@/stores/MessageStore'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { BatchEditControl } from './BatchEditControl'
import { MESSAGE_CATEGORIES } from './kinds'
import { NoticeMessageList } from './NoticeMessageList'
import { type Filter, NoticeTypeFilter } from './NoticeTypeFilter'

interface Props {
  /** Id of the appliance or scene; without it nothing is loaded. */
  of?: string | number
  /**
   * Awaited before `get` on every load, so a rejection here means that nothing is fetched.
   */
  read: () => Promise<unknown>
  get: () => Promise<RequestResult<Notice[]>>
  hasCategories?: boolean
}

/** The notices of one appliance or scene. Opening the page marks them all as read. */
export function NoticePage({ of, read, get, hasCategories = false }: Props) {
  const styles = sheet.useDynamicStyle()
  const { appState, messages } = useStore()
  // Taken from the hook because it tells about this screen; the imported `navigation` is the
  // app-wide service used to open a notice.
  const { isFocused } = useNavigation()
  const [filter, setFilter] = useState<Filter>('ALL')
  const [isEdit, setEdit] = useState(false)
  // Marking comes before fetching, so the answer is requested only after the notices have been
  // reported as read. This also runs on refocus and after a deletion, not just on opening.
  const notices = useLoad(async () => {
    await read()
    const answer = await get()
    // Closes a banner or loading box that the appliance's panel has left open.
    if (isFocused()) Toast.hidden()
    return answer
  }, of ?? null)
  // Without an id there is nothing to ask for, so refocusing must not start a load either.
  useRefocus(() => of !== undefined && notices.load())

  // Empty until the first answer has arrived, so the filters and the selection below always get an
  // array.
  const all = notices.data ?? []
  // With `FAULTS` only `msgType` 2 passes. A number that is in no category, such as 7, shows only
  // under `ALL`. The cast is needed because `includes` on the constant tuples accepts only their
  // own literals.
  const isShown = ({ msgType }: Notice) =>
    filter === 'ALL' || (MESSAGE_CATEGORIES[filter] as readonly number[]).includes(msgType)
  const shown = all.filter(isShown)
  const ids = shown.map(({ id }) => id)
  // Built from all notices, not from the shown ones, so changing the filter doesn't take ids out
  // of the selection's range.
  const { picked, isAll, toggle, toggleAll } = useSelection(all.map(({ id }) => id))
  // Notices that are selected in another category stay selected, but aren't deleted.
  const chosen = picked.filter((id) => ids.includes(id))

  // `chosen` is the one from the render in which the button was pressed, so the ids sent and the
  // ids removed locally are the same.
  const [remove] = useTask(async () => {
    const isSure = await appState.ask({
      title: translate('TIPS'),
      text: translate('DELETE_MESSAGE_TIPS'),
      yes: translate('DELETE'),
      danger: true,
    })
    // Declining ends the task before anything is sent, and the selection stays as it is.
    if (!isSure) return
    const answer = await whileLoading(messages.deleteUserMessages(chosen))
    // Takes the deleted rows out at once instead of waiting for the reload. With ids 1, 2, 3 and 2
    // chosen, 1 and 3 remain.
    if (answer.success) notices.set(all.filter(({ id }) => !chosen.includes(id)))
    // Runs after a refusal too, so the list again matches the server's answer.
    await notices.load()
    // Has to come after the reload, because loading calls `Toast.hidden()` while the page is
    // focused and could close the message at once.
    if (!answer.success) showRefusal(answer, 'DELETE_FAILED')
  })

  // Acts on the ids of the current filter: it counts as all selected when those are, and toggles
  // only those. The element is used in just one of its two places, depending on `hasCategories`.
  const control = (
    <BatchEditControl
      isEdit={isEdit}
      isAll={isAll(ids)}
      onEdit={() => setEdit(true)}
      onChangeAll={() => toggleAll(ids)}
    />
  )
  return (
    <View style={styles.page}>
      <PageBackgroundLayer />
      {hasCategories && (
        <View style={styles.top}>
          <NoticeTypeFilter value={filter} onChange={setFilter} />
          {control}
        </View>
      )}
      <NoticeMessageList
        data={shown}
        edit={isEdit}
        selectData={picked}
        onSelect={toggle}
        onItemPress={(message) => navigation.navigate('MessageDetail', { message })}
        control={!hasCategories && control}
        empty={
          <LoadState of={notices}>
            <EmptyStateView text1={translate('NO_RECORD')} style={styles.empty} />
          </LoadState>
        }
      />
      {isEdit && (
        <View style={styles.bottom}>
          <QButton text={translate('CANCEL')} style={styles.button} onPress={() => setEdit(false)} />
          <QButton
            primary
            text={translate('DELETE')}
            testId="DELETE_MESSAGES"
            disabled={!chosen.length}
            style={[styles.button, styles.delete]}
            textStyle={styles.deleteText}
            onPress={remove}
          />
        </View>
      )}
    </View>
  )
}

const sheet = QStyleSheet.create({
  page: { flex: 1 },
  top: {
    paddingTop: 12,
    paddingHorizontal: spacing.side,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  empty: { paddingTop: 80 },
  bottom: {
    paddingHorizontal: spacing.side,
    paddingVertical: 12,
    flexDirection: 'row',
    gap: spacing.gap,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  button: { flex: 1, marginHorizontal: 0 },
  delete: { borderColor: tavemiTheme.ERROR_COLOR },
  deleteText: { color: tavemiTheme.ERROR_COLOR },
})
