/*
 * Picks one pumping of the year, early or late, and shows its date and time with words to match.
 * `displayTime` makes the choice from the text of the timestamps, and the content only places the
 * result. The date and the time come in together, then the two texts, then the back button. The
 * report also decides which page follows.
 */
import { View } from 'react-native'
import type { AnnualReportRecord } from '@/services/rest/annualReport'
import { button, closing, figure, ground, line } from './motions'
import { StoryElement } from './StoryElement'
import { type ContentProps, storyPage } from './storyPage'
import { momentOf, Words } from './texts'

/**
 * The hour itself no longer counts as early: 04:59 does, 05:00 doesn't.
 */
const MORNING_HOUR = 5
const white = { color: 'white' }

/**
 * Reads the hour from fixed positions: "2025-03-14 00:05:10" gives "00", hence 0, which is early.
 * A text without a time gives NaN, and since NaN is not less than 5, the latest time is shown
 * instead.
 */
const isEarlyMorning = (text = '') => Number.parseInt(text.slice(11, 13), 10) < MORNING_HOUR

/** The pumping at the earliest time of day if that was before five in the morning, otherwise the one at the latest. */
function displayTime({ earliestMilkTime, latestMilkTime }: AnnualReportRecord = {}) {
  const isEarly = isEarlyMorning(earliestMilkTime)
  const shown = isEarly ? earliestMilkTime : latestMilkTime
  const { month, day, time } = momentOf(shown)
  // Without this check a missing timestamp would show as 0月0日.
  return { isEarly, time, date: shown ? `${month}月${day}日` : '' }
}

/** A pumping late at night. */
export default storyPage({
  // Page 8 is left out if its count is zero or missing. `storyPage` also uses this answer to load
  // the right picture ahead of time.
  next: (report) => ((report?.ppMilkCount ?? 0) > 0 ? 'AnnualReportPage8' : 'AnnualReportPage9'),
  top: 380,
  settleEvery: 40,
  steps: [
    [0, { ground }],
    [250, { date: line, time: figure() }],
    [350, { words: line, last: closing }],
    [350, { back: button }],
  ],
  Content: ({ report }: ContentProps) => {
    // For an early time the sentence gets the extra word 凌晨; otherwise `isEarly` is false, which
    // React leaves out.
    const { isEarly, date, time } = displayTime(report)
    return (
      <View style={{ gap: 10 }}>
        <StoryElement name="date">
          <Words style={[white, { fontSize: 26, lineHeight: 36 }]}>{date}</Words>
        </StoryElement>
        <StoryElement name="time">
          <Words style={[white, { fontSize: 41, lineHeight: 56 }]}>{time}</Words>
        </StoryElement>
        <StoryElement name="words" style={{ marginVertical: 20 }}>
          <Words style={white}>
            这一天，你{isEarly && '凌晨'}
            {time}仍在吸乳
          </Words>
        </StoryElement>
        <StoryElement name="last">
          <Words style={[white, { lineHeight: 28 }]}>
            {'星辰见证了你许多次的辛勤\n在爱宝宝的同时\n也请关照那个需要安睡的自己'}
          </Words>
        </StoryElement>
      </View>
    )
  },
})
