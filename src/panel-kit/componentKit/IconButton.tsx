/*
 * Draws a round gradient area with an optional icon in its middle and an optional caption below.
 * The icon can be given as a ready element, as an image source or as both, in which case the
 * element stands before the image within one touch area. If neither is given, no touch area is
 * rendered, so `onPress` can't be called.
 */
import { LinearGradient } from 'expo-linear-gradient'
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
import type { Point } from './circle'
import { kitColours } from './look'

interface IconButtonProps {
  icon?: ReactNode
  ImgSourcce?: ImageSourcePropType
  imageStyle?: StyleProp<ImageStyle>
  /**
   * A plain string is also read out as the label of the touch area. With other content the label
   * stays undefined.
   */
  text?: ReactNode
  textStyle?: StyleProp<TextStyle>
  /** The circle's gradient, from `start` to `end`: fractions of its width and height. */
  colors?: readonly [ColorValue, ColorValue, ...ColorValue[]]
  /**
   * By default the gradient runs from (0.25, 0.25) to (0.75, 0.75), which in the circle of 60 is
   * from (15, 15) to (45, 45).
   */
  start?: Point
  end?: Point
  boxStyle?: StyleProp<ViewStyle>
  itemStyle?: StyleProp<ViewStyle>
  onPress?: () => void
}

/** A round button with a caption. Only the icon in it can be pressed. */
export function IconButton(props: IconButtonProps) {
  const {
    colors = ['#64BAA2', '#6AC19D', '#64CA9B'],
    start = { x: 0.25, y: 0.25 },
    end = { x: 0.75, y: 0.75 },
  } = props
  const styles = sheet.useDynamicStyle()
  return (
    <View style={[styles.item, props.itemStyle]}>
      <LinearGradient colors={colors} start={start} end={end} style={[styles.circle, props.boxStyle]}>
        {(!!props.icon || !!props.ImgSourcce) && (
          <TouchableOpacity
            accessibilityRole="button"
            accessibilityLabel={typeof props.text === 'string' ? props.text : undefined}
            hitSlop={15}
            onPress={props.onPress}
          >
            {props.icon}
            {!!props.ImgSourcce && (
              <TemplateImage
                source={props.ImgSourcce}
                resizeMode="contain"
                style={[styles.picture, props.imageStyle]}
              />
            )}
          </TouchableOpacity>
        )}
      </LinearGradient>
      {!!props.text && <Text style={[styles.text, props.textStyle]}>{props.text}</Text>}
    </View>
  )
}

/**
 * The radius of 30 is half the width, so a `boxStyle` with another size must also set
 * `borderRadius` to keep the shape round.
 */
const sheet = QStyleSheet.create({
  item: { alignItems: 'center' },
  circle: { width: 60, height: 60, borderRadius: 30, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 29, height: 29 },
  text: { marginTop: 8, fontSize: 14, color: kitColours.text },
})
