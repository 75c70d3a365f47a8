/*
 * Describes a story page with the chart of the milk boost and sentences made of words and figures.
 * The figures come from the report, while the chart loads its own data for the same year. Figures
 * sit in StoryElements nested in those of their sentences, so steps can move a sentence and its
 * numbers separately; the names in both places must match.
 */
import { View } from 'react-native'
import { button, chart, closing, figure, ground, line } from '../story/motions'
import { StoryElement } from '../story/StoryElement'
import { type ContentProps, storyPage } from '../story/storyPage'
import { Figure, figureText, Sentence, Words } from '../story/texts'
import { MonthlyPpChart } from './MonthlyPpChart'

/**
 * The constant assertion keeps 'VRR' a literal type instead of a plain string.
 */
const small = { size: 22, fontFamily: 'VRR' } as const

/**
 * The default lets the page render before or without a report; it covers undefined, not null.
 */
function Content({ report = {} }: ContentProps) {
  // Used by the chart and the first sentence, so both name the same year. A missing year or 0
  // gives the current one.
  const year = report.statsYear || new Date().getFullYear()
  return (
    <>
      <StoryElement name="chart" touchable>
        <MonthlyPpChart year={year} />
      </StoryElement>
      <View style={{ height: 100, flexShrink: 10 }} />
      <StoryElement name="first">
        <Sentence>
          <Words>{year}年，你共启用了 </Words>
          <StoryElement name="count">
            <Figure {...small}>{figureText(report.ppMilkCount)}</Figure>
          </StoryElement>
          <Words> 次PP追奶功能</Words>
        </Sentence>
      </StoryElement>
      <StoryElement name="range" style={{ marginBottom: 30 }}>
        <Sentence>
          <Words>从 </Words>
          <StoryElement name="least">
            <Figure {...small}>{figureText(report.ppMilkMin)}</Figure>
          </StoryElement>
          <Words> mL到 </Words>
          <StoryElement name="most">
            <Figure {...small}>{figureText(report.ppMilkMax)}</Figure>
          </StoryElement>
          <Words> mL</Words>
        </Sentence>
      </StoryElement>
      <StoryElement name="more" style={{ marginBottom: 30 }}>
        <Sentence>
          <Words>累计提升奶量 </Words>
          <StoryElement name="raise">
            <Figure fontFamily="VRR" beside={220}>
              {figureText(report.ppMilkRaise)}
            </Figure>
          </StoryElement>
          <Words> mL，你做到了！</Words>
        </Sentence>
      </StoryElement>
      <StoryElement name="last">
        <Words style={{ lineHeight: 28 }}>{'这份不放弃的劲头\n为宝宝的成长注入了更充沛的能量'}</Words>
      </StoryElement>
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
