import { Children, type ReactNode } from 'react'
import {
  Pressable,
  type PressableProps,
  ScrollView,
  type StyleProp,
  View,
  type ViewStyle,
} from 'react-native'
import { KeyboardScrollView } from '@/components/forms/KeyboardScrollView'
import { PlainTextInput, type PlainTextInputProps } from '@/components/forms/PlainTextInput'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { placeholderColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { RowArrow } from './RowArrow'
import { RowName } from './rowName'

interface PageProps {
  /** Below the scrolling content, such as the save button. */
  footer?: ReactNode
  /** Keeps the focused field above the keyboard. */
  isForm?: boolean
  /** Takes no touches, such as while it is saved. */
  isResting?: boolean
  children: ReactNode
}

export function CardPage({ footer, isForm, isResting, children }: PageProps) {
  const styles = sheet.useDynamicStyle()
  const Scroll = isForm ? KeyboardScrollView : ScrollView
  return (
    <View style={styles.page}>
      <PageBackgroundLayer />
      <Scroll contentContainerStyle={[styles.content, isResting && styles.resting]}>{children}</Scroll>
      {footer && <View style={styles.footer}>{footer}</View>}
    </View>
  )
}

interface CardProps {
  title?: string
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** Rows with lines between them. Leave out a row that has nothing to show: it would still get a line. */
export function Card({ title, style, children }: CardProps) {
  const styles = sheet.useDynamicStyle()
  const rows = Children.toArray(children)
  return (
    <View>
      {!!title && (
        <FontText accessibilityRole="header" style={styles.title}>
          {title}
        </FontText>
      )}
      <View style={[styles.card, style]}>
        {rows.flatMap((row, index) => (index ? [<View key={index} style={styles.line} />, row] : [row]))}
      </View>
    </View>
  )
}

interface PartProps {
  isFirst: boolean
  isLast: boolean
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** One row of a card that is too long to be drawn at once: a FlatList draws it row by row. */
export function CardPart({ isFirst, isLast, style, children }: PartProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={[styles.part, isFirst && styles.firstPart, isLast && styles.lastPart, style]}>
      {children}
      {!isLast && <View style={styles.line} />}
    </View>
  )
}

export interface RowProps extends Omit<PressableProps, 'children' | 'style' | 'onPress'> {
  label: string
  value?: string
  /** Shown, paler, while there is no value. */
  placeholder?: string
  icon?: ReactNode
  /** The label is a name that people have typed: it stays on one line, and is cut off before the value is. */
  isName?: boolean
  /** Greyed out: can't be used now. */
  isPale?: boolean
  /** Small text under the label. */
  note?: string
  /** Accent colour, for a row that adds something. */
  isAction?: boolean
  /** Below the label, over the whole width. */
  below?: ReactNode
  /** Makes the whole row a button, by default with an arrow. */
  onPress?: () => void
  hasArrow?: boolean
  /** Shown at the end of the row in place of its arrow. */
  mark?: ReactNode
  /** In place of the value: a switch, a picture, a button. */
  children?: ReactNode
  /** The children fill the width beside the label; otherwise they keep their own. */
  isWide?: boolean
}

/** A row of a card, with its label at the left and its value at the right. */
export function Row(props: RowProps) {
  const {
    label,
    value,
    placeholder,
    icon,
    isName,
    isPale,
    note,
    isAction,
    below,
    onPress,
    mark,
    children,
    isWide,
    ...rest
  } = props
  const { hasArrow = !!onPress && !isAction, ...others } = rest
  const styles = sheet.useDynamicStyle()
  const text = value || placeholder
  const answer =
    (children && <RowName value={label}>{children}</RowName>) ??
    (!!text && (
      <FontText numberOfLines={value ? 1 : 2} style={[styles.value, !value && styles.placeholder]}>
        {text}
      </FontText>
    ))
  const content = (
    <>
      <View style={styles.row}>
        {!!icon && <View>{icon}</View>}
        <View style={styles.texts}>
          <FontText
            numberOfLines={isName ? 1 : undefined}
            style={[styles.label, isAction && styles.action, isPale && styles.pale]}
          >
            {label}
          </FontText>
          {!!note && (
            <FontText numberOfLines={2} style={styles.note}>
              {note}
            </FontText>
          )}
        </View>
        {!!answer && (
          <View style={isName || (children && !isWide) ? styles.kept : styles.answer}>{answer}</View>
        )}
        {hasArrow && (mark ?? <RowArrow style={styles.arrow} />)}
      </View>
      {!!below && <View style={styles.below}>{below}</View>}
    </>
  )
  if (!onPress) return <View {...(others as object)}>{content}</View>
  return (
    <Pressable
      accessibilityRole="button"
      {...others}
      onPress={onPress}
      style={({ pressed }) => ({ opacity: others.disabled ? 0.6 : pressed ? 0.7 : 1 })}
    >
      {content}
    </Pressable>
  )
}

interface FieldProps extends Omit<PlainTextInputProps, 'theme' | 'style'>, Pick<RowProps, 'label' | 'below'> {
  /** At the end of the line, such as a button that helps to fill it. */
  after?: ReactNode
}

/** A row of a card with a text input. */
export function Field({ label, below, after, ...input }: FieldProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <Row label={label} below={below} isWide>
      <View style={styles.field}>
        <PlainTextInput accessibilityLabel={label} returnKeyType="done" {...input} style={styles.input} />
        {after}
      </View>
    </Row>
  )
}

const sheet = QStyleSheet.create({
  page: { flex: 1 },
  content: { padding: spacing.side, paddingBottom: 40, gap: spacing.gap },
  resting: { pointerEvents: 'none' },
  footer: { paddingHorizontal: spacing.side, paddingVertical: 12 },
  title: {
    marginTop: spacing.aboveHeading - spacing.gap,
    marginBottom: spacing.belowHeading,
    marginLeft: spacing.headingInset,
    fontSize: 13,
    lineHeight: 20,
    color: DynamicColors.subTitleTextColor,
  },
  card: {
    borderRadius: spacing.corner,
    overflow: 'hidden',
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  line: { height: 1, backgroundColor: DynamicColors.borderBottomColor },
  part: { backgroundColor: DynamicColors.cardBackgroundColor },
  firstPart: { borderTopLeftRadius: spacing.corner, borderTopRightRadius: spacing.corner },
  lastPart: { borderBottomLeftRadius: spacing.corner, borderBottomRightRadius: spacing.corner },
  row: { minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 18 },
  // The label gets the width it needs, up to two thirds; a long value is cut off.
  texts: { flexShrink: 1, paddingVertical: 12 },
  label: { fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  action: { color: DynamicColors.tintColor },
  pale: { color: DynamicColors.subTitleTextColor },
  note: { fontSize: 12, lineHeight: 16, color: DynamicColors.subTitleTextColor },
  answer: { flex: 1, minWidth: '33%', alignItems: 'flex-end' },
  kept: { flexGrow: 1, alignItems: 'flex-end' },
  value: { fontSize: 15, lineHeight: 22, color: DynamicColors.subTitleTextColor },
  placeholder: { textAlign: 'right', color: placeholderColour },
  arrow: { marginLeft: 'auto' },
  below: { paddingHorizontal: 18, paddingBottom: 14 },
  field: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 10 },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 50,
    fontSize: 16,
    lineHeight: 22,
    // Android's text inputs have some padding by default.
    paddingHorizontal: 0,
    textAlign: 'right',
    color: DynamicColors.titleTextColor,
  },
})
