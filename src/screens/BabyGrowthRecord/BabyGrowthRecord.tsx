/*
 * Lets the user choose a baby and a tab, and shows that baby's measurements as a list or as one of
 * the curves. The page holds the tab and the chosen baby; `Growth` gets the records and passes the
 * list and the count of deletions on, so that a deletion in the list reaches the curves as well.
 * Adding and editing happen on other screens, to which the baby goes along as a parameter.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { BabyChooser } from '@/components/babies/BabyChooser'
import { NoBabyEmptyView } from '@/components/babies/NoBabyEmptyView'
import { useBabies } from '@/components/babies/useBabies'
import { FloatingAddButton } from '@/components/buttons/FloatingAddButton'
import { AnimatedTabContentSwitcher } from '@/components/frames/AnimatedTabContentSwitcher'
import { RecordBackground, RecordTabs } from '@/components/frames/RecordTabs'
import { useRefocus } from '@/components/hooks/useRefocus'
import { LoadState } from '@/components/loading/LoadState'
import { type TextKey, translate } from '@/config/i18n/translate'
import { afterFrame } from '@/config/utils/frame'
import type { ScreenProps } from '@/screens/screenProps'
import type { GrowthMetricType } from '@/services/rest/babies'
import type { BabyRecord } from '@/services/rest/feeding'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { GrowthCurvePanel } from './GrowthCurvePanel'
import { GrowthRecordList } from './GrowthRecordList'
import { useAnalyses, useGrowthRecords } from './useGrowthRecords'

/**
 * `satisfies` demands an entry for each metric type, with `type` equal to its key, so a new type
 * without one won't compile. `Object.values` lists integer keys in ascending order, which fixes
 * the order of the tabs: weight, height, head size.
 */
const METRICS = Object.values({
  1: { type: 1, unit: 'kg', tab: '体重曲线', current: '当前体重', title: '体重生长曲线' },
  2: { type: 2, unit: 'cm', tab: '身高曲线', current: '当前身高', title: '身高生长曲线' },
  3: { type: 3, unit: 'cm', tab: '头围曲线', current: '当前头围', title: '头围生长曲线' },
} as const satisfies { [T in GrowthMetricType]: { type: T; [field: string]: unknown } })
/**
 * Tab 0 is the list, so the curve at index i of `METRICS` has tab i + 1: height, at index 1, is
 * tab 2. The checks in `Growth` rely on this shift.
 */
const TABS: TextKey[] = ['记录列表', ...METRICS.map(({ tab }) => tab)]

/** A baby's measurements: the list, and curves of weight, height and head size. */
export default function BabyGrowthRecord({ navigation }: ScreenProps) {
  const [tab, setTab] = useState(0)
  const { babies, baby, choose, isStill, ...loaded } = useBabies()
  return (
    <RecordBackground>
      <RecordTabs tabs={TABS} tab={tab} onTab={setTab} itemHeight={36} />
      <LoadState of={loaded} color={TINT_COLOR}>
        {baby ? (
          <Growth navigation={navigation} baby={baby} tab={tab} isStill={isStill} />
        ) : (
          <NoBabyEmptyView
            title={translate('暂无宝宝档案，请先添加宝宝')}
            subtitle=""
            button={translate('添加宝宝')}
            onAddBaby={() => navigation.navigate('AddBaby')}
          />
        )}
      </LoadState>
      <BabyChooser babies={babies} baby={baby} choose={choose} />
    </RecordBackground>
  )
}

interface GrowthProps extends Pick<ScreenProps, 'navigation'> {
  baby: BabyRecord
  tab: number
  isStill: ReturnType<typeof useBabies>['isStill']
}

const Growth = observer(function Growth({ navigation, baby, tab, isStill }: GrowthProps) {
  const { list, deletions, onDelete, deletingId } = useGrowthRecords(baby.id, isStill)
  const [visits, setVisits] = useState(1)
  useRefocus(() => setVisits((count) => count + 1))
  // The key changes with the baby and with each refocus of the page: baby 7 goes from `7-1` to
  // `7-2`.
  const { analyses, analyse } = useAnalyses(`${baby.id}-${visits}`)
  // People look at the list first: the curves load after it.
  const [isSettled, setSettled] = useState(false)
  // Any state other than 'loading' releases the curves. `isSettled` never goes back to false, so a
  // later reload of the list keeps the panels mounted. A curve's tab opened before that gets its
  // panel at once, while the others hold an empty view, so that the tabs' indexes still match.
  useEffect(() => {
    if (list.state !== 'loading') void afterFrame().then(() => setSettled(true))
  }, [list.state])

  const formParams = { babyId: baby.id, baby }
  return (
    <>
      <AnimatedTabContentSwitcher activeIndex={tab} style={{ marginTop: spacing.gap }}>
        <GrowthRecordList
          list={list}
          birthday={baby.birthday}
          analyses={analyses}
          deletingId={deletingId}
          onEdit={(record) => navigation.navigate('EditGrowthRecord', { ...formParams, record })}
          onDelete={onDelete}
          onAnalyse={analyse}
        />
        {METRICS.map((metric, index) =>
          isSettled || tab === index + 1 ? (
            <GrowthCurvePanel
              key={metric.type}
              {...metric}
              baby={baby}
              deletions={deletions}
              active={tab === index + 1}
            />
          ) : (
            <View key={metric.type} />
          ),
        )}
      </AnimatedTabContentSwitcher>
      <FloatingAddButton
        isFilled
        accessibilityLabel={translate('添加生长记录')}
        onPress={() => navigation.navigate('AddGrowthRecord', formParams)}
      />
    </>
  )
})
