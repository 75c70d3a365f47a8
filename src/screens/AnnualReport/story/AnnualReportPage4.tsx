/*
 * Presents two yearly totals, each within a sentence, and ends with a line in orange. The steps
 * bring in the first sentence, then its figure, then the second sentence as a whole. A tap during
 * the entrance starts the six steps 40 ms apart, and the next tap after its end leads on.
 */
import { View } from 'react-native'
import { button, closing, figure, ground, line } from './motions'
import { StoryElement } from './StoryElement'
import { type ContentProps, storyPage } from './storyPage'
import { Figure, figureText, ORANGE, Sentence, Words } from './texts'

/** The amount of milk in the year, and its calories. */
export default storyPage({
  next: 'AnnualReportPage5',
  top: 140,
  bottom: 260,
  settleEvery: 40,
  steps: [
    [0, { ground }],
    [250, { milk: line }],
    [300, { volume: figure() }],
    [350, { energy: line }],
    [400, { last: closing }],
    [350, { back: button }],
  ],
  // `volume` lies inside `milk`, so its opacity and scale multiply with those of its parent. It
  // therefore has to come in a later step than `milk`; its space in the sentence is kept while it
  // is still invisible.
  Content: ({ report }: ContentProps) => (
    <View style={{ gap: 30 }}>
      <StoryElement name="milk" style={{ gap: 5 }}>
        <Words>这一年，你用吸奶器为宝宝</Words>
        <Sentence>
          <Words>创造了 </Words>
          <StoryElement name="volume">
            <Figure beside={120}>{figureText(report?.totalMilkVolume)}</Figure>
          </StoryElement>
          <Words> mL的口粮</Words>
        </Sentence>
      </StoryElement>
      <StoryElement name="energy" style={{ gap: 5 }}>
        <Words>这相当于为宝宝提供了</Words>
        <Sentence>
          <Figure beside={85}>{figureText(report?.totalKilocalorie)}</Figure>
          <Words> 千卡的能量</Words>
        </Sentence>
      </StoryElement>
      <StoryElement name="last">
        <Words style={{ color: ORANGE, lineHeight: 22 }}>你的爱，是TA健康成长的唯一密码</Words>
      </StoryElement>
    </View>
  ),
})
