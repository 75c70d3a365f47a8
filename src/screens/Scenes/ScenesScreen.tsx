/*
 * Lists manual and automatic scenes in a single virtualized list, where they can be run, opened,
 * switched or added. `useScenes` supplies both kinds, for the whole home or for the owner given in
 * the route; `linesOf` flattens them into typed lines, and `renderItem` picks the view by the
 * property a line has. Without scenes of either kind, the load state and the empty page take the
 * list's place. Header button and empty page both start a new scene through `beginScene`, for the
 * home's owner only.
 */
import { observer } from 'mobx-react'
import { useEffect } from 'react'
import { FlatList, useWindowDimensions, View } from 'react-native'
import { HeaderIcon } from '@/components/buttons/HeaderIcon'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { useTask } from '@/components/hooks/useTask'
import { LoadState } from '@/components/loading/LoadState'
import { CardPart } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { runScene } from '@/services/scenes/runScene'
import type { SceneListItem } from '@/services/scenes/types'
import { useStore } from '@/stores/context'
import { beginScene, openScene } from '@/stores/scenes/openScene'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { AutoSceneRow } from './AutoSceneRow'
import { ManualSceneCard } from './ManualSceneCard'
import { ScenesEmpty } from './ScenesEmpty'
import { type SceneOwner, useScenes } from './useScenes'

/**
 * The variants have no tag field: `keyOf` and `renderItem` tell them apart with `in`, so `title`,
 * `cards` and `scene` must each stay unique to one variant.
 */
type Line =
  | { title: 'MANUAL' | 'AUTO' }
  | { cards: SceneListItem[] }
  | { scene: SceneListItem; isFirst: boolean; isLast: boolean }

/**
 * The prefix keeps a row of cards apart from an automatic scene with the same id. Reading
 * `cards[0]` relies on `linesOf` never making an empty row.
 */
const keyOf = (line: Line) =>
  'title' in line ? line.title : 'cards' in line ? `cards ${line.cards[0].id}` : String(line.scene.id)

/** The rows of the list: manual scenes as cards, three in a row, then a row for each automatic scene. */
function linesOf(manual: SceneListItem[], auto: SceneListItem[]): Line[] {
  // Seven manual scenes give ceil(7 / 3) = 3 rows of 3, 3 and 1 cards; none give no rows.
  const threes = Array.from({ length: Math.ceil(manual.length / 3) }, (_, i) =>
    manual.slice(3 * i, 3 * i + 3),
  )
  // A heading appears only if its section has scenes. A single automatic scene is both first and
  // last, so its card is closed at both ends.
  return [
    ...(manual.length ? [{ title: 'MANUAL' } as const] : []),
    ...threes.map((cards) => ({ cards })),
    ...(auto.length ? [{ title: 'AUTO' } as const] : []),
    ...auto.map((scene, i) => ({ scene, isFirst: i === 0, isLast: i === auto.length - 1 })),
  ]
}

/** The scenes of the current home, or those of one appliance. */
const ScenesScreen = observer(function ScenesScreen({ navigation, route }: ScreenProps<SceneOwner>) {
  const stores = useStore()
  const { homes, favorites, scenes } = stores
  const styles = sheet.useDynamicStyle()
  // A third of what the row's padding leaves: at a width of 360 this is (360 - 14) / 3, about
  // 115.3. It must use the same margin as `cards` in the sheet, or the third card wraps.
  const side = (useWindowDimensions().width - 2 * MARGIN) / 3
  const list = useScenes(route.params ?? {})
  const isOwner = homes.checkHomeOwner(false)
  const [open] = useTask((id: number, isAuto?: boolean) =>
    openScene(stores, id, { isAuto, withPanels: true }),
  )

  // Runs again when ownership changes, so the header button comes and goes with the right to add.
  useEffect(() => {
    const add = () => beginScene(scenes, 'SceneRightButton')
    navigation.setOptions({ headerRight: () => (isOwner ? <AddButton onPress={add} /> : <View />) })
  }, [isOwner, navigation, scenes])

  // `onQuick` runs the scene in the home that is current at the time of the press, while `onJump`
  // only opens it, leaving `isAuto` undefined.
  const card = (scene: SceneListItem) => (
    <ManualSceneCard
      key={scene.id}
      data={scene}
      width={side}
      showArrow
      showFlag={favorites.data.some(({ sceneId }) => sceneId === scene.id)}
      showSiriIcon={scene.inShortcut}
      onQuick={({ id }) => runScene(homes.current, id)}
      onJump={({ id }) => open(id)}
    />
  )
  const { manualData, autoData } = list
  // `LoadState` wraps only this branch, so scenes that are already listed stay visible whatever
  // the state of a later load.
  if (!manualData.length && !autoData.length) {
    return (
      <View style={styles.page}>
        <PageBackgroundLayer />
        <LoadState of={list}>
          <ScenesEmpty onAdd={isOwner ? () => beginScene(scenes, 'ScenePageMiddle') : undefined} />
        </LoadState>
      </View>
    )
  }
  return (
    <View style={styles.page}>
      <PageBackgroundLayer />
      <FlatList
        data={linesOf(manualData, autoData)}
        keyExtractor={keyOf}
        initialNumToRender={FIRST_LINES}
        contentContainerStyle={styles.content}
        renderItem={({ item }) => {
          if ('title' in item) return <FontText style={styles.title}>{translate(item.title)}</FontText>
          if ('cards' in item) return <View style={styles.cards}>{item.cards.map(card)}</View>
          // Each automatic scene is its own list line, so the card around them is pieced together
          // from rows that know whether they are an end.
          return (
            <CardPart
              isFirst={item.isFirst}
              isLast={item.isLast}
              style={[styles.row, item.isFirst && { marginTop: 5 }]}
            >
              <AutoSceneRow
                scene={item.scene}
                canSwitch={isOwner}
                onSwitch={list.toggle}
                onOpen={({ id }) => open(id, true)}
              />
            </CardPart>
          )
        }}
      />
    </View>
  )
})

/** The error page offers a restart instead of a way back. */
export default Object.assign(ScenesScreen, { pageCanGoBack: () => false })

/**
 * A component of its own because `useDynamicValue` is a hook, which can't be called in the effect
 * that sets the header.
 */
const AddButton = ({ onPress }: { onPress: () => void }) => (
  <HeaderIcon
    id="ADD_SCENES"
    name={translate('ADD_SCENE')}
    icon={require('@/assets/images/add.png')}
    color={DynamicColors.tintColor.useDynamicValue()}
    onPress={onPress}
  />
)

/**
 * The component reads this only when it renders, but the sheet below reads it while the module
 * loads, so it must stay above the sheet.
 */
const MARGIN = 7
/** As many as a phone shows at once. */
const FIRST_LINES = 8

const sheet = QStyleSheet.create({
  page: { flex: 1 },
  content: { paddingBottom: 40 },
  title: {
    marginTop: spacing.aboveHeading,
    marginBottom: spacing.belowHeading - 5,
    marginLeft: spacing.side,
    fontSize: 13,
    lineHeight: 20,
    color: DynamicColors.subTitleTextColor,
  },
  cards: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: MARGIN },
  row: { marginHorizontal: MARGIN + 5 },
})
