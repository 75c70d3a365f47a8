/*
 * Shows one post, chosen by the id in the route, as a tutorial or an activity, with a bar for its
 * link and its like. The page itself counts the view, or closes if there is no id, while `Body`
 * loads the post. `useLike` has no state of its own: it overwrites the loaded record, so the heart
 * and the count are drawn from the same data and change together.
 */
import { useEffect } from 'react'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { HeaderBackButton } from '@/components/buttons/HeaderBackButton'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { Picture } from '@/components/pictures/Picture'
import { appEvents } from '@/config/events'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import {
  type CommunityDetailRecord,
  incrementCommunityView,
  toggleCommunityLike,
} from '@/services/rest/explore'
import { DarkModeProvider } from '@/theme/darkMode'
import { FontText } from '@/theme/FontText'
import { FloatingBar } from './FloatingBar'
import { ImageCarousel } from './ImageCarousel'
import { DARK, GREY } from './look'
import { MediaItem } from './MediaItem'
import { Author } from './postCards'
import { imagesOf, readPost } from './readPost'

/**
 * The `type` that selects the tutorial's layout; a post with another value is drawn as an
 * activity.
 */
const TUTORIAL = 1

/** The like shows at once, and is taken back if the request fails. */
function useLike(id: number, post: ReturnType<typeof useLoad<CommunityDetailRecord>>, wasLiked: boolean) {
  // The loaded record comes first. The route's value counts only if the record has none, since the
  // bar isn't drawn before the post is loaded.
  const isLiked = post.data?.isLiked ?? wasLiked
  const [like] = useTask(async () => {
    if (!post.data) return
    // Kept whole, so that a failure restores the heart and the count together.
    const former = post.data
    // A like turns 12 into 13, and taking it back turns 12 into 11. A count of 0 stays 0 instead
    // of becoming negative.
    const likeCount = Math.max(0, former.likeCount + (isLiked ? -1 : 1))
    post.set({ ...former, isLiked: !isLiked, likeCount })
    // `isLiked` still holds the value of the render in which the button was pressed, so `!isLiked`
    // is the same wanted state here as in the `post.set` above.
    const { success } = await toggleCommunityLike(id, !isLiked)
    if (!success) post.set(former)
    // Reloads the list for somebody who has gone back to it before the server's answer.
    appEvents.emit('lateAnswer')
  })
  return { isLiked, like }
}

type Props = ScreenProps<{ id: number; isLiked: boolean }>

/** One post. `Body` is keyed by its id, so that a late answer about another post isn't shown. */
export default function CommunityDetail({ route }: Props) {
  // Missing parameters leave `id` undefined, which the effect below answers by closing the page.
  const { id, isLiked = false } = route.params ?? {}
  const leave = useLeave()
  // Runs again for another id. An id of 0 counts as missing, here and in the check around `Body`.
  // The request isn't awaited, so showing the post doesn't depend on it.
  useEffect(() => {
    if (id) void incrementCommunityView(id)
    else leave()
  }, [id])
  const { top } = useSafeAreaInsets()
  return (
    <DarkModeProvider mode="light">
      <View style={[styles.page, { paddingTop: top }]}>
        <View style={styles.head}>
          <HeaderBackButton onPress={leave} />
          <FontText fontFamily="SHM" style={styles.heading}>
            {translate('详情')}
          </FontText>
          <View style={styles.side} />
        </View>
        {!!id && <Body key={id} id={id} wasLiked={isLiked} />}
      </View>
    </DarkModeProvider>
  )
}

/**
 * Hands the whole load state to `useLike`, which both reads the record and replaces it; the new
 * record then comes back through `post.data`.
 */
