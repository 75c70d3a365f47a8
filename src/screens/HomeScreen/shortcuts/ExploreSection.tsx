/*
 * Shows one large article card and a two-column grid of picture tiles, filled from the community
 * service. `useExplore` asks for the posts each time the page gets the focus and keeps the last
 * answer in a module variable, so that a remount has something to show at once. It also prefetches
 * the posts' details, from which `Post` takes its accessibility label. Without a hero and without
 * items the section renders nothing, not even its title.
 */
import { useFocusEffect } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useCallback, useEffect, useState } from 'react'
import { Platform, TouchableOpacity, useWindowDimensions, View } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { isLoggedIn } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { onAccountReset } from '@/services/account/accountData'
import { navigation } from '@/services/navigation'
import {
  type Explore,
  getCachedCommunityDetail,
  getCommunityDetail,
  getCommunityExplore,
  prefetchCommunityDetails,
} from '@/services/rest/explore'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import type { SectionProps } from './FeedingShortcutsCard'
import { SectionTitle } from './SectionTitle'

const nothing: Explore = { hero: null, items: [] }
/** The last answer: shown first when the section mounts again, until the server has answered. */
let lastAnswer = nothing
// Otherwise a later mount would start with the articles that were loaded before the account was
// reset.
onAccountReset(() => {
  lastAnswer = nothing
})

/** The articles, which are loaded again whenever the page comes to the front. */
function useExplore() {
  // Only the first render uses this value. Without a login the section starts empty, even if an
  // answer is still stored.
  const [explore, setExplore] = useState(isLoggedIn() ? lastAnswer : nothing)
  // Must keep its identity: `useFocusEffect` runs again for each new function, so an inline one
  // would send a new request after every `setExplore`.
  const follow = useCallback(() => {
    let isInFront = true
    getCommunityExplore().then(({ success, data }) => {
      // An answer that comes after the page lost the focus is dropped and not stored either. A
      // failed request leaves the articles on the screen as they are.
      if (!isInFront || !success || !data) return
      // The ids for the prefetch are gathered below with `flatMap`, where `?? []` adds nothing for
      // a missing hero: a null hero with items 5 and 7 gives [5, 7].
      lastAnswer = data
      setExplore(data)
      prefetchCommunityDetails([data.hero, ...data.items].flatMap((post) => post?.id ?? []))
    })
    // Runs when the page loses the focus and when it unmounts, so no state is set afterwards.
    return () => {
      isInFront = false
    }
  }, [])
  useFocusEffect(follow)
  return explore
}

const open = (id: number) => navigation.navigate('ExploreDetail', { id })

/** Articles for young families. */
export const ExploreSection = observer(function ExploreSection(props: SectionProps) {
  const { embedInsidePaddedContainer = false, style } = props
  const styles = sheet.useDynamicStyle()
  // Two tiles and the gap between them fill the window less its side margins. With a window of
  // 390, a side of 16 and a gap of 12 it would be (390 - 32 - 12) / 2 = 173. Inside a padded
  // container this is right only if the parent's padding equals `spacing.side`.
  const side = (useWindowDimensions().width - 2 * spacing.side - spacing.gap) / 2
  const { hero, items } = useExplore()
  // Has to stay below the hooks, which must run in the same order at every render.
  if (!hero && !items.length) return null
  return (
    <View style={[!embedInsidePaddedContainer && styles.withSpace, style]}>
      <SectionTitle>{translate('探索')}</SectionTitle>
      {hero && (
        <TouchableOpacity
          accessibilityRole="button"
          activeOpacity={0.8}
          style={styles.hero}
          onPress={() => open(hero.id)}
        >
          <View style={styles.words}>
            {!!hero.title && (
              <FontText fontFamily="SHM" numberOfLines={2} style={styles.title}>
                {hero.title}
              </FontText>
            )}
            {!!hero.textContent?.trim() && (
              <FontText numberOfLines={2} style={styles.text}>
                {hero.textContent.trim()}
              </FontText>
            )}
            <View style={styles.pill}>
              <FontText style={styles.more}>{translate('了解更多')}</FontText>
            </View>
          </View>
          {!!hero.cover && <Picture source={{ uri: hero.cover }} resizeMode="cover" style={styles.cover} />}
        </TouchableOpacity>
      )}
      <View style={styles.grid}>
        {items.map((item) => (
          <Post key={item.id} {...item} side={side} />
        ))}
      </View>
    </View>
  )
})

/** Shows only the post's picture; screen readers get its title. */
function Post({ id, cover, side }: { id: number; cover: string; side: number }) {
  const styles = sheet.useDynamicStyle()
  // Starts with the cached title, if there is one. The state isn't cleared when `id` changes, so
  // the grid's `key={item.id}` matters: it gives each post its own `Post`.
  const [title, setTitle] = useState(getCachedCommunityDetail(id)?.title)
  useEffect(() => {
    // Without data the title stays as it was; while it is empty, the label falls back to the
    // section's name.
    void getCommunityDetail(id).then(({ data }) => data && setTitle(data.title))
  }, [id])
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={title || translate('探索')}
      activeOpacity={0.8}
      onPress={() => open(id)}
    >
      <Picture
        source={{ uri: cover }}
        resizeMode="cover"
        style={[styles.item, { width: side, height: side }]}
      />
    </TouchableOpacity>
  )
}

const COVER = Platform.OS === 'android' ? 110 : 120
const sheet = QStyleSheet.create({
  withSpace: { marginHorizontal: spacing.side },
  hero: {
    flexDirection: 'row',
    gap: 14,
    padding: 14,
    marginBottom: spacing.gap,
    borderRadius: spacing.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  words: { flex: 1, minWidth: 0, alignItems: 'flex-start' },
  title: { fontSize: 16, lineHeight: 22, color: DynamicColors.titleTextColor },
  text: { marginTop: 4, fontSize: 12, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  pill: {
    marginTop: 'auto',
    height: 28,
    borderRadius: 14,
    paddingHorizontal: 14,
    justifyContent: 'center',
    backgroundColor: TINT_COLOR,
  },
  more: { fontSize: 12, lineHeight: 16, color: '#fff' },
  cover: { width: COVER, height: COVER, borderRadius: 16 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.gap },
  item: { borderRadius: 25 },
})
