/*
 * Provides the common card for doses, used for records of a plan and for paid options alike. The
 * texts are stacked at the left, and the caller passes the state at the right as `children`, for
 * instance a `CardTick`. Other props go to the `Pressable`, so callers set role, checked state and
 * test id themselves.
 */
import type { ReactNode } from 'react'
import { Pressable, type PressableProps, View } from 'react-native'
import { CircleCheckBox } from '@/components/rows/CircleCheckBox'
import { translate } from '@/config/i18n/translate'
import { onCardColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'

/**
 * `children` and `style` are left out because the card defines both. A `disabled` from the caller
 * has no effect: it is overwritten by whether `onPress` is there, so leaving out `onPress` is the
 * way to switch a card off.
 */
interface Props extends Omit<PressableProps, 'children' | 'style'> {
  /**
   * Just the fields that are shown, so different record types fit without conversion.
   */
  vaccine: { vaccineName: string; doseLabel: string; description: string }
  /**
   * A tag is shown in both cases, "paid" or "free"; only the paid one is coloured.
   */
  isPaid: boolean
  /** The last line. */
  note?: string
  /**
   * Colours the note; without a `note` it does nothing.
   */
  isNoteBright?: boolean
  /** The dose's state, shown at the right. */
  children: ReactNode
}

/** Card of a dose: name, description and state. Without `onPress` it is no button. */
export function VaccineCard({ vaccine, isPaid, note, isNoteBright, children, ...press }: Props) {
  const styles = sheet.useDynamicStyle()
  // Trimmed before the check, so a description of spaces only takes up no line.
  const description = vaccine.description.trim()
  return (
    <Pressable
      {...press}
      disabled={!press.onPress}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View style={styles.texts}>
        <View style={styles.head}>
          <FontText fontFamily="SHM" numberOfLines={1} style={styles.name}>
            {vaccine.vaccineName}
          </FontText>
          {!!vaccine.doseLabel && <FontText style={styles.tag}>{vaccine.doseLabel}</FontText>}
          <FontText style={[styles.tag, isPaid && styles.paid]}>
            {translate(isPaid ? '自费' : '免费')}
          </FontText>
        </View>
        {!!description && (
          <FontText numberOfLines={2} style={styles.text}>
            {description}
          </FontText>
        )}
        {!!note && <FontText style={[styles.text, isNoteBright && styles.bright]}>{note}</FontText>}
      </View>
      {children}
    </Pressable>
  )
}

/** Shows whether a card is selected; the card itself handles the tap. */
export const CardTick = ({ checked, isDimmed }: { checked: boolean; isDimmed?: boolean }) => (
  <CircleCheckBox checked={checked} color={TINT_COLOR} style={{ width: 24, opacity: isDimmed ? 0.4 : 1 }} />
)

/**
 * In `head` the tags wrap to the next row when the name leaves no room, and `maxWidth` keeps a
 * long name within one row, where it is cut. `tag` needs `overflow: 'hidden'` because on iOS a
 * text's background isn't clipped to its rounded corners otherwise.
 */
const sheet = QStyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 72,
    paddingVertical: 12,
    paddingHorizontal: 14,
    borderRadius: 16,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, minWidth: 0, gap: 4 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  name: { maxWidth: '100%', fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  tag: {
    paddingHorizontal: 6,
    borderRadius: 6,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 20,
    color: DynamicColors.subTitleTextColor,
    backgroundColor: onCardColour,
  },
  paid: { color: TINT_COLOR, backgroundColor: new QDynamicValue('#FFF0E7', '#3A2A20') },
  text: { fontSize: 13, lineHeight: 19, color: DynamicColors.subTitleTextColor },
  bright: { color: TINT_COLOR },
})
