/*
 * Shows the home's favourite scenes as a row of tiles that scrolls sideways. Loaded scenes come
 * from the scenes store, while useLoadingFavorites adds blank tiles for favourites whose scenes
 * haven't arrived. With neither, the strip takes no space. The hook reads the stores during the
 * strip's own render, so the observer redraws when an answer comes in.
 */
import { observer } from 'mobx-react'
import { useEffect, useRef, useState } from 'react'
import { ScrollView, type ScrollViewInstance, TouchableOpacity, View } from 'react-native'
import { AfterFrame } from '@/components/loading/AfterFrame'
import { SceneIcon } from '@/components/pictures/SceneIcon'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { runScene } from '@/services/scenes/runScene'
import { useStore } from '@/stores/context'
import { openScene } from '@/stores/scenes/openScene'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'

/**
 * Milliseconds after which the blank tiles go, so that a missing answer doesn't leave them there
 * for good.
 */
const LONGEST_WAIT = 10_000

/** Favourites whose scenes are still loading: for a while they are shown as placeholders. */
function useLoadingFavorites() {
  const { homes, scenes, favorites } = useStore()
  const { current } = homes
  // An empty list alone doesn't tell a home without scenes from one still loading, so the home
  // that was last answered counts too.
  const isKnown = scenes.manualData.length > 0 || scenes.answeredHome === current
  // Favourites without a sceneId get no tile.
  const loading = isKnown ? [] : favorites.data.filter(({ sceneId }) => sceneId)
  // The home whose wait has run out, or 0 for none. Keeping the ID rather than a flag means that
  // one home's timeout can't hide the tiles of another.
  const [givenUp, setGivenUp] = useState(0)
  useEffect(() => {
    // The wait runs from mounting or from the last change of home, not from the moment the
    // favourites arrive.
    const timer = setTimeout(() => setGivenUp(current), LONGEST_WAIT)
    return () => {
      clearTimeout(timer)
      // Gives a home a fresh wait when the user returns to it: after 5 timed out, going to 6 and
      // back to 5 may show blank tiles again.
      setGivenUp(0)
    }
  }, [current])
  return givenUp === current ? [] : loading
}

/** The home's favourite scenes: a tap runs one, a long press opens it. */
export const HomeSceneStrip = observer(function HomeSceneStrip() {
  const stores = useStore()
  const { homes, scenes } = stores
  const styles = sheet.useDynamicStyle()
  const row = useRef<ScrollViewInstance>(null)
  const homeId = homes.curHome.id
  // Another home's scenes start at the left edge, without a visible scroll. The ref is null until
  // the row has been drawn, hence the optional call.
  useEffect(() => row.current?.scrollTo({ x: 0, animated: false }), [homeId])

  const loaded = scenes.collectionManualData
  const loading = useLoadingFavorites()
  if (!loaded.length && !loading.length) return null

  return (
    <View style={styles.strip}>
      <FontText accessibilityRole="header" {...testID('SCENE_TITLE')} fontFamily="SHM" style={styles.title}>
        {translate('SCENE')}
      </FontText>
      <AfterFrame placeholder={<View style={styles.place} />}>
        <ScrollView
          ref={row}
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.tiles}
        >
          {loading.map(({ id }) => (
            <View key={id} style={styles.tile} />
          ))}
          {loaded.map(({ id, name, icon }) => (
            <TouchableOpacity
              key={id}
              {...testID(`SCENE_ITEM_${name}`)}
              accessibilityRole="button"
              activeOpacity={0.8}
              style={styles.tile}
              onPress={() => runScene(homes.current, id)}
              onLongPress={() => openScene(stores, id)}
            >
              <SceneIcon name={icon} />
              <FontText numberOfLines={1} style={styles.name}>
                {name}
              </FontText>
            </TouchableOpacity>
          ))}
        </ScrollView>
      </AfterFrame>
    </View>
  )
})

/**
 * The place held before the row is drawn is 100 high, the same as a tile of 90 with its top margin
 * of 10, so nothing below moves when the tiles appear.
 */
const sheet = QStyleSheet.create({
  strip: { paddingBottom: spacing.gap },
  title: { marginLeft: 24, fontSize: 18, lineHeight: 24, color: DynamicColors.normalTextColor },
  place: { height: 100 },
  tiles: { paddingLeft: 10, paddingRight: 30 },
  tile: {
    width: 90,
    height: 90,
    marginTop: 10,
    marginLeft: 10,
    borderRadius: 10,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  name: {
    marginTop: 10,
    paddingHorizontal: 10,
    maxWidth: '100%',
    fontSize: 12,
    lineHeight: 16,
    color: DynamicColors.normalTextColor,
  },
})
