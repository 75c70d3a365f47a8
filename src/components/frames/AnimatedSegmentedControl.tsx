/*
 * Draws tabs whose selected index belongs to the caller: a press only reports an index, and the
 * highlight and labels move once `value` has changed. The track measures its own width, and each
 * tab's share of it gives the highlight its size and place. A spring then moves the highlight
 * through a shared value, without rendering again. Each `Label` runs a spring of its own for its
 * colour and size, and `LOOKS` holds what differs between the variants.
 */
import { useEffect, useState } from 'react'
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated'
import { onCardColour } from '@/theme/colours'
import { brandStyle } from '@/theme/fonts'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { SEGMENT_FILLED_SPRING, SEGMENT_LABEL_SPRING, SEGMENT_PILL_SPRING } from './motion'

/**
 * Each pair in `colours` has the text colour of an unselected tab first and that of the selected
 * one second; `Label` maps 0 and 1 to them in this order. `grown` is the scale of the selected
 * label, so 1.02 makes it 2% larger.
 */
const LOOKS = {
  /** The tabs of a page. */
  filled: {
    inset: 3,
    corner: 22,
    spring: SEGMENT_FILLED_SPRING,
    ground: new QDynamicValue(TINT_COLOR, TINT_COLOR),
    indicator: {
      borderRadius: 20,
      boxShadow: '0px 2px 6px rgba(254,107,0,0.18)',
    },
    text: { fontSize: 13, lineHeight: 18 },
    selected: {},
    colours: new QDynamicValue(['#54565A', '#FFFFFF'], ['#CCCCCC', '#191919']),
    grown: 1.02,
  },
  /** A choice within a page. */
  pill: {
    inset: 2,
    corner: 20,
    spring: SEGMENT_PILL_SPRING,
    ground: new QDynamicValue('#FFFFFF', '#636366'),
    indicator: { borderRadius: 18, boxShadow: '0px 2px 4px rgba(0,0,0,0.06)' },
    text: { fontSize: 15, lineHeight: 24 },
    selected: { fontWeight: '600' },
    colours: new QDynamicValue(['#6B6D70', '#2C2C2C'], ['#CCCCCC', '#FFFFFF']),
    grown: 1.03,
  },
}

interface Props {
  /** The tabs' texts, all different. */
  options: string[]
  value: number
  /**
   * Isn't called for a press on the tab that is already selected.
   */
  onChange: (index: number) => void
  variant?: keyof typeof LOOKS
  /**
   * Height of the whole track; the highlight is lower by twice the `inset`.
   */
  itemHeight?: number
  wrapStyle?: StyleProp<ViewStyle>
  containerStyle?: StyleProp<ViewStyle>
}

/** Tabs of equal width, with a highlight that slides to the selected one. */
export function AnimatedSegmentedControl(props: Props) {
  const { options, value, onChange, variant = 'filled', itemHeight = 40 } = props
  const { inset, corner, spring, indicator, ground } = LOOKS[variant]
  const styles = sheet.useDynamicStyle()
  const backgroundColor = ground.useDynamicValue()
  const [width, setWidth] = useState(0)
  // A width of 300 gives three tabs 100 each. Before the first layout this is 0, and no highlight
  // is drawn.
  const segment = width / options.length
  // Extends low segments to a height of 44, so that fingers hit them.
  const touchMargin = Math.min(0, (itemHeight - 44) / 2)
  const indicatorX = useSharedValue(0)
  useEffect(() => {
    // Without a measured width the target would be 0 for each tab. The first spring starts at the
    // left edge: with tabs of 100, the highlight for index 2 slides from 0 to 200. A new width
    // moves it to its new place as well.
    if (segment) indicatorX.value = withSpring(value * segment, spring)
  }, [value, segment, spring])
  // The inset is added here and not to the shared value. With tabs of 100 and an inset of 3, the
  // second highlight starts at 103 and is 94 wide, so 3 stay free on both sides.
  const position = useAnimatedStyle(() => ({ transform: [{ translateX: indicatorX.value + inset }] }))
  return (
    <View style={[{ alignSelf: 'stretch' }, props.wrapStyle]}>
      <View
        accessibilityRole="tablist"
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        style={[styles.track, { height: itemHeight, borderRadius: corner }, props.containerStyle]}
      >
        {segment > 0 && (
          <View style={[StyleSheet.absoluteFill, { borderRadius: corner, overflow: 'hidden' }]}>
            <Animated.View
              style={[
                styles.indicator,
                indicator,
                {
                  top: inset,
                  width: Math.max(segment - 2 * inset, 0),
                  height: itemHeight - 2 * inset,
                  backgroundColor,
                },
                position,
              ]}
            />
          </View>
        )}
        {options.map((label, index) => (
          <Pressable
            key={label}
            accessibilityRole="tab"
            aria-selected={index === value}
            style={({ pressed }) => [
              styles.segment,
              { marginVertical: touchMargin },
              pressed && { opacity: 0.88 },
            ]}
            onPress={() => index !== value && onChange(index)}
          >
            <Label variant={variant} isSelected={index === value}>
              {label}
            </Label>
          </Pressable>
        ))}
      </View>
    </View>
  )
}

/**
 * The text of one tab. It is a component of its own because each tab needs its own shared value,
 * and hooks can't be called in the loop over the options.
 */
function Label(props: { variant: keyof typeof LOOKS; isSelected: boolean; children: string }) {
  const { isSelected, children } = props
  const { colours, grown, text, selected } = LOOKS[props.variant]
  const range = colours.useDynamicValue()
  // Starts in its final state, so the first render shows the selected tab without an animation.
  const progress = useSharedValue(Number(isSelected))
  useEffect(() => {
    progress.value = withSpring(Number(isSelected), SEGMENT_LABEL_SPRING)
  }, [isSelected])
  // With a `grown` of 1.03, a progress of 0.5 gives a scale of 1.015.
  const style = useAnimatedStyle(() => ({
    color: interpolateColor(progress.value, [0, 1], range),
    transform: [{ scale: 1 + (grown - 1) * progress.value }],
  }))
  // The styles in `selected` aren't animated: the bolder weight appears at once, while colour and
  // size follow the spring.
  return (
    <Animated.Text
      numberOfLines={1}
      style={[brandStyle([text, isSelected && selected]), sheet.style.label, style]}
    >
      {children}
    </Animated.Text>
  )
}

/**
 * `flex: 1` with `minWidth: 0` keeps the tabs equally wide whatever their texts, and the label may
 * shrink, so that a long text is cut to one line instead of widening its tab.
 */
const sheet = QStyleSheet.create({
  track: { flexDirection: 'row', backgroundColor: onCardColour },
  indicator: { position: 'absolute', left: 0 },
  segment: {
    flex: 1,
    minWidth: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
  },
  label: { flexShrink: 1, minWidth: 0 },
})
