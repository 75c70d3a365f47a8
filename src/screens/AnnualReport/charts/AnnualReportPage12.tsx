/*
 * Describes a story page with the monthly volume chart and words of thanks beneath it. The keys in
 * steps, such as curve and cheer, match the names of the StoryElements in Content, so a renamed
 * element needs its step renamed, too.
 */
import { View } from 'react-native'
import { GlowingLine } from '../story/GlowingLine'
import { button, chart, figure, ground, line } from '../story/motions'
import { StoryElement } from '../story/StoryElement'
import { type ContentProps, storyPage } from '../story/storyPage'
import { Words } from '../story/texts'
import { MonthlyVolumeChart } from './MonthlyVolumeChart'

/**
 * Shared by both texts of several lines.
 */
const high = { lineHeight: 28 }

/** The milk of each month, as a chart. */
export default storyPage({
  next: 'AnnualReportPage13',
  top: 100,
  bottom: 125,
  settleEvery: 40,
  steps: [
    [0, { ground }],
    [200, { chart }],
    [300, { curve: line }],
    [300, { thanks: line }],
    [300, { cheer: figure(280) }],
    [350, { back: button }],
  ],
  // A year of 0 or null becomes undefined, because the chart's default year replaces undefined
  // alone. The gaps of 50 shrink first when space is short.
  Content: ({ report }: ContentProps) => (
    <>
      <StoryElement name="chart" touchable>
        <MonthlyVolumeChart year={report?.statsYear || undefined} height={180} />
      </StoryElement>
      <View style={{ height: 50, flexShrink: 10 }} />
      <StoryElement name="curve">
        <Words style={high}>{'这条向上的曲线\n源于最初那份生涩的坚持\n也是你温柔而强大的证明'}</Words>
      </StoryElement>
      <View style={{ height: 50, flexShrink: 10 }} />
      <StoryElement name="thanks" style={{ marginBottom: 20 }}>
        <Words style={high}>{'这段时间，辛苦了！\n也请跟自己说：'}</Words>
      </StoryElement>
      <StoryElement name="cheer">
        <GlowingLine fontFamily="VBD" width={220} x={3}>
          “我真的很棒！”
        </GlowingLine>
      </StoryElement>
    </>
  ),
})
