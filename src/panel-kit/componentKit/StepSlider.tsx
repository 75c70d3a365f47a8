/*
 * Joins a heading, a Slider and two optional buttons, which all report through `onChange`. No
 * value is stored here: the heading and the buttons use the `value` property, so they change only
 * once the panel passes the new one. The buttons calculate with the outer `min`, `max` and `step`;
 * the same options inside `slider` reach the Slider alone and don't limit the buttons.
 */
import type { ReactNode } from 'react'
import {
  type ColorValue,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  Text,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native'
import { TemplateImage } from '@/components/pictures/TemplateImage'
import { QStyleSheet } from '@/theme/kit'
import { kitColours } from './look'
import { NumberUtils } from './NumberUtils'
import { Slider, type SliderProps } from './Slider'

/**
 * `min` and `max` are handed on as `minimumValue` and `maximumValue`. `disabled` and the callbacks
 * aren't included, so the slider can still be moved while the buttons are disabled.
 */
type SliderOptions = Pick<
  SliderProps,
  | 'thumbTintColor'
  | 'trackStyle'
  | 'valueTextStyle'
  | 'minMaxTextStyle'
  | 'displayMinMax'
  | 'valueTextBefore'
  | 'isTouch'
  | 'until'
  | 'minMaxTop'
  | 'isCurrValue'
  | 'step'
  | 'value'
> & { minimumTrackTintColor?: ColorValue; maximumTrackTintColor?: ColorValue; min?: number; max?: number }

interface StepSliderProps {
  /**
   * Without a title the whole heading is left out, including the picture, the icon and the value.
   */
  title?: ReactNode
  titleImg?: ImageSourcePropType
  titleIcon?: ReactNode
  titleStyle?: StyleProp<TextStyle>
  IconStyle?: StyleProp<ImageStyle>
  dataStyle?: StyleProp<TextStyle>
  /**
   * If it is missing, the buttons count from `min` and the Slider keeps its own value.
   */
  value?: number
  /** The unit behind the value. */
  until?: ReactNode
  min?: number
  max?: number
  step?: number
  /**
   * Called at the end of a slide, not during it, and at each press of a button. At a limit a press
   * reports the same value again: plus at 100 of 100 gives 100.
   */
  onChange?: (value: number) => void
  /** Content of the minus and the plus button; a button without content isn't shown. */
  renderLeft?: ReactNode
  /**
   * A string is drawn as a large sign; other content is rendered as it is.
   */
  renderRight?: ReactNode
  /** Applies to these two buttons, which are disabled unless it is false. */
  disabled?: boolean
  shadow?: boolean
  containStyle?: StyleProp<ViewStyle>
  /** Properties of the slider itself, which override those above. */
  slider?: SliderOptions
}

/** A slider with a title, its value and a button at each side. The panel keeps the value. */
export function StepSlider(props: StepSliderProps) {
  // The step of 1 also goes to the Slider, whose own default would allow any value. The empty
  // `slider` object lets its options be read without a check.
  const { value, until, step = 1, onChange, disabled = true, slider = {} } = props
  // The buttons stop at these limits: 99.5 plus a step of 1 is cut to 100. They use NumberUtils so
  // that 0.3 minus 0.1 gives 0.2 and not 0.19999999999999998.
  const { min = 0, max = 100 } = props
  const styles = sheet.useDynamicStyle()
  // Shared by the filled track and the thumb's border, so that the two match when the caller
  // changes the colour.
  const filled = slider.minimumTrackTintColor ?? kitColours.accent

  // `next` is a function, so the new value is calculated only when the button is pressed. `!!`
  // turns empty content such as 0 or '' into false, because React Native can't render a number or
  // text directly in a View.
  const control = (name: string, content: ReactNode, next: () => number) =>
    !!content && (
      <TouchableOpacity
        accessibilityRole="button"
        accessibilityLabel={name}
        disabled={disabled}
        style={[styles.control, disabled && styles.disabled]}
        onPress={() => onChange?.(next())}
      >
        {typeof content === 'string' ? <Text style={styles.sign}>{content}</Text> : content}
      </TouchableOpacity>
    )
  return (
    <View style={[styles.box, props.shadow && styles.shadow, props.containStyle]}>
      {!!props.title && (
        <View style={styles.head}>
          <View style={styles.title}>
            {!!props.titleImg && (
              <TemplateImage source={props.titleImg} style={[styles.picture, props.IconStyle]} />
            )}
            {props.titleIcon}
            <Text style={[styles.titleText, props.titleStyle]}>{props.title}</Text>
          </View>
          <Text style={[styles.data, props.dataStyle]}>
            {value}
            {until}
          </Text>
        </View>
      )}
      <View style={styles.row}>
        {control('-', props.renderLeft, () => Math.max(NumberUtils.subtract(value ?? min, step), min))}
        <Slider
          minimumValue={slider.min ?? min}
          maximumValue={slider.max ?? max}
          step={slider.step ?? step}
          value={slider.value ?? value}
          minimumTrackTintColor={filled}
          maximumTrackTintColor={slider.maximumTrackTintColor}
          thumbTintColor={slider.thumbTintColor ?? '#fff'}
          thumbStyle={[styles.thumb, { borderColor: filled }]}
          trackStyle={[styles.track, slider.trackStyle]}
          style={styles.slider}
          valueTextStyle={slider.valueTextStyle}
          minMaxTextStyle={slider.minMaxTextStyle}
          displayMinMax={slider.displayMinMax}
          valueTextBefore={slider.valueTextBefore}
          isTouch={slider.isTouch}
          until={slider.until ?? until}
          minMaxTop={slider.minMaxTop ?? true}
          isCurrValue={slider.isCurrValue ?? false}
          onSlidingComplete={onChange}
        />
        {control('+', props.renderRight, () => Math.min(NumberUtils.add(value ?? min, step), max))}
      </View>
    </View>
  )
}

/**
 * The slider takes 65% of the row and the buttons at least 44 each, so both fit from a row width
 * of about 252. `thumb` and `track` need numeric sizes, since the Slider reads them for its
 * geometry; at an equal height of 22 the thumb fills the track.
 */
const sheet = QStyleSheet.create({
  box: { paddingVertical: 15, paddingHorizontal: 10 },
  shadow: {
    backgroundColor: kitColours.surface,
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.1,
    shadowRadius: 4,
    elevation: 2,
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginBottom: 15 },
  title: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  picture: { width: 22, height: 22, marginRight: 6 },
  titleText: { fontSize: 16, fontWeight: 'bold', flexShrink: 1, color: kitColours.text },
  data: { fontSize: 16, marginLeft: 12, color: kitColours.text },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  control: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.4 },
  sign: { fontSize: 26, lineHeight: 30, color: kitColours.text },
  slider: { width: '65%' },
  thumb: { width: 22, height: 22, borderRadius: 11, borderWidth: 2 },
  track: { height: 22, borderRadius: 11 },
})
