/*
 * Shows a looping video that fills a pressable box, with a play mark over it while it is paused. A
 * tap sends play or pause to the clip through the ref and waits for it; a timer then flips
 * `isPlaying`, which chooses the mark, the label and the test id. The flag therefore lags behind
 * the clip, and the direction of the next tap comes from the flag.
 */
import type { VideoSource } from 'expo-video'
import { useEffect, useRef, useState } from 'react'
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { Toast } from '@/services/toast'
import { PlayMark } from './PlayMark'
import { VideoClip, type VideoHandle } from './VideoClip'

/** Milliseconds until the play button disappears or comes back, so that the video starts or stops first. */
const BUTTON_DELAY = 200

interface Props {
  source: VideoSource
  style?: StyleProp<ViewStyle>
}

/** A video that a tap starts and pauses; it plays in a loop. */
export function HelpVideoPlayer({ source, style }: Props) {
  const video = useRef<VideoHandle>(null)
  const [isPlaying, setPlaying] = useState(false)
  const buttonTimer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // The cleanup reads the ref at unmount, so it clears the timer that was set last and not the
  // value from the first render.
  useEffect(() => () => clearTimeout(buttonTimer.current), [])

  const toggle = async () => {
    // A second tap within the 200 ms drops the pending flip. As `isPlaying` still has its old
    // value, the same command is sent again: two quick taps on a paused video both ask it to play.
    clearTimeout(buttonTimer.current)
    try {
      await (isPlaying ? video.current?.pauseAsync() : video.current?.playAsync())
      // Reached only when the command has succeeded. A rejection goes to the catch block, so the
      // mark keeps showing the state from before the tap.
      buttonTimer.current = setTimeout(() => setPlaying(!isPlaying), BUTTON_DELAY)
    } catch {
      Toast.error(translate('LOAD_FAILED_PLS_RETRY'))
    }
  }
  return (
    <Pressable
      accessibilityRole="button"
      {...testID(isPlaying ? 'PAUSE_VIDEO' : 'PLAY_VIDEO')}
      accessibilityLabel={translate(isPlaying ? '暂停视频' : '播放视频')}
      style={[styles.place, style]}
      onPress={toggle}
    >
      <View pointerEvents="none" style={StyleSheet.absoluteFill}>
        <VideoClip ref={video} source={source} resizeMode="cover" isLooping style={styles.video} />
        {!isPlaying && (
          <View style={[StyleSheet.absoluteFill, styles.mask]}>
            <PlayMark />
          </View>
        )}
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  place: { overflow: 'hidden' },
  video: { width: '100%', height: '100%' },
  mask: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0,0,0,0.1)' },
})
