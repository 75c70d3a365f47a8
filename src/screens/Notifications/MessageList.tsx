import { observer } from 'mobx-react'
import { FlatList, type ListRenderItem } from 'react-native'
import { EmptyStateView } from '@/components/EmptyStateView'
import { pagesIn } from '@/components/LoadState'
import { PullToRefresh } from '@/components/PullToRefresh'
import { useTask } from '@/components/useTask'
import { translate } from '@/config/i18n/translate'
import type { PagedList } from '@/stores/PagedList'
import { rhythm } from '@/theme/rhythm'

interface Props {
  list: PagedList<any>
  renderItem: ListRenderItem<any>
}

/** One tab of the message centre. */
export const MessageList = observer(function MessageList({ list, renderItem }: Props) {
  const [refresh, isRefreshing] = useTask(list.load)
  return (
    <FlatList
      data={list.rows}
      keyExtractor={({ id }) => String(id)}
      contentContainerStyle={{ padding: rhythm.side, gap: rhythm.gap }}
      refreshControl={<PullToRefresh refreshing={isRefreshing} onRefresh={() => refresh()} />}
      onEndReachedThreshold={0.3}
      renderItem={renderItem}
      {...pagesIn(list, <EmptyStateView text1={translate('NO_RECORD')} style={{ paddingTop: 80 }} />)}
    />
  )
})
