/*
 * Binds three tab bars and a content switcher to one index, so that a change in any of the bars
 * moves all of them.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { AnimatedSegmentedControl } from '@/components/frames/AnimatedSegmentedControl'
import { AnimatedTabContentSwitcher } from '@/components/frames/AnimatedTabContentSwitcher'
import { UnderlinedTabs } from '@/components/frames/UnderlinedTabs'
import { Card, Row } from '@/components/rows/Card'
import { translateAll } from '@/config/i18n/translate'

export const title = 'Tabs'

export function Sample() {
  const [tab, setTab] = useState(0)
  // The translated names are also the keys of the cards, so they must differ in each language. The
  // pill control has three options as well; with fewer, an index of 2 would point past its end.
  const tabs = translateAll(['记录列表', '总奶量曲线', '左右奶量曲线'])
  return (
    <View style={{ gap: 12 }}>
      <AnimatedSegmentedControl options={tabs} value={tab} onChange={setTab} />
      <AnimatedSegmentedControl
        variant="pill"
        options={translateAll(['PERIOD_DAY', 'PERIOD_WEEK', 'PERIOD_MONTH'])}
        value={tab}
        onChange={setTab}
      />
      <UnderlinedTabs options={tabs} value={tab} onChange={setTab} marked={1} />
      <View style={{ height: 64 }}>
        <AnimatedTabContentSwitcher activeIndex={tab}>
          {tabs.map((name) => (
            <Card key={name}>
              <Row label={name} />
            </Card>
          ))}
        </AnimatedTabContentSwitcher>
      </View>
    </View>
  )
}
