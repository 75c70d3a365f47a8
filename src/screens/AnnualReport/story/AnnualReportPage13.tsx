/*
 * Builds a story page of fixed texts: one block on the left, one on the right, and a glowing
 * slogan below. The right block reuses the `line` motion but puts 25 in the first place of its `x`
 * and keeps the other two entries, so changes to `line` still reach it.
 */
import { View } from 'react-native'
import { GlowingLine } from './GlowingLine'
import { button, figure, ground, line } from './motions'
import { StoryElement } from './StoryElement'
import { storyPage } from './storyPage'
import { Words } from './texts'
import { usePageWidth } from './usePageWidth'

/** Aligned to the right; its gradient covers the whole width of the page. */
function Slogan() {
  // Serves as both width and `x`: with the anchor at the end, a width of 320 makes the text finish
  // at 320, its right edge.
  const width = usePageWidth()
  return (
    <GlowingLine fontFamily="VMD" width={width} x={width} anchor="end">
      TAVEMI永远在你身旁
    </GlowingLine>
  )
}

/** Closing words of the year. */
export default storyPage({
  next: 'AnnualReportPage14',
  top: 230,
  bottom: 142,
  settleEvery: 42,
  steps: [
    [0, { ground }],
    [250, { left: line }],
    [300, { right: { ...line, x: [25, line.x![1], line.x![2]] } }],
    [300, { slogan: figure(280) }],
    [350, { back: button }],
  ],
  // Takes no props, since nothing here depends on the report.
  Content: () => (
    <View style={{ gap: 10 }}>
      <StoryElement name="left" style={{ marginBottom: 60 }}>
        <Words fontFamily="VMD" style={{ fontSize: 13 }}>
          {'母乳喂养之旅终在某一天结束\n但你给予的爱和免疫力\n已成为宝宝一往无前的底气'}
        </Words>
      </StoryElement>
      <StoryElement name="right">
        <Words fontFamily="VMD" style={{ fontSize: 18, lineHeight: 30, textAlign: 'right' }}>
          {'辛苦了，2025全力以赴的你\n未来的每天\n请先成为快乐的自己'}
        </Words>
      </StoryElement>
      <StoryElement name="slogan" style={{ alignItems: 'flex-end' }}>
        <Slogan />
      </StoryElement>
    </View>
  ),
})
