/*
 * Shows a muted, looping film over the page's still picture, with a button that leads on. The
 * picture and the film lie in the same `ground` element, so they fade in together for 800 ms, and
 * the back button starts 200 ms after that. The title and the pill button have no step of their
 * own and are visible from the start.
 */
import { StyleSheet } from 'react-native'
import { VideoClip } from '@/components/pictures/VideoClip'
import { tavemiTheme } from '@/theme/palettes'
import { button, ground } from './motions'
import { PillButton } from './PillButton'
import { StoryElement } from './StoryElement'
import { type ContentProps, storyPage } from './storyPage'
import { BROWN, Figure, ORANGE } from './texts'

const Letter = () => (
  <VideoClip
    source={require('@/assets/images/BreastPumpingAnnualReport/page_14.mp4')}
    resizeMode="cover"
    shouldPlay
    isLooping
    isMuted
    style={styles.film}
  />
)

/** A letter that holds the keyword of her year. */
export default storyPage({
  next: 'AnnualReportPage15',
  top: 85,
  bottom: 0,
  emblem: null,
  steps: [
    [0, { ground: { opacity: ground.opacity } }],
    [200, { back: button }],
  ],
  Film: Letter,
  // Without `settleEvery` a tap on the page does nothing, so the button is the way forward. It
  // gets `turn`, which has no effect until the back button has come to rest.
  Content: ({ turn }: ContentProps) => (
    <>
      <StoryElement name="title">
        <Figure style={{ lineHeight: 50, color: BROWN }}>猜猜你的</Figure>
        <Figure style={{ lineHeight: 50, color: BROWN }}>2025年度关键词</Figure>
      </StoryElement>
      <PillButton
        id="VIEW_KEYWORD"
        label="点击查看"
        size={15}
        colours={[tavemiTheme.TINT_COLOR, ORANGE]}
        above={0.032}
        onPress={turn}
      />
    </>
  ),
})

const styles = StyleSheet.create({ film: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' } })
