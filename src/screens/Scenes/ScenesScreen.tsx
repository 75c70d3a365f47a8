import { observer } from 'mobx-react'
import { useEffect } from 'react'
import { ScrollView, TouchableOpacity, useWindowDimensions, View } from 'react-native'
import { Card } from '@/components/Card'
import { LoadState } from '@/components/LoadState'
import { PageBackgroundLayer } from '@/components/PageBackgroundLayer'
import { Picture } from '@/components/Picture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/phone'
import type { ScreenProps } from '@/navigation/screenProps'
import { runManual } from '@/services/rest/scenes'
import { openScene } from '@/services/scenes/openScene'
import type { SceneListItem } from '@/services/scenes/types'
import { showRefusal, Toast } from '@/services/toast'
import { useStores } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { rhythm } from '@/theme/rhythm'
import { AutoSceneRow } from './AutoSceneRow'
import { beginScene } from './flow'
import { ManualSceneCard } from './ManualSceneCard'
import { ScenesEmpty } from './ScenesEmpty'
import { type SceneOwner, useScenes } from './useScenes'

/** The scenes of the current home, or those of one appliance. */
const ScenesScreen = observer(function ScenesScreen({ navigation, route }: ScreenProps<SceneOwner>) {
  const stores = useStores()
  const { homes, favorites, scenes } = stores
  const styles = sheet.useDynamicStyle()
  const side = (useWindowDimensions().width - 2 * MARGIN) / 3
  const list = useScenes(route.params ?? {})
  const isOwner = homes.checkHomeOwner(false)

  useEffect(() => {
    const add = () => beginScene(scenes, 'SceneRightButton')
    navigation.setOptions({ headerRight: () => (isOwner ? <AddButton onPress={add} /> : <View />) })
  }, [isOwner, navigation, scenes])

  async function run({ id }: SceneListItem) {
    const answer = await runManual(homes.current, id)
    if (answer.code === 200) Toast.success(translate('EXECUTE_SUCCESSFULLY'))
    else showRefusal(answer, 'EXECUTE_FAILURE')
  }

  const { manualData, autoData } = list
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
      <ScrollView contentContainerStyle={styles.content}>
        {manualData.length > 0 && (
          <>
            <FontText style={styles.title}>{translate('MANUAL')}</FontText>
            <View style={styles.cards}>
              {manualData.map((scene) => (
                <ManualSceneCard
                  key={scene.id}
                  data={scene}
                  width={side}
                  showArrow
                  showFlag={favorites.data.some(({ sceneId }) => sceneId === scene.id)}
                  showSiriIcon={scene.inShortcut}
                  onQuick={run}
                  onJump={({ id }) => openScene(stores, id)}
                />
              ))}
            </View>
          </>
        )}
        {autoData.length > 0 && (
          <>
            <FontText style={styles.title}>{translate('AUTO')}</FontText>
            <Card style={styles.rows}>
              {autoData.map((scene) => (
                <AutoSceneRow
                  key={scene.id}
                  scene={scene}
                  canSwitch={isOwner}
                  onSwitch={list.toggle}
                  onOpen={({ id }) => openScene(stores, id, true)}
                />
              ))}
            </Card>
          </>
        )}
      </ScrollView>
    </View>
  )
})

const AddButton = ({ onPress }: { onPress: () => void }) => {
  const styles = sheet.useDynamicStyle()
  return (
    <TouchableOpacity
      {...testID('ADD_SCENES')}
      accessibilityRole="button"
      accessibilityLabel={translate('ADD_SCENE')}
      style={styles.add}
      onPress={onPress}
    >
      <Picture source={require('@/assets/images/add.png')} style={styles.plus} />
    </TouchableOpacity>
  )
}

export default Object.assign(ScenesScreen, { navigationOptions: () => ({ title: translate('SCENE') }) })

const MARGIN = 7

const sheet = QStyleSheet.create({
  page: { flex: 1 },
  content: { paddingBottom: 40 },
  title: {
    marginTop: rhythm.aboveHeading,
    marginBottom: rhythm.belowHeading - 5,
    marginLeft: rhythm.side,
    fontSize: 13,
    lineHeight: 20,
    color: DynamicColors.subTitleTextColor,
  },
  cards: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: MARGIN },
  rows: { marginHorizontal: MARGIN + 5, marginTop: 5 },
  add: { width: 44, height: 44, marginRight: 10, alignItems: 'center', justifyContent: 'center' },
  plus: { width: 22, height: 22, tintColor: DynamicColors.tintColor },
})
