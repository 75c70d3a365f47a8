/*
 * Draws buttons for panels: one hands its work to the app's form button, the others draw their own
 * touchable surface and can sit in a ShadowBox. A plain string chooses the colours of ground and
 * text together, so that the text stands out. Where there is a shadow, the margins belong to the
 * box around the button, since a margin inside would push the button away from its shadow.
 */
import type { ReactNode } from 'react'
import {
  ActivityIndicator,
  Image,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  TouchableOpacity,
  type TouchableOpacityProps,
  type ViewStyle,
} from 'react-native'
import { FormSubmitButton, type FormSubmitButtonProps } from '@/components/forms/FormSubmitButton'
import { ShadowBox } from '@/components/pictures/ShadowBox'
import { splitStyle } from '@/panel-kit/splitStyle'
import { FontText } from '@/theme/FontText'
import { window } from '@/theme/windowSize'
import { fixedColours } from './colours'

interface SubmitProps extends Omit<FormSubmitButtonProps, 'theme'> {
  type?: 'delete'
}

/** A wide button, for forms or to delete something. Panels rely on the properties of all buttons in this file. */
export function SubmitButton({ type, style, textStyle, ...props }: SubmitProps) {
  const deletes = type === 'delete'
  // The order decides who wins: a panel's `style` can't change the height, the corners or the
  // white ground of a delete button, but its `textStyle` can replace the danger colour.
  return (
    <FormSubmitButton
      {...props}
      style={[style, deletes && { backgroundColor: '#fff' }, { height: 50, borderRadius: 10 }]}
      textStyle={[deletes && { color: fixedColours.danger }, textStyle]}
    />
  )
}

interface AddProps extends Omit<TouchableOpacityProps, 'style'> {
  title?: string
  width?: number
  /** "default" is white; any other has the brand's colour. */
  theme?: string
  isLoading?: boolean
  isDisabled?: boolean
  style?: StyleProp<ViewStyle>
}

/** A rounded button with a plus sign, in the middle of the window. */
export function AddButton({
  title = '',
  width = 160,
  theme,
  isLoading,
  isDisabled,
  style,
  ...props
}: AddProps) {
  // `colour` also paints the plus sign and the spinner, which would vanish on a white ground if
  // they were white.
  const [ground, colour] = theme === 'default' ? ['#fff', '#000'] : [fixedColours.tint, '#fff']
  // In a window 360 wide, the default width gives `left` = (360 - 160) / 2 = 100. This is the
  // middle only if the parent begins at the window's left edge.
  const frame = [{ marginVertical: 10, left: (window.width - width) / 2 }, style]
  // Loading also blocks presses, so the work can't be started twice. `disabled` is set after
  // `{...props}`, or a panel's `disabled={false}` would undo this.
  const idle = isDisabled || isLoading || props.disabled
  return (
    <ShadowBox
      setting={{ width, height: 44, color: '#000', border: 6, radius: 22, opacity: 0.06, y: 2, style: frame }}
    >
      <TouchableOpacity
        accessibilityRole="button"
        accessibilityLabel={title || undefined}
        {...props}
        disabled={idle}
        style={[styles.pill, { width, backgroundColor: ground, opacity: idle ? 0.5 : 1 }]}
      >
        {isLoading ? (
          <ActivityIndicator color={colour} />
        ) : (
          <>
            <Image source={require('@/assets/images/add.png')} style={[styles.plus, { tintColor: colour }]} />
            <FontText numberOfLines={1} style={[styles.text, { color: colour }]}>
              {title}
            </FontText>
          </>
        )}
      </TouchableOpacity>
    </ShadowBox>
  )
}

interface ProcessProps {
  children?: ReactNode
  width?: number
  height?: number
  /** "tint" has the brand's colour; any other is white. */
  theme?: string
  shadow?: boolean
  onPress?: () => void
  style?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
}

/** A short button with round corners. */
export function ProcessButton({ width = 160, height = 50, theme, shadow, style, ...props }: ProcessProps) {
  const [colour, ground] = theme === 'tint' ? ['#fff', fixedColours.tint] : [fixedColours.tint, '#fff']
  // With a shadow, `place` goes to the box and `look` to the button. Without one, the button takes
  // the whole style.
  const [place, look] = splitStyle(style)
  // `width` and `height` come last, so that the button keeps the size for which the shadow is
  // drawn.
  const button = (
    <TouchableOpacity
      accessibilityRole="button"
      onPress={props.onPress}
      style={[styles.process, { backgroundColor: ground }, shadow ? look : style, { width, height }]}
    >
      <FontText style={[styles.text, { color: colour }, props.textStyle]}>{props.children}</FontText>
    </TouchableOpacity>
  )
  if (!shadow) return button
  // The radius repeats that of `process`. Change both together, or the corners of button and
  // shadow differ.
  return (
    <ShadowBox
      setting={{ width, height, color: ground, border: 5, radius: 16, opacity: 0.12, y: 2, style: place }}
    >
      {button}
    </ShadowBox>
  )
}

const styles = StyleSheet.create({
  pill: {
    height: 44,
    borderRadius: 45,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
  },
  plus: { width: 16, height: 16, marginRight: 8 },
  text: { fontSize: 16, lineHeight: 22, flexShrink: 1, textAlign: 'center' },
  process: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', borderRadius: 16 },
})
