/*
 * Builds a story page with an opening text and two sentences, one for the favourite mode and one
 * for the favourite level. Each sentence holds a StoryElement inside another, so its words appear
 * in one step and its figure in the next. Names in `steps` and `Content` must agree.
 */
import { View } from 'react-native'
import { button, figure, ground, line } from './motions'
import { StoryElement } from './StoryElement'
import { type ContentProps, storyPage } from './storyPage'
import { BROWN, Figure, figureText, Sentence, Words } from './texts'

/** The pump mode and suction level that she uses most. */
export default storyPage({
  next: 'AnnualReportPage12',
  top: 360,
  bottom: 118,
  settleEvery: 38,
  steps: [
    [0, { ground }],
    [250, { first: line }],
    [300, { modeRow: line }],
    [300, { mode: figure(280) }],
    [350, { levelRow: line }],
    [300, { level: figure(280) }],
    [350, { back: button }],
  ],
  // Without a mode the `?? ''` leaves just the suffix 模式; the template would otherwise print the
  // word undefined. The level goes through `figureText` instead.
  Content: ({ report }: ContentProps) => (
    <View style={{ gap: 10 }}>
      <StoryElement name="first" style={{ marginBottom: 30 }}>
        <Words>{'如今，你已经形成了稳定的哺乳节奏\n找到了与身体的完美默契'}</Words>
      </StoryElement>
      <StoryElement name="modeRow">
        <Sentence>
          <Words>你最喜欢的模式是 </Words>
          <StoryElement name="mode">
            <Figure size={30} beside={125} style={{ color: BROWN }}>
              {`${report?.favoriteMode ?? ''}模式`}
            </Figure>
          </StoryElement>
        </Sentence>
      </StoryElement>
      <StoryElement name="levelRow">
        <Sentence>
          <Words>你最常用的吸力是 </Words>
          <StoryElement name="level">
            <Figure>{figureText(report?.favoriteLevel)}</Figure>
          </StoryElement>
          <Words> 档</Words>
        </Sentence>
      </StoryElement>
    </View>
  ),
})
