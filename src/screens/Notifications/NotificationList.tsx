/*
 * Shows two tabs, news posts and the appliance log, each backed by a paged list that is created
 * once for the module. Both lists load on mount and again on refocus, whichever tab is open. The
 * log's rows also drive the mark on its tab. Tapping a row pushes a detail screen, and a log entry
 * takes along a callback that sets it to read in the shared list.
 */
import { observer } from 'mobx-react'
import { useState } from 'react'
import { HeaderIcon } from '@/components/buttons/HeaderIcon'
import { AnimatedTabContentSwitcher } from '@/components/frames/AnimatedTabContentSwitcher'
import { RecordBackground } from '@/components/frames/RecordTabs'
import { UnderlinedTabs } from '@/components/frames/UnderlinedTabs'
import { useMount } from '@/components/hooks/useMount'
import { useRefocus } from '@/components/hooks/useRefocus'
import { keptPages } from '@/components/loading/usePages'
import { translate, translateAll } from '@/config/i18n/translate'
import { rangeValue } from '@/config/utils/values'
import type { ScreenProps } from '@/screens/screenProps'
import { getCommunityList } from '@/services/rest/explore'
import { getDeviceMessageList } from '@/services/rest/messageCentre'
import { MessageList } from './MessageList'
import { LogRow, PostRow } from './rows'

/**
 * Sent as the `type` of the community request; it has nothing to do with the tab indexes.
 */
const ACTIVITIES = 2
/**
 * Index of the log tab. It is also the highest index allowed, so it has to change if a tab is
 * added after it.
 */
const LOG = 1

/**
 * Created outside the component, so the rows belong to the module and outlive a single mount of
 * the screen.
 */
const news = keptPages((pageNum, pageSize) => getCommunityList({ pageNum, pageSize, type: ACTIVITIES }))
const log = keptPages((pageNum, pageSize) => getDeviceMessageList({ pageNum, pageSize }))

/** The message centre: the maker's news, and the log of what the appliances have reported. */
const NotificationList = observer(function NotificationList({
  navigation,
  route,
}: ScreenProps<{ page: number }>) {
  // A missing page counts as 0, and the limits are 0 and 1 because the tab switcher has two
  // children. The initializer runs only on the first render, so later changes of the route's
  // params don't move the tab.
  const [tab, setTab] = useState(() => rangeValue({ value: route.params?.page ?? 0, min: 0, max: LOG }))
  // The log is needed even while the news is open, because the mark on its tab is computed from
  // its rows.
  const load = () => {
    void news.load()
    void log.load()
  }
  useMount(load)
  useRefocus(load)
  const onRead = (id: number) => void log.change(id, { isRead: true })
  return (
    <RecordBackground>
      <UnderlinedTabs
        options={translateAll(['通知', '日志'])}
        value={tab}
        onChange={setTab}
        marked={log.rows.some(({ isRead }) => !isRead) ? LOG : undefined}
      />
      <AnimatedTabContentSwitcher activeIndex={tab}>
        <MessageList
          list={news}
          renderItem={({ item }) => (
            <PostRow
              post={item}
              onPress={() => navigation.push('CommunityDetail', { id: item.id, isLiked: item.isLiked })}
            />
          )}
        />
        <MessageList
          list={log}
          renderItem={({ item }) => (
            <LogRow
              entry={item}
              onPress={() =>
                navigation.push('MessageDetail', { message: item, listTitle: item.title, onRead })
              }
            />
          )}
        />
      </AnimatedTabContentSwitcher>
    </RecordBackground>
  )
})

/**
 * The static options are assigned to the component that `observer` returned, and the export's type
 * then includes them.
 */
export default Object.assign(NotificationList, {
  navigationOptions: ({ navigation }: ScreenProps) => ({
    headerRight: () => (
      <HeaderIcon
        id="MESSAGE_SETTING"
        name={translate('MESSAGE_SETTING')}
        icon={require('@/assets/images/my/settings.png')}
        onPress={() => navigation.navigate('NotificationSet')}
      />
    ),
  }),
})
