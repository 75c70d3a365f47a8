/*
 * Shows the year's closing words and a button that calls turnNow to go on to the card. The keyword
 * picks the button's colours through lookOf.
 */
import { useWindowDimensions } from 'react-native'
import { button, ground, line } from '../story/motions'
import { PillButton } from '../story/PillButton'
import { StoryElement } from '../story/StoryElement'
import { type ContentProps, storyPage } from '../story/storyPage'
import { Words } from '../story/texts'
import { lookOf } from './keywords'

/**
 * A missing report leaves the text empty and gives the button the fallback colours of lookOf.
 */
function Content({ report, turnNow }: ContentProps) {
  // The text's margin follows the window, since the picture lies behind it: a height of 800 gives
  // 560.
  const { height } = useWindowDimensions()
  return (
    <>
      <StoryElement name="rhetoric" style={{ marginTop: height * 0.7 }}>
        <Words
          fontFamily="VBD"
          style={{ fontSize: 12, lineHeight: 22, color: '#3C3C3C', textAlign: 'center' }}
        >
          {report?.rhetoric}
        </Words>
      </StoryElement>
      <PillButton
        id="SHARE_YEAR"
        label="保存分享"
        size={18}
        colours={lookOf(report?.keywords).button}
        above={0.04}
        onPress={turnNow}
      />
    </>
  )
}

/** The keyword of the year, which is drawn in the page's picture. */
export default storyPage({
  next: 'AnnualReportPage16',
  top: 0,
  bottom: 0,
  emblem: null,
  steps: [
    [0, { ground }],
    [250, { rhetoric: line }],
    [300, { button }],
    [200, { back: button }],
  ],
  Content,
})
