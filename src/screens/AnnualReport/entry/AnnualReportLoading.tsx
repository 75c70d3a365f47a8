/*
 * Plays a timed course without loading anything: the text and figure come in, the percentage runs
 * from 0 to 100, and all of it fades before this screen is replaced by AnnualReportPage3. The
 * parts and the count are created once per mount, handed to Loading for display and driven from a
 * single effect.
 */
import { useEffect, useState } from 'react'
import { Animated } from 'react-native'
import type { ScreenProps } from '@/screens/screenProps'
import { Sheet } from '../Sheet'
import { dampedSpring, SOFT, timing } from '../story/motions'
import { Loading, useCount } from './Loading'
import { EVEN, LEAVING, Part, run } from './Part'

const parts = () => ({
  whole: new Part({ opacity: 1 }),
  text: new Part({ opacity: 0, y: 12, scale: 0.92 }),
  figure: new Part({ opacity: 0, y: 8, scale: 0.85 }),
})
type Parts = ReturnType<typeof parts>

/**
 * Both pauses count from the same start, so the figure follows the text by 300 ms (650 - 350).
 */
const enter = ({ text, figure }: Parts) =>
  Animated.parallel([
    text.to(
      {
        opacity: [1, timing(700, ...SOFT)],
        scale: [1, dampedSpring(14, 90, 0.9)],
        y: [0, timing(750, ...LEAVING)],
      },
      350,
    ),
    figure.to(
      {
        opacity: [1, timing(600, ...SOFT)],
        scale: [1, dampedSpring(13, 95, 0.85)],
        y: [0, timing(650, ...LEAVING)],
      },
      650,
    ),
  ])

const leave = ({ whole, text, figure }: Parts) =>
  Animated.stagger(80, [
    figure.to({ opacity: [0, timing(280, ...SOFT)], y: [-6, timing(320, ...SOFT)] }),
    text.to({ opacity: [0, timing(300, ...SOFT)], y: [-8, timing(350, ...SOFT)] }),
    whole.to({ opacity: [0, timing(350, ...LEAVING)] }),
  ])

/** The loading animation alone: no report is fetched. */
export default function AnnualReportLoading({ navigation }: ScreenProps) {
  const [all] = useState(parts)
  const [percent, countTo] = useCount()
  useEffect(() => {
    // `countTo` is a new function on each render but drives the same value, so it stays out of the
    // dependencies; listing it would restart the course on a rerender.
    const course = Animated.sequence([
      enter(all),
      Animated.delay(850),
      countTo(100, 2500, EVEN),
      Animated.delay(350),
      leave(all),
    ])
    // `run` also resolves when the cleanup stops the course, so without this flag an unmount would
    // still navigate.
    let isClosed = false
    void run(course).then(() => isClosed || navigation.replace('AnnualReportPage3'))
    return () => {
      isClosed = true
      course.stop()
    }
  }, [all, navigation])
  return (
    <Sheet colour="black">
      <Loading percent={percent} {...all} />
    </Sheet>
  )
}
