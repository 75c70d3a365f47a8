/*
 * Shows one post as a column of full-width pictures with a floating back button and, if the post
 * has a usable web link, a floating buy button. The page checks the id from the route and hands it
 * to the item, which shows a cached copy of the post while the current one loads. The pictures and
 * the link both come from whichever copy is in use. Buying passes the link to the purchase page.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { useState } from 'react'
import { FlatList, Platform, StyleSheet, TouchableOpacity, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { HeaderBackButton } from '@/components/buttons/HeaderBackButton'
import { useLeave } from '@/components/hooks/useLeave'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { Picture } from '@/components/pictures/Picture'
import { Drawing } from '@/components/pictures/SvgIcon'
import { useImageRatios } from '@/components/pictures/useImageRatios'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { getCachedCommunityDetail } from '@/services/rest/explore'
import { DarkModeProvider } from '@/theme/darkMode'
import { FontText } from '@/theme/FontText'
import { imagesOf, readPost } from '../Community/readPost'
import { webAddress } from './webAddress'

const BUTTON_HEIGHT = Platform.OS === 'ios' ? 50 : 44

/** An offer of the home page: a column of pictures, and a button to buy it. */
export default function ExploreDetail({ navigation, route }: ScreenProps<{ id: number }>) {
  // The id may be missing, or of another type than declared, hence the check at run time below.
  const id = route.params?.id
  // The key makes a new id start with fresh state. Otherwise the cached post of the previous id
  // would stay, as it is read only once per mount.
  return (
    <DarkModeProvider mode="light">
      <View style={styles.page}>
        {typeof id === 'number' ? (
          <Item key={id} id={id} onBuy={(url) => navigation.navigate('ExplorePurchase', { url })} />
        ) : (
          <NoContent />
        )}
      </View>
    </DarkModeProvider>
  )
}

/**
 * Has its own back button, because the item that normally brings one isn't rendered here.
 */
const NoContent = () => (
  <View style={styles.middle}>
    <FontText style={styles.nothing}>{translate('内容不存在')}</FontText>
    <Back />
  </View>
)

function Item({ id, onBuy }: { id: number; onBuy: (url: string) => void }) {
  // Read in the initialiser, so the cache is consulted once and not at each render.
  const [cachedPost] = useState(() => getCachedCommunityDetail(id))
  const load = useLoad(() => readPost(id))
  // The cached copy counts only during loading. Afterwards the result decides, even if it holds no
  // post, so outdated content doesn't remain.
  const post = load.state === 'loading' ? cachedPost : load.data
  const images = post ? imagesOf(post) : []
  // Gives an empty text for a missing link or one that isn't http or https, and then there is no
  // buy button.
  const link = webAddress(post?.link)
  // Distance of the buy button from the bottom edge. An inset of 34 gives 58; an inset of 0 counts
  // as 16 and gives 40.
  const offset = Math.max(useSafeAreaInsets().bottom, 16) + 24
  // The list's end padding lets the last picture scroll clear of the button: on iOS with an inset
  // of 34 it is 50 + 58 + 16 = 124. Without a link it is 0. The loading state appears only if
  // there are no pictures, so cached ones are never hidden by it.
  return (
    <>
      {images.length ? (
        <Pictures images={images} end={link ? BUTTON_HEIGHT + offset + 16 : 0} />
      ) : (
        <View style={styles.middle}>
          <LoadState of={load} size="large">
            <FontText style={styles.nothing}>{translate('内容不存在')}</FontText>
          </LoadState>
        </View>
      )}
      <Back isOverPicture={images.length > 0} />
      {!!link && (
        <TouchableOpacity
          accessibilityRole="button"
          {...testID('BUY')}
          activeOpacity={0.85}
          style={[styles.buy, { bottom: offset }]}
          onPress={() => onBuy(link)}
        >
          <LinearGradient colors={COLOURS} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.face}>
            <Drawing name="CommunityCart" width={22} height={22} fill="#fff" />
            <FontText fontFamily="SHM" style={styles.buyText}>
              {translate('去购买')}
            </FontText>
          </LinearGradient>
        </TouchableOpacity>
      )}
    </>
  )
}

const COLOURS = ['#FFC4A8', '#FF8A62'] as const

/**
 * Ratios are height divided by width. Until a picture's ratio is known, 0.75 holds its place: at a
 * width of 400 it is 300 high. The index in the list key keeps a picture that occurs twice in the
 * post apart.
 */
function Pictures({ images, end }: { images: string[]; end: number }) {
  const { width } = useWindowDimensions()
  const ratios = useImageRatios(images)
  return (
    <FlatList
      data={images}
      keyExtractor={(image, i) => `${i} ${image}`}
      renderItem={({ item }) => (
        <View style={styles.ground}>
          <Picture
            source={{ uri: item }}
            resizeMode="stretch"
            resizeMethod="resize"
            style={{ width, height: Math.round(width * (ratios[item] ?? 0.75)) }}
          />
        </View>
      )}
      contentContainerStyle={{ paddingBottom: end }}
      initialNumToRender={3}
      maxToRenderPerBatch={2}
      updateCellsBatchingPeriod={50}
      windowSize={5}
      removeClippedSubviews={Platform.OS === 'android'}
    />
  )
}

/**
 * Lies over the content, so it has to keep clear of the status bar itself. On iOS the distance is
 * fixed; elsewhere it is the inset plus 14, and an inset of 0 counts as 24, which gives 38.
 */
function Back({ isOverPicture = false }) {
  const { top } = useSafeAreaInsets()
  return (
    <HeaderBackButton
      color={isOverPicture ? '#fff' : undefined}
      style={[
        styles.back,
        { top: Platform.OS === 'ios' ? 54 : (top || 24) + 14 },
        isOverPicture && styles.backOverPicture,
      ]}
      onPress={useLeave()}
    />
  )
}

/**
 * The buy button clips its content, as the gradient inside has square corners and would cover the
 * round ends.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  middle: { flex: 1, justifyContent: 'center' },
  nothing: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: '#6B6D70' },
  ground: { backgroundColor: '#F4F4F5' },
  back: { position: 'absolute', left: 20, paddingLeft: 11, paddingRight: 11, borderRadius: 22 },
  /** Makes the white arrow visible on a white picture. */
  backOverPicture: { backgroundColor: 'rgba(43,43,43,0.4)' },
  buy: {
    position: 'absolute',
    alignSelf: 'center',
    height: BUTTON_HEIGHT,
    borderRadius: BUTTON_HEIGHT / 2,
    overflow: 'hidden',
  },
  face: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 28 },
  buyText: { fontSize: 17, lineHeight: 22, color: '#fff' },
})
