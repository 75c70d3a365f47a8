/*
 * Draws a dialog card over a masked screen, together with two pieces for filling it: a picture
 * that cycles through frames and a line of text with a bullet. The dialog keeps no state, so its
 * caller decides by `visible` and the other properties what appears. The card and the bullet lines
 * take their styles from one sheet with theme colours.
 */
import { Fragment, type ReactNode, useEffect, useState } from 'react'
import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  Text,
  TouchableOpacity,
  View,
} from 'react-native'
import { ScreenOverlay } from '@/components/layers/ScreenOverlay'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface Props {
  title?: string
  visible?: boolean
  image?: ReactNode
  /** A text, or an element that is drawn as it is. */
  content?: ReactNode
  /**
   * Texts must differ within one dialog, as they serve as React keys. `color` replaces the label's
   * theme colour, and `onClick` gets the button's position, counted from 0.
   */
  buttons?: { text: string; color?: string; onClick?: (index: number) => void }[]
}

/**
 * A dialog over a panel, about the connection of its device.
 * Downloaded panels rely on the names and meanings of its properties.
 */
export function DeviceStatusModal({ title, visible = true, image, content, buttons = [] }: Props) {
  // A string has to be wrapped in `Text`, because React Native can't draw bare text inside a
  // `View`; an element goes in unchanged. With no buttons the whole row is left out, including its
  // top border.
  const styles = sheet.useDynamicStyle()
  return (
    <ScreenOverlay visible={visible} mask>
      <View style={styles.card}>
        <View style={styles.body}>
          {image}
          <Text style={styles.title}>{title}</Text>
          {typeof content === 'string' ? <Text style={styles.content}>{content}</Text> : content}
        </View>
        {buttons.length > 0 && (
          <View style={styles.buttons}>
            {buttons.map(({ text, color, onClick }, index) => (
              <Fragment key={text}>
                {index > 0 && <View style={styles.divider} />}
                <TouchableOpacity
                  accessibilityRole="button"
                  style={styles.button}
                  onPress={() => onClick?.(index)}
                >
                  <Text style={[styles.label, color ? { color } : undefined]}>{text}</Text>
                </TouchableOpacity>
              </Fragment>
            ))}
          </View>
        )}
      </View>
    </ScreenOverlay>
  )
}

/** Shows pictures one after another, as an animation. */
export function FrameAnimationImage({
  images,
  animationTim = 700,
  style,
}: {
  images: ImageSourcePropType[]
  /** Milliseconds per picture. */
  animationTim?: number
  style?: StyleProp<ImageStyle>
}) {
  const [index, setIndex] = useState(0)
  // The updater form is needed because the interval outlives the render that created it and would
  // otherwise keep an old index. Three images run 0, 1, 2, 0, one round taking 2100 ms at the
  // default pace. Depending on the length instead of the array lets a caller pass a new array of
  // equal length without restarting the timer.
  useEffect(() => {
    const timer = setInterval(() => setIndex((at) => (at + 1) % images.length), animationTim)
    return () => clearInterval(timer)
  }, [images.length, animationTim])
  // The caller's style comes last, so its size replaces the default of 50 by 50.
  return <Image source={images[index]} style={[{ width: 50, height: 50 }, style]} />
}

/** A line of an explanation, with a bullet before it unless `ponit` is false. */
export function BulletText({ text, ponit = true }: { text: string; ponit?: boolean }) {
  // The bullet is nested in the same `Text`, so both flow as one paragraph and wrapped lines begin
  // below the bullet.
  const styles = sheet.useDynamicStyle()
  return (
    <Text style={styles.line}>
      {ponit && <Text style={{ color: DynamicColors.alertColor.value }}>{'•  '}</Text>}
      {text}
    </Text>
  )
}

/**
 * `overflow: 'hidden'` clips the button row to the card's round corners. Each button has `flex:
 * 1`, so two share the width equally and a single one fills it.
 */
const sheet = QStyleSheet.create({
  card: {
    width: 280,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  body: { padding: 20, paddingTop: 24, alignItems: 'center' },
  title: {
    marginTop: 14,
    fontSize: 18,
    lineHeight: 26,
    fontWeight: '600',
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
  content: {
    marginTop: 8,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
  line: { marginTop: 6, fontSize: 15, lineHeight: 22, color: DynamicColors.subTitleTextColor },
  buttons: {
    flexDirection: 'row',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: DynamicColors.borderBottomColor,
  },
  divider: { width: StyleSheet.hairlineWidth, backgroundColor: DynamicColors.borderBottomColor },
  button: { flex: 1, minHeight: 50, padding: 6, alignItems: 'center', justifyContent: 'center' },
  label: { fontSize: 16, lineHeight: 22, textAlign: 'center', color: DynamicColors.titleTextColor },
})
