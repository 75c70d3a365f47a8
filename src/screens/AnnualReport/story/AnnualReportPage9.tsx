/*
 * Shows two records of the year, each as a date, a line of words and a figure. The upper block is
 * aligned to the right and the lower one to the left. The steps finish the upper block before the
 * lower one begins, and in both the figure comes after its words. After a tap the six steps start
 * 35 ms apart, the last at 175 ms, and the figures fade in over 280 ms instead of the usual 320.
 */
import { View } from 'react-native'
import { button, figure, ground, line } from './motions'
import { StoryElement } from './StoryElement'
import { type ContentProps, storyPage } from './storyPage'
import { BROWN, Figure, figureText, momentOf, Sentence, Words } from './texts'

const brown = { color: BROWN }

/**
 * Sets the numbers larger than the characters for month and day, which is why the date is put
 * together from four pieces.
 */
function Day({ of }: { of?: string }) {
  // The numbers come without leading zeros, so "2025-03-08" reads 3 月 8 日. A missing date isn't
  // hidden here, it reads 0 月 0 日.
  const { month, day } = momentOf(of)
  const unit = { fontSize: 32, lineHeight: undefined }
  return (
    <Sentence>
      <Figure size={40} style={brown}>{`${month}`}</Figure>
      <Words style={unit}> 月 </Words>
      <Figure size={40} style={brown}>{`${day}`}</Figure>
      <Words style={unit}> 日</Words>
    </Sentence>
  )
}

/** The days with the largest amount of milk at once and with the most pumpings. */
export default storyPage({
  next: 'AnnualReportPage10',
  top: 140,
  settleEvery: 35,
  steps: [
    [0, { ground }],
    [250, { volumeDay: line, record: line }],
    [300, { volume: figure(280) }],
    [350, { countDay: line, row: line }],
    [300, { count: figure(280) }],
    [350, { back: button }],
  ],
  // `count` is nested in `row` and stays invisible when the row comes in, until its own step
  // starts. `volume` stands beside its words instead, so its unit appears together with the
  // figure.
  Content: ({ report }: ContentProps) => (
    <>
      <View style={{ gap: 10, alignItems: 'flex-end' }}>
        <StoryElement name="volumeDay">
          <Day of={report?.milkVolumeMaxDate} />
        </StoryElement>
        <StoryElement name="record">
          <Words>你创造了年度单次最高奶量记录</Words>
        </StoryElement>
        <StoryElement name="volume">
          <Sentence>
            <Figure style={brown}>{figureText(report?.milkVolumeMax)}</Figure>
            <Words> mL</Words>
          </Sentence>
        </StoryElement>
      </View>
      <View style={{ gap: 10, marginTop: 80 }}>
        <StoryElement name="countDay">
          <Day of={report?.milkCountMaxDate} />
        </StoryElement>
        <StoryElement name="row">
          <Sentence>
            <Words>你完成了单日 </Words>
            <StoryElement name="count">
              <Figure style={brown}>{figureText(report?.milkCountMax)}</Figure>
            </StoryElement>
            <Words> 次吸乳</Words>
          </Sentence>
          <Words>这是2025年最高频吸乳的一天</Words>
        </StoryElement>
      </View>
    </>
  ),
})
