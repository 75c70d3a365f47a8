/*
 * Builds a settings card with an icon, a title and note, and a control or word at the right. The
 * same content goes either into a button that fills the card or into a plain view, depending on
 * `onPress`. A pill can serve as the control, as a button of its own or as a mere label.
 */
import type { ReactNode } from 'react'
import { Pressable, View } from 'react-native'
import type { DrawingName } from '@/components/icons/drawings'
import { Drawing } from '@/components/pictures/SvgIcon'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { Card } from './Card'
import { RowArrow } from './RowArrow'
import { RowName } from './rowName'

interface Props {
  /** Heading above the card. */
  section?: string
  /** A drawing, or any small picture. */
  icon: DrawingName | Exclude<ReactNode, string>
  title: string
  /** The setting's present state, or what it is for. */
  note?: string
  /** The whole card is a button, with an arrow. */
  onPress?: () => void
  /**
   * Has an effect only together with `onPress`; the plain view gets no test ID.
   */
  testId?: string
  /** At the right: a switch, a pill, a word. */
  children?: ReactNode
}

/** One setting on a card of its own. */
export function SettingCard({ section, icon, title, note, onPress, testId, children }: Props) {
  const styles = sheet.useDynamicStyle()
  // Resolved to a plain colour here because it is passed as the drawing's `fill`, not through a
  // style sheet.
  const accent = DynamicColors.aboutNavAccentColor.useDynamicValue()
  // A string is taken as the name of a drawing; other icons are shown as they are. `RowName`
  // passes the title down, so that a control such as `CircleCheckBox` can use it as its label.
  const content = (
    <>
      <View style={styles.icon}>
        {typeof icon === 'string' ? (
          <Drawing name={icon as DrawingName} width={26} height={26} fill={accent} />
        ) : (
          icon
        )}
      </View>
      <View style={styles.texts}>
        <FontText style={styles.title}>{title}</FontText>
        {!!note && <FontText style={styles.note}>{note}</FontText>}
      </View>
      <RowName value={title}>{children}</RowName>
      {onPress && <RowArrow style={styles.arrow} />}
    </>
  )
  return (
    <Card title={section} style={styles.card}>
      {onPress ? (
        <Pressable
          accessibilityRole="button"
          {...(testId ? testID(testId) : undefined)}
          onPress={onPress}
          style={({ pressed }) => [styles.row, { opacity: pressed ? 0.7 : 1 }]}
        >
          {content}
        </Pressable>
      ) : (
        <View style={styles.row}>{content}</View>
      )}
    </Card>
  )
}

/** A small coloured label that says what a tap does; without `onPress` the card around it takes the tap. */
export function SettingPill({
  text,
  onPress,
  testId,
}: {
  text: string
  onPress?: () => void
  testId?: string
}) {
  const styles = sheet.useDynamicStyle()
  const pill = (
    <View style={styles.pill}>
      <FontText numberOfLines={1} style={styles.pillText}>
        {text}
      </FontText>
    </View>
  )
  // `testId` is dropped here too: a pill that can't be tapped is just the label.
  if (!onPress) return pill
  // One line of text makes the pill 18 + 2 × 7 = 32 high; the extra 8 on each side brings the
  // touch area to 48.
  return (
    <Pressable
      accessibilityRole="button"
      {...(testId ? testID(testId) : undefined)}
      hitSlop={8}
      onPress={onPress}
      style={({ pressed }) => ({ opacity: pressed ? 0.7 : 1 })}
    >
      {pill}
    </Pressable>
  )
}

/**
 * The row's minimum height is the icon's 48 plus the padding of 16 above and below. A title and a
 * note of one line each need 24 + 2 + 18 = 44, so the row grows only when the text wraps or a
 * taller control is put in.
 */
const sheet = QStyleSheet.create({
  card: { backgroundColor: DynamicColors.aboutListMenuCardBackground },
  row: { minHeight: 80, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  icon: {
    width: 48,
    height: 48,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DynamicColors.moreSettingsLangIconBg,
  },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  title: { fontSize: 16, lineHeight: 24, fontWeight: '600', color: DynamicColors.titleTextColor },
  note: { fontSize: 13, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  arrow: { tintColor: DynamicColors.aboutListChevronColor },
  pill: {
    maxWidth: 120,
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: 16,
    backgroundColor: TINT_COLOR,
  },
  pillText: { fontSize: 13, lineHeight: 18, fontWeight: 'bold', color: '#fff' },
})
