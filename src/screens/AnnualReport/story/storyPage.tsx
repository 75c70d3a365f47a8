import { type ComponentType, useEffect, useState } from 'react'
import { Image, Pressable, StatusBar, StyleSheet, View } from 'react-native'
import { useReducedMotion } from '@/components/hooks/useReducedMotion'
import { Picture } from '@/components/pictures/Picture'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import type { RouteName } from '@/services/navigation'
import type { AnnualReportRecord } from '@/services/rest/annualReport'
import { FontText } from '@/theme/FontText'
import { BACK_PLACE, BackButton } from '../BackButton'
import { BgmPlayer } from '../music/BgmPlayer'
import { MusicButton } from '../music/MusicButton'
import { CREAM, Sheet } from '../Sheet'
import { Entrance, type Step } from './Entrance'
import { NextPicture } from './NextPicture'
import { pictures } from './pictures'
import { EntranceContext, StoryElement } from './StoryElement'
import { MARGIN } from './texts'

export interface ContentProps {
  report?: AnnualReportRecord
  /** Turns the page, if its entrance animation has ended. */
  turn: () => void
  /** Turns the page at any time. */
  turnNow: () => void
}

interface Story {
  next: RouteName | ((report?: AnnualReportRecord) => RouteName)
  /**
   * The entrance animation. `ground` (the picture) and `back` (the back button) are on every page; all other names
   * belong to a `StoryElement` in `Content`.
   */
  steps: Step[]
  /**
   * Milliseconds between the steps when a tap cuts the animation short; the next tap turns the page. Without it taps do
   * nothing, and the content has a button.
   */
  settleEvery?: number
  /** Points above the text, and those that stay free below it: on a short screen it moves up. */
  top: number
  bottom?: number
  /** Points below the emblem; null for pages without it and without the line about the figures. */
  emblem?: number | null
  Content: ComponentType<ContentProps>
  /** A video over the page's picture, which shows until the video is drawn. */
  Film?: ComponentType
}

/** Creates a page of the yearly report. */
export function storyPage({ Content, Film, ...story }: Story) {
  const { top, bottom = 85, emblem = 60, settleEvery } = story

  return function StoryPage({ navigation, route }: ScreenProps<{ reportData: AnnualReportRecord }>) {
    const [report] = useState(route.params?.reportData)
    const [entrance] = useState(() => new Entrance(story.steps))
    const lessMotion = useReducedMotion()
    useEffect(() => {
      if (lessMotion) entrance.finish()
      else entrance.runEntranceAnimation()
      return () => entrance.stop()
    }, [entrance, lessMotion])

    const next = typeof story.next === 'function' ? story.next(report) : story.next
    const picture = pictures[route.name as RouteName]?.(report)
    const nextPicture = pictures[next]?.(report)

    const turnNow = () => {
      navigation.navigate(next, { reportData: report })
      // Otherwise the animation would go on beneath the next page.
      entrance.finish()
    }
    const turn = () => entrance.animationCompleted && turnNow()
    const leave = () => {
      void BgmPlayer.getInstance().stopAsync()
      navigation.navigate('Main')
    }
    const column = (
      <View style={[styles.column, { bottom }]}>
        {/* Shrinks before anything in the content does, but only to the end of the back button. */}
        <View style={{ height: top, minHeight: Math.min(top, BACK_PLACE.top + 40), flexShrink: 100 }} />
        <Content report={report} turn={turn} turnNow={turnNow} />
      </View>
    )
    return (
      <EntranceContext value={entrance}>
        {/* The pictures are the same in dark mode. */}
        <StatusBar barStyle="light-content" />
        <Sheet testID={route.name}>
          {nextPicture && <NextPicture source={nextPicture} />}
          <View style={styles.table} />
          <StoryElement name="ground" style={StyleSheet.absoluteFill}>
            {picture && <Picture source={picture} style={styles.picture} />}
            {Film && <Film />}
          </StoryElement>
          {settleEvery ? (
            <Pressable
              {...testID('TURN_PAGE')}
              style={StyleSheet.absoluteFill}
              onPress={() => (entrance.animationCompleted ? turnNow() : entrance.skipAnimation(settleEvery))}
            >
              {column}
            </Pressable>
          ) : (
            column
          )}
          {emblem !== null && (
            <View pointerEvents="none" style={StyleSheet.absoluteFill}>
              <Image
                source={require('@/assets/images/BreastPumpingAnnualReport/icon_round.png')}
                style={[styles.emblem, { bottom: emblem }]}
              />
              <FontText fontFamily="VRR" style={styles.note}>
                *数据仅包含使用APP时的吸乳数据
              </FontText>
            </View>
          )}
          <StoryElement name="back" touchable style={BACK_PLACE}>
            <BackButton onPress={leave} />
          </StoryElement>
          <MusicButton />
        </Sheet>
      </EntranceContext>
    )
  }
}

const styles = StyleSheet.create({
  table: { ...StyleSheet.absoluteFill, backgroundColor: CREAM },
  picture: { width: '100%', height: '100%' },
  column: { position: 'absolute', top: 0, left: MARGIN, right: MARGIN },
  emblem: { position: 'absolute', alignSelf: 'center', width: 17, height: 17 },
  note: { position: 'absolute', left: MARGIN, bottom: 30, fontSize: 12, color: '#C1855C' },
})
