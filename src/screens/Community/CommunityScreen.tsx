/*
 * Shows the community's posts under a search field and tabs, with a product menu beside them when
 * the feed has one. The state lives in a single `CommunityFeed`, and the observer redraws the page
 * when what it reads there changes. `useFeed` decides when to load: at the start, on a return, or
 * for a keyword from the route. The search page gets `feed.search` as a parameter and puts the
 * keyword into this same feed.
 */
import { observer } from 'mobx-react'
import { useCallback, useEffect, useRef, useState } from 'react'
import { Pressable, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { HeaderBackButton } from '@/components/buttons/HeaderBackButton'
import { LoginPromptButton } from '@/components/buttons/LoginPromptButton'
import { useBackStep } from '@/components/hooks/useBackStep'
import { useRefocus } from '@/components/hooks/useRefocus'
import { Drawing } from '@/components/pictures/SvgIcon'
import { isLoggedIn } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import type { CommunityPostRecord } from '@/services/rest/explore'
import { DarkModeProvider } from '@/theme/darkMode'
import { FontText } from '@/theme/FontText'
import { CommunityFeed } from './communityFeed'
import { DARK, GREY } from './look'
import { MainTabBar } from './MainTabBar'
import { PostList } from './PostList'
import { ProductSidebar } from './ProductSidebar'

type Props = ScreenProps<{ fromAIAssistant: boolean; searchKeyword: string }>

/** State of the tab. Route parameters from the assistant are used once; each return loads the first page again. */
function useFeed({ navigation, route }: Props) {
  // The initializer runs in the first render only, so the tab, keyword and chosen category last as
  // long as the screen stays mounted.
  const [feed] = useState(() => new CommunityFeed())
  const { fromAIAssistant, searchKeyword } = route.params ?? {}
  // Tells the next `reload` that a search from the route has just been started, so that it doesn't
  // load a second time beside it. It is a ref because a change needs no redraw.
  const isSearched = useRef(false)
  // Has to stand before the effect that calls `reload`, as effects run in the order of their
  // declaration. If the screen mounts with a keyword, the flag is set and the search starts first;
  // `reload` then only resets the flag.
  useEffect(() => {
    isSearched.current = !!searchKeyword
    if (fromAIAssistant) feed.openFromAssistant()
    if (searchKeyword) void feed.search(searchKeyword)
    if (fromAIAssistant || searchKeyword) {
      // Once cleared, the same keyword counts as a change when it comes again and is searched
      // again. Clearing also runs this effect once more, which then only sets the flag to false.
      navigation.setParams({ fromAIAssistant: undefined, searchKeyword: undefined })
    }
  }, [fromAIAssistant, searchKeyword])
  const reload = () => {
    if (!isSearched.current) void feed.reload()
    isSearched.current = false
  }
  // Covers the first visit; later ones go through `useRefocus`. The categories are requested only
  // here, once per mount.
  useEffect(() => {
    reload()
    void feed.loadCategories()
  }, [])
  useRefocus(reload)
  return feed
}

/** The community tab: posts of the company and of other parents. */
export default observer(function CommunityScreen(props: Props) {
  const { navigation } = props
  const feed = useFeed(props)
  const { top } = useSafeAreaInsets()
  // Sends the like along with the id, because the detail page falls back on it if its own record
  // has none.
  const open = useCallback(
    ({ id, isLiked }: CommunityPostRecord) => navigation.navigate('CommunityDetail', { id, isLiked }),
    [navigation],
  )
  // A truthy result of `feed.leaveSearch()` leads on to the assistant; otherwise this page stays
  // in front.
  const leaveSearch = () => {
    if (feed.leaveSearch()) navigation.navigate('AIAssistant')
  }
  // The back step is on only while there is a keyword, and does the same as the button in the
  // head.
  useBackStep(!!feed.keyword, leaveSearch)
  // The feed's methods are handed over as bare functions, such as `feed.switchTab`, so they have
  // to work without being called on the feed. The menu's first entry has no `id`, which sets it
  // apart from the server's categories. Without a login only the list gives way to the prompt;
  // search, tabs and menu stay.
  return (
    <DarkModeProvider mode="light">
      <View style={[styles.page, { paddingTop: top }]}>
        <View style={styles.head}>
          {!!feed.keyword && (
            <View style={styles.back}>
              <HeaderBackButton onPress={leaveSearch} />
            </View>
          )}
          <Pressable
            accessibilityRole="button"
            {...testID('COMMUNITY_SEARCH')}
            accessibilityLabel={translate('搜索')}
            style={styles.search}
            onPress={() => navigation.navigate('CommunitySearch', { onSearch: feed.search })}
          >
            <Drawing name="AppPofileSearch" width={20} height={20} fill={GREY} />
            <FontText numberOfLines={1} style={styles.keyword}>
              {feed.keyword}
            </FontText>
          </Pressable>
        </View>
        <MainTabBar tab={feed.tab} onTab={feed.switchTab} />
        <View style={styles.content}>
          {feed.hasSideMenu && (
            <ProductSidebar
              tabs={[
                { label: translate('全部'), children: [] },
                ...feed.categories.map(({ id, name, children }) => ({ id, label: name, children })),
              ]}
              activeId={feed.categoryId}
              activeProductModel={feed.model}
              expandedId={feed.expandedId}
              onSelectCategory={feed.pickCategory}
              onSelectModel={feed.pickModel}
              loading={feed.areCategoriesLoading}
            />
          )}
          <View style={styles.posts}>
            {!isLoggedIn() ? (
              <View style={styles.visitor}>
                <LoginPromptButton />
              </View>
            ) : (
              <PostList feed={feed} onOpen={open} />
            )}
          </View>
        </View>
      </View>
    </DarkModeProvider>
  )
})

/**
 * `minWidth: 0` lets the keyword and the posts become narrower than their content, so a long
 * keyword is cut off instead of widening the row.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  head: { paddingHorizontal: 16, paddingTop: 8 },
  back: { alignSelf: 'flex-start' },
  search: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 22,
    backgroundColor: '#F4F4F5',
  },
  keyword: { flex: 1, minWidth: 0, fontSize: 15, lineHeight: 20, color: DARK },
  content: { flex: 1, flexDirection: 'row' },
  posts: { flex: 1, minWidth: 0, overflow: 'hidden' },
  visitor: { flex: 1, alignItems: 'center', justifyContent: 'center' },
})
