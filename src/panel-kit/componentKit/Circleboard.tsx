/*
 * Draws a round dial with a value, a unit and optional lines above and below. `TextDisc` lays out
 * the texts, and `Circleboard` puts that disc either on a soft shadow or on a stack of outer ring,
 * rotating picture and inner picture. `isBoxShadow`, which is on by default, chooses between the
 * two, so pictures show only when it is switched off.
 */
import { memo, type ReactNode } from 'react'
import {
  Animated,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native'
import { ShadowBox, type ShadowSetting } from '@/components/pictures/ShadowBox'
import { TemplateImage, TemplateImageBackground } from '@/components/pictures/TemplateImage'
import { QStyleSheet } from '@/theme/kit'
import { kitColours } from './look'
import { useRotation } from './useRotation'

interface RoundText {
  /**
   * Without a text the whole line is left out, including its icons. The same holds for the footer.
   */
  headerText?: ReactNode
  leftHeaderIcon?: ReactNode
  rightHeaderIcon?: ReactNode
  /** Also the style of the footer's text. */
  headerTextStyle?: StyleProp<TextStyle>
  /**
   * Drawn without a test for emptiness, so a value of 0 is shown, whereas a header, footer or unit
   * of 0 is left out.
   */
  data?: ReactNode
  dataStyle?: StyleProp<TextStyle>
  unit?: ReactNode
  unitStyle?: StyleProp<TextStyle>
  /**
   * Applied last to the disc, so a background given here also replaces the transparent one used
   * over a picture.
   */
  roundStyle?: StyleProp<ViewStyle>
  footerText?: ReactNode
  leftFooterIcon?: ReactNode
  rightFooterIcon?: ReactNode
  /**
   * Placed inside the disc, below the footer.
   */
  children?: ReactNode
}

interface CircleboardProps {
  /** Shows only the disc with the texts, on a soft shadow; the pictures below are ignored. */
  isBoxShadow?: boolean
  /**
   * Merged over the defaults key by key. A `style` given here replaces the default one as a whole,
   * including its vertical margin of 5.
   */
  shadowOpt?: ShadowSetting
  roundText?: RoundText
  inRoundbg?: ImageSourcePropType
  /**
   * Styles the plain inner disc instead if there is no `inRoundbg`; `outRoundbgStyle` does the
   * same for the outer ring.
   */
  inRoundbgStyle?: StyleProp<ImageStyle>
  /**
   * Without it a plain grey disc forms the outer ring.
   */
  outRoundbg?: ImageSourcePropType
  outRoundbgStyle?: StyleProp<ImageStyle>
  /** Rotates on top of the outer ring if `isAnimate` is set. */
  animateImage?: ImageSourcePropType
  /**
   * Has no effect without `animateImage`.
   */
  isAnimate?: boolean
  /** Milliseconds of one full rotation. */
  duration?: number
}

/**
 * Diameters of the disc and of the outer ring. The ring shows (300 - 220) / 2 = 40 around the
 * disc.
 */
const INNER = 220
const OUTER = 300

/**
 * Width, height and radius follow the disc, so that the shadow is a circle of the same size.
 */
const SHADOW: ShadowSetting = {
  width: INNER,
  height: INNER,
  color: '#000',
  border: 40,
  radius: INNER / 2,
  opacity: 0.1,
  x: 0,
  y: 0,
  style: { marginVertical: 5 },
}

/** A dial with one large value. */
export const Circleboard = memo(function Circleboard({
  isBoxShadow = true,
  shadowOpt,
  roundText,
  inRoundbg,
  inRoundbgStyle,
  outRoundbg,
  outRoundbgStyle,
  animateImage,
  isAnimate = false,
  duration = 1500,
}: CircleboardProps) {
  const styles = sheet.useDynamicStyle()
  // Called before the early return below, and also when nothing rotates, because hooks must run in
  // the same order on every render.
  const rotate = useRotation(duration)
  // The disc would cover the picture behind the texts.
  const seeThrough = !isBoxShadow && !!inRoundbg
  // Without `roundText` the spread adds nothing, and an empty disc is drawn.
  const disc = <TextDisc {...roundText} seeThrough={seeThrough} />
  if (isBoxShadow) {
    return (
      <View style={styles.box}>
        <ShadowBox setting={{ ...SHADOW, ...shadowOpt }}>{disc}</ShadowBox>
      </View>
    )
  }
  // Later children lie on top: ring, rotating picture, then the disc. The first two are positioned
  // absolutely and take no space, so the box centres the disc over them.
  return (
    <View style={styles.box}>
      {outRoundbg ? (
        <TemplateImage source={outRoundbg} style={[styles.outer, outRoundbgStyle]} />
      ) : (
        <View style={[styles.outer, styles.plainOuter, outRoundbgStyle as StyleProp<ViewStyle>]} />
      )}
      {isAnimate && animateImage && (
        <Animated.View style={[styles.outer, { transform: [{ rotate }] }]}>
          <TemplateImage source={animateImage} style={styles.outer} />
        </Animated.View>
      )}
      {inRoundbg ? (
        <TemplateImageBackground
          source={inRoundbg}
          style={styles.inner}
          imageStyle={[styles.innerPicture, inRoundbgStyle]}
        >
          {disc}
        </TemplateImageBackground>
      ) : (
        <View style={[styles.inner, styles.disc, inRoundbgStyle as StyleProp<ViewStyle>]}>{disc}</View>
      )}
    </View>
  )
})

function TextDisc(props: RoundText & { seeThrough: boolean }) {
  const styles = sheet.useDynamicStyle()
  // Header and footer share this layout, and the double negation keeps an empty string or 0 from
  // being rendered directly in a view.
  const line = (text: ReactNode, left: ReactNode, right: ReactNode, style?: ViewStyle) =>
    !!text && (
      <View style={[styles.line, style]}>
        {left}
        <Text style={[styles.lineText, props.headerTextStyle]}>{text}</Text>
        {right}
      </View>
    )
  return (
    <View style={[styles.inner, styles.disc, props.seeThrough && styles.seeThrough, props.roundStyle]}>
      {line(props.headerText, props.leftHeaderIcon, props.rightHeaderIcon, { marginBottom: 10 })}
      <View style={styles.value}>
        <Text style={[styles.data, props.dataStyle]}>{props.data}</Text>
        {!!props.unit && <Text style={[styles.unit, props.unitStyle]}>{props.unit}</Text>}
      </View>
      {line(props.footerText, props.leftFooterIcon, props.rightFooterIcon)}
      {props.children}
    </View>
  )
}

/**
 * Both components use this sheet. Each radius is half the diameter, which makes the shapes round,
 * and the baseline alignment sets the small unit level with the foot of the large number.
 */
const sheet = QStyleSheet.create({
  box: { height: OUTER, marginTop: 30, alignItems: 'center', justifyContent: 'center' },
  outer: {
    position: 'absolute',
    alignSelf: 'center',
    width: OUTER,
    height: OUTER,
    borderRadius: OUTER / 2,
  },
  plainOuter: { backgroundColor: '#999' },
  inner: { width: INNER, height: INNER, borderRadius: INNER / 2 },
  innerPicture: { borderRadius: INNER / 2 },
  disc: { backgroundColor: kitColours.surface, alignItems: 'center', justifyContent: 'center' },
  seeThrough: { backgroundColor: 'transparent' },
  line: { flexDirection: 'row', alignItems: 'center' },
  lineText: { fontSize: 15, color: kitColours.subTitle },
  value: { flexDirection: 'row', alignItems: 'baseline' },
  data: { fontSize: 80, lineHeight: 80, color: kitColours.text },
  unit: { fontSize: 20, color: kitColours.text },
})
