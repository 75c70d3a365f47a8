/*
 * Shows a picture that opens the annual report, with a close button on its corner, above a blurred
 * and darkened page. The parent decides about visibility and handles both presses; this code adds
 * the layout and the entrance. Seven animated values start in their hidden or displaced state, and
 * one effect moves them to their final state in a fixed timeline. The picture and the close button
 * are siblings, so the tilt and scale of the first don't affect the second.
 */
import { useEffect, useState } from 'react'
import { Animated, Easing, Image, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native'
import { Blur } from '@/components/layers/Backdrop'
import { QModal } from '@/components/layers/QModal'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { useNativeDriver } from '@/platform/nativeDriver'

/** Width of the picture divided by its height. */
const ASPECT_RATIO = 0.8173076923076923
/**
 * Fast at first and slow at the end; the default for the timed steps that name no easing.
 */
const out = Easing.out(Easing.cubic)

interface Props {
  visible: boolean
  onClose: () => void
  onPress: () => void
}

/** Offers the annual report, over the whole page. */
export const AnnualReportEntryPopup = ({ visible, onClose, onPress }: Props) => (
  <QModal visible={visible} transparent onRequestClose={onClose}>
    <Entry onClose={onClose} onPress={onPress} />
  </QModal>
)

/** First the backdrop fades in, then the picture swings in, and the close button follows. */
function Entry({ onClose, onPress }: Omit<Props, 'visible'>) {
  const window = useWindowDimensions()
  // Fits the picture into 75% of the width and 80% of the height, whichever is tighter. A window
  // of 390 × 844 gives a width of 292.5 and a height of about 358; one of 844 × 390 is limited by
  // its height and gives 255 × 312.
  const width = Math.min(window.width * 0.75, window.height * 0.8 * ASPECT_RATIO)
  // Created once by the state initializer, so a new render, for example after a rotation of the
  // phone, keeps the running values and doesn't start again from zero.
  const [values] = useState(() => ({
    shade: new Animated.Value(0),
    picture: new Animated.Value(0),
    scale: new Animated.Value(0.3),
    offset: new Animated.Value(50),
    turn: new Animated.Value(-3),
    cross: new Animated.Value(0),
    crossScale: new Animated.Value(0.5),
  }))
  useEffect(() => {
    const to = (value: Animated.Value, toValue: number, duration: number, easing = out) =>
      Animated.timing(value, { toValue, duration, easing, useNativeDriver })
    const { shade, picture, scale, offset, turn, cross, crossScale } = values
    // The backdrop takes the first 300 ms. From then on the picture fades in until 700 ms and
    // grows and rises until 900 ms, while a spring straightens it. The inner delay makes the close
    // button start at 600 ms, when the picture is already largely visible.
    const entrance = Animated.sequence([
      to(shade, 1, 300),
      Animated.parallel([
        to(scale, 1, 600, Easing.bezier(0.34, 1.56, 0.64, 1)),
        to(picture, 1, 400, Easing.out(Easing.quad)),
        to(offset, 0, 600),
        Animated.spring(turn, { toValue: 0, friction: 8, tension: 40, useNativeDriver }),
        Animated.sequence([
          Animated.delay(300),
          Animated.parallel([
            to(cross, 1, 300),
            Animated.spring(crossScale, { toValue: 1, friction: 6, tension: 80, useNativeDriver }),
          ]),
        ]),
      ]),
    ])
    entrance.start()
    // Stops the entrance if the pop-up is removed before it has finished.
    return () => entrance.stop()
  }, [values])

  // A rotation needs a string with a unit, so the number is mapped to degrees: -1.5 becomes
  // "-1.5deg". Values above 0, if the spring swings past its end, continue on the same line.
  const rotate = values.turn.interpolate({ inputRange: [-3, 0], outputRange: ['-3deg', '0deg'] })
  return (
    <View style={styles.page}>
      <Animated.View style={[StyleSheet.absoluteFill, { opacity: values.shade }]}>
        <Blur intensity={20} />
        <View style={styles.shade} />
      </Animated.View>
      <View>
        <Animated.View
          style={{
            opacity: values.picture,
            transform: [{ translateY: values.offset }, { scale: values.scale }, { rotate }],
          }}
        >
          <Pressable {...testID('ANNUAL_REPORT')} accessibilityRole="button" onPress={onPress}>
            <Image
              accessibilityLabel="年度有爱报告"
              source={require('@/assets/images/home/annual_report.png')}
              style={{ width, height: width / ASPECT_RATIO, borderRadius: 12 }}
            />
          </Pressable>
        </Animated.View>
        <Animated.View
          style={[styles.corner, { opacity: values.cross, transform: [{ scale: values.crossScale }] }]}
        >
          <Pressable
            {...testID('ANNUAL_REPORT_CLOSE')}
            accessibilityRole="button"
            accessibilityLabel={translate('CLOSE')}
            hitSlop={6}
            style={styles.close}
            onPress={onClose}
          >
            <Image
              source={require('@/assets/images/home/annual_report_close.png')}
              style={{ width: 28, height: 28 }}
            />
          </Pressable>
        </Animated.View>
      </View>
    </View>
  )
}

/**
 * The 32-point close button is moved out by 16 on two sides, so its centre lies exactly on the
 * picture's corner. Its hitSlop of 6 widens the touch area to 44 points.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  shade: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.5)' },
  corner: { position: 'absolute', top: -16, right: -16 },
  close: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
})
