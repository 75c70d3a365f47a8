/*
 * Leads from a closed book through a film to a percentage, and then replaces itself with the
 * report or the page for no data. The scene state drives what is drawn: a tap sets 'touched', the
 * departed hint calls play, the film's end calls count, and count calls ask. Since these steps
 * wait for animations and the server, the user may leave in between; hasLeft is therefore checked
 * after the waits before anything navigates.
 */
import { useEffect, useRef, useState } from 'react'
import { Animated, Easing, Pressable, StatusBar, StyleSheet } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { VideoClip } from '@/components/pictures/VideoClip'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { wait } from '@/config/utils/wait'
import { appLife } from '@/platform/appLife'
import type { ScreenProps } from '@/screens/screenProps'
import { type AnnualReportRecord, getAnnualReport } from '@/services/rest/annualReport'
import { BACK_PLACE, BackButton } from '../BackButton'
import { BgmPlayer } from '../music/BgmPlayer'
import { useReportMusic } from '../music/useReportMusic'
import { Sheet } from '../Sheet'
import { dampedSpring, SOFT, spring, timing } from '../story/motions'
import { NextPicture } from '../story/NextPicture'
import { pictures } from '../story/pictures'
import { Hint } from './Hint'
import { Loading, useCount } from './Loading'
import { EVEN, Part, run } from './Part'

const YEAR = 2025
/**
 * Answer code that leads to the page for no data instead of a retry.
 */
const NO_REPORT = 602

/**
 * Easing.in makes the fade start slowly and speed up.
 */
const fade = (duration: number, easing: (time: number) => number) => ({ duration, easing: Easing.in(easing) })

/**
 * Starting values of the animated parts. The page begins visible; the others begin transparent and
 * slightly small until their entrance.
 */
const parts = () => ({
  page: new Part({ opacity: 1 }),
  back: new Part({ opacity: 0, scale: 0.8 }),
  loading: new Part({ opacity: 0, scale: 0.9 }),
  text: new Part({ opacity: 0, y: 15, scale: 0.92 }),
  figure: new Part({ opacity: 0, y: 10, scale: 0.85 }),
})
type Parts = ReturnType<typeof parts>

/**
 * Brings in the loading view, its text and its figure as one parallel animation, so that count can
 * wait for the whole of it.
 */
const enterLoading = ({ loading, text, figure }: Parts) =>
  Animated.parallel([
    loading.to({ opacity: [1, timing(600, ...SOFT)], scale: [1, dampedSpring(16, 85, 0.9)] }),
    text.to(
      {
        opacity: [1, timing(700, ...SOFT)],
        y: [0, dampedSpring(14, 90, 0.9)],
        scale: [1, dampedSpring(15, 80, 0.85)],
      },
      200,
    ),
    figure.to(
      {
        opacity: [1, timing(650, ...SOFT)],
        y: [0, dampedSpring(13, 95, 0.85)],
        scale: [1, dampedSpring(12, 100, 0.8)],
      },
      450,
    ),
  ])

/** The closed book, the tap on it, a short pause, the film, and the percentage while the report loads. */
type Scene = 'book' | 'touched' | 'pause' | 'film' | 'count'

