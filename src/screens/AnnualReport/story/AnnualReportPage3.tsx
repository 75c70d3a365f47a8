/*
 * Tells her since when she has used a pump, line by line over a full-screen picture. `storyPage`
 * builds the screen from the steps and the content, and the two are tied together by the element
 * names alone. A pause counts from the end of the step before: the ground takes 1200 ms, so with
 * its pause of 300 the greeting starts at 1500 ms. A tap before the end starts the seven steps 45
 * ms apart instead, the last one at 270 ms. The wrapper at the end adds the music.
 */
import { View } from 'react-native'
import type { ScreenProps } from '@/screens/screenProps'
import { useReportMusic } from '../music/useReportMusic'
import { button, dampedSpring, type Motion, SOFT, spring, timing } from './motions'
import { StoryElement } from './StoryElement'
import { type ContentProps, storyPage } from './storyPage'
import { Figure, figureText, momentOf, Words } from './texts'

const settlingY = dampedSpring(15, 90, 0.9)

/**
 * Replaces the shared `ground` with a slower one that starts larger. In the steps below, the name
 * of this constant is also the name of the element, so renaming it would detach the motion from
 * its element.
 */
const ground: Motion = {
  opacity: [0, timing(900, 0.25, 0.1, 0.25, 1), timing(380, ...SOFT)],
  scale: [1.1, timing(1200, 0.34, 0.01, 0.34, 1), dampedSpring(15, 100, 0.8)],
}
const greeting: Motion = {
  opacity: [0, timing(800, 0.22, 0.61, 0.36, 1), timing(320, ...SOFT)],
  x: [-30, spring(35, 9), dampedSpring(12, 120, 0.9)],
  scale: [0.8, spring(40, 7), dampedSpring(14, 100, 0.8)],
}
const days: Motion = {
  opacity: [0, timing(850, ...SOFT), timing(300, ...SOFT)],
  y: [15, timing(950, 0.33, 0.1, 0.22, 1), dampedSpring(14, 100, 0.9)],
  scale: [0.92, timing(900, 0.34, 0.46, 0.45, 0.94), dampedSpring(13, 110, 0.85)],
}
const words: Motion = {
  opacity: [0, timing(900, ...SOFT), timing(300, ...SOFT)],
  y: [20, timing(1000, 0.33, 0.1, 0.22, 1), settlingY],
}
/**
 * Keeps the scale and the first fade of the shared button and changes just the fade after a tap,
 * from 280 to 250 ms. Index 1 of a course is its entering animation.
 */
const back: Motion = { ...button, opacity: [0, button.opacity![1], timing(250, ...SOFT)] }

const white = { color: 'white' }

/** Space between two lines, less on a short screen. */
const Space = ({ height }: { height: number }) => <View style={{ height, flexShrink: 1 }} />

/** "2024年5月8日" */
function dayOf(text?: string) {
  // `momentOf` is called even without a text, so it has to accept undefined. The result is then
  // dropped, because the line would otherwise read as a date made of zeros.
  const { year, month, day } = momentOf(text)
  return text && `${year}年${month}月${day}日`
}

/** The day on which she first connected a pump, and the number of days since. */
const Page = storyPage({
  next: 'AnnualReportPage4',
  top: 140,
  bottom: 112,
  emblem: null,
  settleEvery: 45,
  steps: [
    [0, { ground }],
    [300, { greeting }],
    [400, { first: days }],
    [500, { since: words }],
    [550, { days }],
    [500, { last: words }],
    [400, { back }],
  ],
  // An empty report and a missing one differ here: without `withDays` the figure reads 0天, without
  // any report it stays blank.
  Content: ({ report }: ContentProps) => (
    <View style={{ flexShrink: 1, gap: 12 }}>
      <StoryElement name="greeting">
        <Figure size={36}>亲爱的妈妈</Figure>
      </StoryElement>
      <Space height={38} />
      <StoryElement name="first">
        <Figure fontFamily="VMD" size={40} style={white}>
          {dayOf(report?.firstConnectTime)}
        </Figure>
      </StoryElement>
      <StoryElement name="since">
        <Words style={[white, { lineHeight: 22 }]}>
          {'是我们初见面的日子\n不知不觉，我们已经相互陪伴了'}
        </Words>
      </StoryElement>
      <StoryElement name="days">
        <Figure fontFamily="VMD" size={40} style={white}>
          {report && `${figureText(report.withDays)}天`}
        </Figure>
      </StoryElement>
      <Space height={28} />
      <StoryElement name="last">
        <Words style={[white, { fontSize: 13, lineHeight: 20 }]}>
          {
            '还记得吗？\n第一次的开始，总伴随着笨拙与不安\n而此刻回望\n每一份坚持都已酿成最甘甜的记忆\n现在，让我们一起走进这段专属时光'
          }
        </Words>
      </StoryElement>
    </View>
  ),
})

/** Stays mounted beneath the other pages of the story: that is why this page stops the music when the report closes. */
export default function AnnualReportPage3(props: ScreenProps) {
  // `Page` is created once, outside this component, so rendering again keeps the same component
  // type and doesn't restart the entrance.
  useReportMusic()
  return <Page {...props} />
}
