/*
 * Builds a story page that reveals four lines in steps around the report's `suckRushHour`. The
 * names in `steps` must match those of the StoryElements in `Content`; `ground` and `back` have no
 * element here.
 */
import { View } from 'react-native'
import { button, figure, ground, line } from './motions'
import { StoryElement } from './StoryElement'
import { type ContentProps, storyPage } from './storyPage'
import { Figure, Words } from './texts'

const white = { color: 'white' }

/** The time of day in which she pumps most. */
export default storyPage({
  next: 'AnnualReportPage11',
  top: 465,
  settleEvery: 40,
  steps: [
    [0, { ground }],
    [250, { found: line, hour: figure(300), is: line }],
    [350, { golden: figure(280) }],
    [350, { back: button }],
  ],
  // `report` can be undefined, so the hour is read with `?.` and the other lines still render.
  Content: ({ report }: ContentProps) => (
    <View style={{ gap: 10 }}>
      <StoryElement name="found">
        <Words style={white}>我们发现</Words>
      </StoryElement>
      <StoryElement name="hour">
        <Figure style={white}>{report?.suckRushHour}</Figure>
      </StoryElement>
      <StoryElement name="is">
        <Words style={white}>这个时段是你当之无愧的</Words>
      </StoryElement>
      <StoryElement name="golden">
        <Figure style={white}>「黄金泌乳时刻」</Figure>
      </StoryElement>
    </View>
  ),
})