/** First page of the yearly report: a tap starts a film, then a percentage shows while the report loads. */
export default function AnnualReport({ navigation }: ScreenProps) {
  // Passes the function itself, so the parts are made once and keep their animated values across
  // renders.
  const [all] = useState(parts)
  const [scene, setScene] = useState<Scene>('book')
  const [percent, countTo] = useCount()
  // True offers the retry in Loading; ask clears it first, so no second request can be started
  // from there while one runs.
  const [hasFailed, setFailed] = useState(false)
  const isAway = useAway()
  /** The page is fading out, or closed. */
  const hasLeft = useRef(false)
  // Needed beside hasLeft, because goBack sets that one itself and still has to know whether the
  // screen was removed during its fade.
  const isClosed = useRef(false)

  useReportMusic()
  useEffect(() => {
    void BgmPlayer.getInstance().playAsync()
    const entrance = all.back.to(
      { opacity: [1, { duration: 300, easing: Easing.out(Easing.quad) }], scale: [1, spring(60, 7)] },
      500,
    )
    entrance.start()
    // Fires for every way of removing the screen, also a system gesture that bypasses goBack.
    const closing = navigation.addListener('beforeRemove', () => {
      hasLeft.current = true
      isClosed.current = true
    })
    return () => {
      entrance.stop()
      closing()
    }
  }, [all, navigation])

  // Fades page and back button together and settles when both are done.
  const fadeAway = (page: number, back: number) =>
    run(
      Animated.parallel([
        all.page.to({ opacity: [0, fade(page, Easing.cubic)] }),
        all.back.to({ opacity: [0, fade(back, Easing.quad)] }),
      ]),
    )

  const goBack = async () => {
    // A second tap, or one after the screen was removed, does nothing.
    if (hasLeft.current) return
    hasLeft.current = true
    void BgmPlayer.getInstance().stopAsync()
    await fadeAway(250, 150)
    // If the screen was removed during the fade, navigating again would disturb the page that is
    // now shown.
    if (!isClosed.current) navigation.navigate('Main')
  }

  // Fills the count to 100, pauses and fades out. Without a record it opens the page for no data,
  // even after a successful answer.
  const open = async (reportData?: AnnualReportRecord) => {
    await run(countTo(100, 300, Easing.out(Easing.quad)))
    await wait(350)
    if (hasLeft.current) return
    await fadeAway(300, 200)
    // Checked again, since the back button can still be tapped while it fades.
    if (hasLeft.current) return
    if (reportData) navigation.replace('AnnualReportPage3', { reportData })
    else navigation.replace('AnnualReportNoData')
  }

  /** Starts the film shortly after the hint has disappeared. */
  const play = async () => {
    // Neither 'book' nor 'touched', so the hint is unmounted before the film starts.
    setScene('pause')
    await wait(100)
    setScene('film')
  }

  // Waits until the loading view has entered; the request starts afterwards, unless the user has
  // left.
  const count = async () => {
    setScene('count')
    await run(enterLoading(all))
    await wait(150)
    if (!hasLeft.current) await ask()
  }

  // Also serves as the retry, so it resets the failure and the percentage before asking.
  const ask = async () => {
    setFailed(false)
    percent.setValue(0)
    // Waits for both: a quick answer is held until the count reaches 99, and a slow one leaves 99
    // standing until it arrives.
    const [{ code, success, data }] = await Promise.all([getAnnualReport(YEAR), run(countTo(99, 2800, EVEN))])
    if (hasLeft.current) return
    if (success) await open(data)
    else if (Number(code) === NO_REPORT) await open()
    else setFailed(true)
  }

  return (
    <Sheet>
      <StatusBar barStyle="light-content" />
      {scene === 'count' && <NextPicture source={pictures.AnnualReportPage3!()} />}
      <Animated.View style={[StyleSheet.absoluteFill, all.page.style]}>
        <Picture
          source={require('@/assets/images/BreastPumpingAnnualReport/Opening_Screen.jpg')}
          style={styles.picture}
        />
        <VideoClip
          source={require('@/assets/images/BreastPumpingAnnualReport/Opening_Screen.mp4')}
          resizeMode="cover"
          isMuted
          shouldPlay={scene === 'film' && !isAway}
          onPlaybackStatusUpdate={({ didJustFinish }) => {
            // The clip stays mounted after the film, so the scene is checked to keep a later
            // finish event from starting the count again.
            if (didJustFinish && scene === 'film') void count()
          }}
          style={styles.film}
        />
        {(scene === 'book' || scene === 'touched') && (
          <Hint isLeaving={scene === 'touched'} onLeft={() => void play()} />
        )}
        {scene === 'book' && (
          <Pressable
            {...testID('OPEN_REPORT')}
            accessibilityRole="button"
            accessibilityLabel={translate('播放视频')}
            style={StyleSheet.absoluteFill}
            onPress={() => setScene('touched')}
          />
        )}
        {scene === 'count' && (
          <Loading
            percent={percent}
            whole={all.loading}
            text={all.text}
            figure={all.figure}
            onRetry={hasFailed ? ask : undefined}
          />
        )}
      </Animated.View>
      <Animated.View style={[BACK_PLACE, all.back.style]}>
        <BackButton onPress={goBack} />
      </Animated.View>
    </Sheet>
  )
}

/** Whether another app is in front, the phone is locked or a call has come in: the film pauses then. */
function useAway() {
  // Reads the state at mounting, as the listener reports changes alone.
  const [isAway, setAway] = useState(appLife.state() !== 'active')
  // The value returned by onStateChange becomes the effect's cleanup.
  useEffect(() => appLife.onStateChange((state) => setAway(state !== 'active')), [])
  return isAway
}

const styles = StyleSheet.create({
  picture: { width: '100%', height: '100%' },
  film: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
})
