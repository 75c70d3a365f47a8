/*
 * Shows one paged list as a scrolling column that can be pulled to refresh. The list object
 * supplies the rows and the load function, and `pagesIn` derives further list props from the same
 * object and the empty view. Those are spread last, so they win over the props set before them.
 */
import { observer } from 'mobx-react'
import { FlatList, type ListRenderItem } from 'react-native'
import { useTask } from '@/components/hooks/useTask'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { pagesIn } from '@/components/loading/LoadState'
import { PullToRefresh } from '@/components/loading/PullToRefresh'
import { translate } from '@/config/i18n/translate'
import type { PagedList } from '@/stores/PagedList'
import { spacing } from '@/theme/spacing'

interface Props {
  list: PagedList<any>
  renderItem: ListRenderItem<any>
}

/** One tab of the message centre. */
export const MessageList = observer(function MessageList({ list, renderItem }: Props) {
  // The pull spinner follows this task's flag, not a flag of the list. `load` is handed over
  // detached from its list, so it has to work unbound.
  const [refresh, isRefreshing] = useTask(list.load)
  return (
    <FlatList
      data={list.rows}
      keyExtractor={({ id }) => String(id)}
      contentContainerStyle={{ padding: spacing.side, gap: spacing.gap }}
      refreshControl={<PullToRefresh refreshing={isRefreshing} onRefresh={() => refresh()} />}
      onEndReachedThreshold={0.3}
      renderItem={renderItem}
      {...pagesIn(list, <EmptyStateView text1={translate('NO_RECORD')} style={{ paddingTop: 80 }} />)}
    />
  )
})
