/*
 * Turns one long touch into calls of `VoiceInput`: touching presses, moving reports the finger's
 * height, letting go releases, and losing the touch or the screen's focus gives up. The observed
 * state comes back as the label, the colours and the size of the button. `Label` changes its words
 * with a short fade, while a spinner takes its place during recognition.
 */
import { useFocusEffect } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useCallback, useEffect, useState } from 'react'
import { ActivityIndicator, Platform, StyleSheet, type ViewStyle } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { EASE_IN, EASE_OUT } from './motion'
import type { VoiceInput } from './VoiceInput'

export const VOICE_HOLD_BUTTON_HEIGHT = 40

const SQUEEZE = { stiffness: 592, damping: 25, mass: 1 }
const TINT = { duration: 200, easing: EASE_OUT }

/**
 * Recognition comes before recording, and `willCancel` counts only during a recording. The result
 * is a text key, which the callers translate; `Label` also compares it to choose its colour.
 */
export function holdButtonLabel(isRecognising: boolean, isRecording: boolean, willCancel: boolean) {
  if (isRecognising) return '识别中...'
  if (isRecording) return willCancel ? '松开 取消' : '松开 结束'
  return '按住 说话'
}

/** Records speech for as long as it is held down. */
export const VoiceHoldButton = observer(function VoiceHoldButton({ voice }: { voice: VoiceInput }) {
  const styles = sheet.useDynamicStyle()
  const { isRecording, willCancel } = voice
  const isRecognising = voice.stage === 'recognising'
  // This refuses new touches; a touch that is already held keeps its handlers.
  const isDisabled = isRecognising || voice.chat.isSending
  const label = holdButtonLabel(isRecognising, isRecording, willCancel)
  // A covered or removed button never gets the release event: its recording is cancelled.
  useFocusEffect(useCallback(() => voice.giveUp, []))

  const scale = useSharedValue(1)
  const warm = useSharedValue(0)
  const red = useSharedValue(0)
  // Moving into the cancelling state fades the warm layer out and the red one in over the same 200
  // ms, while the button stays squeezed. When both flags are false, everything returns to rest.
  useEffect(() => {
    scale.value = withSpring(isRecording ? 0.975 : 1, SQUEEZE)
    warm.value = withTiming(isRecording && !willCancel ? 1 : 0, TINT)
    red.value = withTiming(willCancel ? 1 : 0, TINT)
  }, [isRecording, willCancel])
  const pressed = useAnimatedStyle(() => ({ transform: [{ scale: scale.value }] }))
  const warmed = useAnimatedStyle(() => ({ opacity: warm.value }))
  const reddened = useAnimatedStyle(() => ({ opacity: red.value }))

  // The button refuses to hand over its touch on request, so moves keep arriving when the finger
  // slides off it. Screen readers get the new label at once, while the visible one fades.
  return (
    <Animated.View
      accessible
      accessibilityRole="button"
      {...testID('HOLD_TO_TALK')}
      accessibilityLabel={translate(label)}
      aria-disabled={isDisabled}
      aria-busy={isRecognising}
      hitSlop={6}
      style={[styles.button, touchStyle, isDisabled && styles.resting, pressed]}
      onStartShouldSetResponder={() => !isDisabled}
      onResponderTerminationRequest={() => false}
      onResponderGrant={({ nativeEvent }) => {
        // The height is measured on the page, as in the moves below, so the two can be compared
        // even though the button changes its size.
        void voice.press(nativeEvent.pageY)
        // On Android this keeps native components from taking over the touch.
        return true
      }}
      onResponderMove={({ nativeEvent }) => voice.move(nativeEvent.pageY)}
      onResponderRelease={voice.release}
      onResponderTerminate={voice.giveUp}
    >
      <Animated.View style={[StyleSheet.absoluteFill, styles.warm, warmed]} />
      <Animated.View style={[StyleSheet.absoluteFill, styles.red, reddened]} />
      {isRecognising ? (
        <ActivityIndicator size="small" color={tavemiTheme.TINT_COLOR} />
      ) : (
        <Label text={label} />
      )}
    </Animated.View>
  )
})

/** Fades the old text out and then the new one in. */
function Label({ text }: { text: TextKey }) {
  const styles = sheet.useDynamicStyle()
  // The text on display, which lags behind `text` during a fade. After a recognition the label is
  // mounted anew and starts with the current text.
  const [shown, setShown] = useState(text)
  const opacity = useSharedValue(1)
  // A change runs this twice: the old text fades out in 80 ms, then `setShown` makes both texts
  // equal and the new one fades in over 150 ms. If `text` returns to the old one before that, the
  // first branch simply brings it back.
  useEffect(() => {
    if (shown === text) {
      opacity.value = withTiming(1, { duration: 150, easing: EASE_OUT })
      return
    }
    // A fade that was replaced by another ends with `isFinished` false, so an outdated text is
    // never put on display.
    opacity.value = withTiming(0, { duration: 80, easing: EASE_IN }, (isFinished) => {
      if (isFinished) scheduleOnRN(setShown, text)
    })
  }, [shown, text])
  const faded = useAnimatedStyle(() => ({ opacity: opacity.value }))
  // The colour follows `shown`, not `text`, so it changes together with the words, while they are
  // transparent.
  return (
    <Animated.View style={faded}>
      <FontText style={[styles.label, shown === '松开 取消' && styles.cancel]}>{translate(shown)}</FontText>
    </Animated.View>
  )
}

/** Keeps browsers from scrolling or opening their menu during a long press. */
const touchStyle = Platform.select({
  web: { touchAction: 'none', cursor: 'pointer' } as ViewStyle,
})

/**
 * The radius of half the height gives round ends, and `overflow` cuts the two coloured layers to
 * that shape.
 */
const sheet = QStyleSheet.create({
  button: {
    flex: 1,
    alignSelf: 'center',
    height: VOICE_HOLD_BUTTON_HEIGHT,
    borderRadius: VOICE_HOLD_BUTTON_HEIGHT / 2,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: DynamicColors.newCardBackgroundColor,
  },
  resting: { opacity: 0.6 },
  warm: { backgroundColor: new QDynamicValue('#FFE3D2', '#5A3A28') },
  red: { backgroundColor: new QDynamicValue('#FFE1E0', '#5A2B2A') },
  label: { fontSize: 16, fontWeight: '600', color: DynamicColors.titleTextColor },
  cancel: { color: new QDynamicValue('#C62828', '#FF9D98') },
})
