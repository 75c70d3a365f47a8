import { observer } from 'mobx-react'
import { useState } from 'react'
import { ScrollView, useWindowDimensions, View } from 'react-native'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { useSelection } from '@/components/rows/useSelection'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { afterResult, type TaskIndex } from '../flow'
import { ManualSceneCard } from '../ManualSceneCard'

const SIDE = 7

/** Chooses manual scenes that this scene runs. */
export default observer(function SceneSelectManualScene({ route }: ScreenProps<{ taskIndex: TaskIndex }>) {
  const { scenes, homes } = useStore()
  const styles = sheet.useDynamicStyle()
  const width = (useWindowDimensions().width - 2 * SIDE) / 3
  const [run] = useState(() =>
    scenes.detail.results.flatMap((result) =>
      result.type === 'COMPLETE_MANUALLY' ? result.manualSceneId : [],
    ),
  )
  const offered = scenes.manualData.map(({ id }) => id)
  // Until the home's scenes have loaded, a chosen one that isn't listed may still exist: it stays chosen.
  const isKnown = scenes.answeredHome === homes.current
  const { picked, toggle } = useSelection(isKnown ? offered : [...offered, ...run], run)
  useHeaderButton('OK', translate('OK'), () => {
    scenes.addManualSceneResult(picked.map((manualSceneId) => ({ type: 'COMPLETE_MANUALLY', manualSceneId })))
    afterResult(route.params?.taskIndex)
  })
  return (
    <View style={styles.page}>
      <PageBackgroundLayer />
      {offered.length ? (
        <ScrollView>
          <FontText style={styles.heading}>{translate('MANUAL')}</FontText>
          <View style={styles.cards}>
            {scenes.manualData.map((scene) => (
              <ManualSceneCard
                key={scene.id}
                data={scene}
                width={width}
                checked={picked.includes(scene.id)}
                onQuick={({ id }) => toggle(id)}
              />
            ))}
          </View>
        </ScrollView>
      ) : (
        <EmptyStateView text1={translate('NO_SCENES')} style={styles.page} />
      )}
    </View>
  )
})

const sheet = QStyleSheet.create({
  page: { flex: 1 },
  heading: {
    marginTop: spacing.aboveHeading,
    marginHorizontal: SIDE + 5 + spacing.headingInset,
    fontSize: 13,
    lineHeight: 20,
    color: DynamicColors.subTitleTextColor,
  },
  cards: { flexDirection: 'row', flexWrap: 'wrap', padding: SIDE },
})
