/*
 * Shows the minutes of the year and compares them with songs or films, whichever suits the amount.
 * The wording is chosen by `comparison` while the content renders; the steps then bring in the
 * lines from top to bottom.
 */
import { View } from 'react-native'
import type { AnnualReportRecord } from '@/services/rest/annualReport'
import { button, closing, figure, ground, line } from './motions'
import { StoryElement } from './StoryElement'
import { type ContentProps, storyPage } from './storyPage'
import { Figure, figureText, ORANGE, Words } from './texts'

/**
 * In minutes, like `totalMilkTime`. Exactly 120 already counts as films, 119 still as songs.
 */
const TWO_HOURS = 120
const high = { lineHeight: 28 }

/**
 * `videoCount` is the number for both wordings, so it has to be counted in songs below the limit
 * and in films from there on. A missing time counts as 0 and gives songs.
 */
const comparison = ({ totalMilkTime = 0, videoCount }: AnnualReportRecord) =>
  totalMilkTime < TWO_HOURS
    ? `这相当于听了${figureText(videoCount)}首歌的时间`
    : `这相当于看了${figureText(videoCount)}部电影的时间`

/** The time that she pumped in the year. */
export default storyPage({
  next: 'AnnualReportPage6',
  top: 140,
  bottom: 225,
  settleEvery: 40,
  steps: [
    [0, { ground }],
    [250, { first: line }],
    [300, { minutes: figure() }],
    [350, { comparison: line }],
    [300, { last: closing }],
    [350, { back: button }],
  ],
  // `comparison` takes its argument apart, which would throw on undefined, so a missing report
  // becomes an empty one and the figures read 0.
  Content: ({ report = {} }: ContentProps) => (
    <View>
      <StoryElement name="first">
        <Words style={high}>{'这一年，你在吸乳的时间中\n累计投入了'}</Words>
      </StoryElement>
      <StoryElement name="minutes">
        <Figure style={{ lineHeight: 58 }}>{`${figureText(report.totalMilkTime)}分钟`}</Figure>
      </StoryElement>
      <StoryElement name="comparison" style={{ marginBottom: 30 }}>
        <Words style={high}>{comparison(report)}</Words>
      </StoryElement>
      <StoryElement name="last">
        <Words style={high}>这些付出</Words>
        <Words style={{ ...high, color: ORANGE }}>全都化作了宝宝吃饱后砸吧嘴的满足感</Words>
      </StoryElement>
    </View>
  ),
})