function Body({ id, wasLiked }: { id: number; wasLiked: boolean }) {
  const post = useLoad<CommunityDetailRecord>(() => readPost(id))
  const { isLiked, like } = useLike(id, post, wasLiked)
  // Has to stay below the hooks, because React needs the same hooks in the same order in each
  // render.
  if (!post.data) {
    return (
      <View style={styles.middle}>
        <LoadState of={post} size="large">
          <FontText style={styles.nothing}>{translate('内容不存在')}</FontText>
        </LoadState>
      </View>
    )
  }
  const { type, link, likeCount } = post.data
  // The bar is a sibling of the scroll view, not a child, so it keeps its place while the post
  // moves beneath it.
  return (
    <>
      <ScrollView contentContainerStyle={styles.content}>
        {type === TUTORIAL ? <Tutorial post={post.data} /> : <Activity post={post.data} />}
      </ScrollView>
      <FloatingBar link={link} isLiked={isLiked} likeCount={likeCount} onLike={like} />
    </>
  )
}

/** The server sends line breaks as a backslash and an "n". */
const Words = ({ children }: { children?: string }) =>
  children ? <FontText style={styles.text}>{children.replaceAll('\\n', '\n')}</FontText> : null

const Title = ({ children }: { children: string }) => (
  <FontText fontFamily="SHB" style={styles.title}>
    {children}
  </FontText>
)

function Tutorial({ post }: { post: CommunityDetailRecord }) {
  // The default covers a post without `contentItems`. Each item, however, has to bring
  // `mediaResources`, though the list may be empty.
  const { title, author, cover, productName, productModel, contentItems = [] } = post
  // Takes off the body's padding of 16 on both sides. In a window 390 wide, the cover is 358 wide
  // and 215 high.
  const width = useWindowDimensions().width - 32
  // `!!` turns an empty string into false, as React Native can't draw a bare string outside a
  // text. Sections and media are keyed by index, which holds as long as their order doesn't change
  // while they are shown.
  return (
    <View style={styles.body}>
      <Title>{title}</Title>
      <Author name={author} />
      {!!cover && (
        <Picture
          source={{ uri: cover }}
          resizeMode="contain"
          style={{ width, height: Math.round(width * 0.6) }}
        />
      )}
      {!!(productName || productModel) && (
        <View style={styles.product}>
          {!!productName && <FontText style={styles.text}>{translate('产品：') + productName}</FontText>}
          {!!productModel && <FontText style={styles.text}>{translate('型号：') + productModel}</FontText>}
        </View>
      )}
      {contentItems.map(({ tutorialTitle, tutorialText, mediaResources }, i) => (
        <View key={i} style={styles.section}>
          {!!tutorialTitle && (
            <FontText fontFamily="SHM" style={styles.subtitle}>
              {tutorialTitle}
            </FontText>
          )}
          <Words>{tutorialText}</Words>
          {mediaResources.map((resource, at) => (
            <MediaItem key={at} resource={resource} />
          ))}
        </View>
      ))}
    </View>
  )
}

/**
 * The carousel stands outside the padded body, so that the padding doesn't narrow it. A missing or
 * empty text draws nothing, as `Words` returns null for it.
 */
function Activity({ post }: { post: CommunityDetailRecord }) {
  const { title, activityContent } = post
  return (
    <>
      <ImageCarousel images={imagesOf(post)} />
      <View style={styles.body}>
        <Title>{title}</Title>
        <Words>{activityContent?.textContent}</Words>
      </View>
    </>
  )
}

/**
 * The `padding` of `body` is part of the 32 points that `Tutorial` takes off the window's width,
 * so both have to change together.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  head: { height: 48, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16 },
  heading: { flex: 1, fontSize: 17, lineHeight: 24, textAlign: 'center', color: DARK },
  /** As wide as the back button, so that the title is centred. */
  side: { width: 44 },
  middle: { flex: 1, justifyContent: 'center' },
  nothing: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: GREY },
  /** Room for the bar that floats over the end. */
  content: { paddingBottom: 100 },
  body: { padding: 16, gap: 14 },
  title: { fontSize: 20, lineHeight: 28, color: DARK },
  subtitle: { fontSize: 17, lineHeight: 24, color: DARK },
  text: { fontSize: 15, lineHeight: 24, color: DARK },
  product: { padding: 14, gap: 4, borderRadius: 12, backgroundColor: '#FFF5EF' },
  section: { gap: 10 },
})
