/*
 * Moves a radar and its text between two layouts with one animated value: at 1 both stand large
 * and centred, at 0 the radar is an icon at the left with the text beside it. Centring needs the
 * width of the place and of the text, which are measured by onLayout. Only the way to 0 is
 * animated.
 */
import { useEffect, useState } from 'react'
import { Animated, Easing, type LayoutChangeEvent, StyleSheet, View } from 'react-native'
import { SpinningImage } from '@/components/pictures/SpinningImage'
import { useNativeDriver } from '@/platform/nativeDriver'
import { inputFont } from '@/theme/fonts'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface Props {
  /** Something was found: the radar shrinks. */
  active: boolean
  text: string
}

const RADAR = 240
const RADAR_TOP = 40
const TEXT_TOP = 320

const widthOf =
  (take: (width: number) => void) =>
  ({ nativeEvent }: LayoutChangeEvent) =>
    take(nativeEvent.layout.width)

/**
 * A large radar, which shrinks to an icon beside its text once something was found. It takes no space in the layout.
 */
export function BleScanAnimation({ active, text }: Props) {
  const styles = sheet.useDynamicStyle()
  // Begins where `active` already stands, so a page that opens with something found shows the icon
  // at once instead of shrinking the radar.
  const [zoom] = useState(() => new Animated.Value(active ? 0 : 1))
  // Both are 0 until the first layout. Till then the radar isn't rendered and the text is
  // transparent, as they would otherwise show up off centre and jump.
  const [width, setWidth] = useState(0)
  const [textWidth, setTextWidth] = useState(0)
  useEffect(() => {
    // When nothing is found any more, the radar is large again without a transition.
    if (!active) return zoom.setValue(1)
    const shrink = Animated.timing(zoom, {
      toValue: 0,
      duration: 750,
      easing: Easing.out(Easing.ease),
      useNativeDriver,
    })
    shrink.start()
    return () => shrink.stop()
  }, [active])

  // Scaling keeps the centre in place. Moved by -100, the radar of 240 has its centre at 20; at
  // 0.14 it is 33.6 wide and spans about 3 to 37, just left of the text at 50. Large, in a width
  // of 400, it begins at (400 - 240) / 2 = 80.
  const between = (small: number, large: number) =>
    zoom.interpolate({ inputRange: [0, 1], outputRange: [small, large] })
  return (
    <View onLayout={widthOf(setWidth)} style={plain.place}>
      {width > 0 && (
        <Animated.View
          style={[
            plain.radar,
            {
              transform: [
                { translateX: between(-100, (width - RADAR) / 2) },
                { translateY: between(-100, RADAR_TOP) },
                { scale: between(0.14, 1) },
              ],
            },
          ]}
        >
          <SpinningImage
            duration={1500}
            source={require('@/assets/images/discoverDevice/radar.png')}
            style={{ width: RADAR, height: RADAR }}
          />
        </Animated.View>
      )}
      <Animated.Text
        accessibilityLiveRegion="polite"
        numberOfLines={1}
        onLayout={widthOf(setTextWidth)}
        style={[
          styles.text,
          {
            opacity: width && textWidth ? 1 : 0,
            transform: [
              { translateX: between(50, (width - textWidth) / 2) },
              { translateY: between(11, TEXT_TOP) },
            ],
          },
        ]}
      >
        {text}
      </Animated.Text>
    </View>
  )
}

const plain = StyleSheet.create({
  place: { marginTop: 8 },
  radar: { position: 'absolute', width: RADAR, height: RADAR },
})

const sheet = QStyleSheet.create({
  text: {
    ...inputFont,
    position: 'absolute',
    fontSize: 17,
    lineHeight: 24,
    color: DynamicColors.subTitleTextColor,
  },
})
