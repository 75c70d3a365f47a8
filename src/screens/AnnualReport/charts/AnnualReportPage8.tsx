import { View } from 'react-native'
import { Moving } from '../story/Moving'
import { button, chart, closing, figure, ground, line } from '../story/motions'
import { type ContentProps, storyPage } from '../story/storyPage'
import { counted, Figure, Sentence, Words } from '../story/texts'
import { MonthlyPpChart } from './MonthlyPpChart'

const small = { size: 22, fontFamily: 'VRR' } as const

function Content({ report = {} }: ContentProps) {
  const year = report.statsYear || new Date().getFullYear()
  return (
    <>
      <Moving name="chart" touchable>
        <MonthlyPpChart year={year} />
      </Moving>
      <View style={{ height: 100, flexShrink: 10 }} />
      <Moving name="first">
        <Sentence>
          <Words>{year}年，你共启用了 </Words>
          <Moving name="count">
            <Figure {...small}>{counted(report.ppMilkCount)}</Figure>
          </Moving>
          <Words> 次PP追奶功能</Words>
        </Sentence>
      </Moving>
      <Moving name="range" style={{ marginBottom: 30 }}>
        <Sentence>
          <Words>从 </Words>
          <Moving name="least">
            <Figure {...small}>{counted(report.ppMilkMin)}</Figure>
          </Moving>
          <Words> mL到 </Words>
          <Moving name="most">
            <Figure {...small}>{counted(report.ppMilkMax)}</Figure>
          </Moving>
          <Words> mL</Words>
        </Sentence>
      </Moving>
      <Moving name="more" style={{ marginBottom: 30 }}>
        <Sentence>
          <Words>累计提升奶量 </Words>
          <Moving name="raise">
            <Figure fontFamily="VRR" beside={220}>
              {counted(report.ppMilkRaise)}
            </Figure>
          </Moving>
          <Words> mL，你做到了！</Words>
        </Sentence>
      </Moving>
      <Moving name="last">
        <Words style={{ lineHeight: 28 }}>{'这份不放弃的劲头\n为宝宝的成长注入了更充沛的能量'}</Words>
      </Moving>
    </>
  )
}

/** How often she used the milk boost, and how much milk it gave. */
export default storyPage({
  next: 'AnnualReportPage9',
  top: 100,
  bottom: 110,
  settleEvery: 35,
  steps: [
    [0, { ground }],
    [200, { chart }],
    [250, { first: line }],
    [300, { count: figure(280) }],
    [300, { range: line, least: figure(280), most: figure(280), more: line, raise: figure(280) }],
    [350, { last: closing }],
    [350, { back: button }],
  ],
  Content,
})
