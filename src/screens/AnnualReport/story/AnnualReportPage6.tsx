/*
 * Shows one number twice: first large within a sentence, then three times in the closing words.
 * The large figure has a step of its own after its sentence, and the closing words wait until it
 * has come to rest.
 */
import { View } from 'react-native'
import { button, closing, figure, ground, line } from './motions'
import { StoryElement } from './StoryElement'
import { type ContentProps, storyPage } from './storyPage'
import { Figure, figureText, Sentence, Words } from './texts'

/** How often she pumped in the year. */
export default storyPage({
  next: 'AnnualReportPage7',
  top: 140,
  emblem: 57,
  settleEvery: 40,
  steps: [
    [0, { ground }],
    [250, { first: line }],
    [300, { count: figure() }],
    [350, { last: closing }],
    [350, { back: button }],
  ],
  Content: ({ report }: ContentProps) => {
    // Formatted once, so that the large figure and the sentence below can't differ. With 7 the
    // closing words read 7次起身、7次清洗、7次坚持; without a report the number is 0.
    const count = figureText(report?.totalMilkCount)
    return (
      <View style={{ gap: 30 }}>
        <StoryElement name="first" style={{ gap: 5 }}>
          <Words>这一年，您使用吸奶器</Words>
          <Sentence>
            <Words>完成了 </Words>
            <StoryElement name="count">
              <Figure>{count}</Figure>
            </StoryElement>
            <Words>次吸乳</Words>
          </Sentence>
        </StoryElement>
        <StoryElement name="last">
          <Words style={{ lineHeight: 28 }}>
            {`这串数字的背后，承载着\n${count}次起身、${count}次清洗、${count}次坚持\n这些，都是你沉甸甸的爱意`}
          </Words>
        </StoryElement>
      </View>
    )
  },
})
