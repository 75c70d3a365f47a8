/*
 * Renders a "select all" checkbox next to a confirm button for a list that lives elsewhere. It
 * knows neither the items nor how many are selected: the parent computes `isAll`, and both presses
 * go back to it without arguments.
 */
import { Pressable, View } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { CircleCheckBox } from '@/components/rows/CircleCheckBox'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'

interface Props {
  /**
   * Sets only the tick. Whether a tap on it selects or clears is decided in `onAll`.
   */
  isAll: boolean
  /** "Select all" is disabled. */
  isIdle?: boolean
  onAll: () => void
  /**
   * Reaches only the confirm button. To block "select all" during the work as well, the parent has
   * to include it in `isIdle`.
   */
  isBusy: boolean
  /**
   * Also called when nothing is selected, so the parent has to handle that case.
   */
  onConfirm: () => void
}

/** Footer of a list with checkboxes: "select all", and the button to confirm. */
export function SelectionFooter({ isAll, isIdle, onAll, isBusy, onConfirm }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.footer}>
      <Pressable
        accessibilityRole="checkbox"
        aria-checked={isAll}
        {...testID('SELECT_ALL')}
        disabled={isIdle}
        style={[styles.all, isIdle && styles.idle]}
        onPress={onAll}
      >
        <CircleCheckBox checked={isAll} color={TINT_COLOR} style={{ width: 24 }} />
        <FontText style={styles.text}>{translate('全选')}</FontText>
      </Pressable>
      <View style={styles.button}>
        <FormSubmitButton
          testId="CONFIRM"
          title={translate('确认添加')}
          isLoading={isBusy}
          style={{ marginVertical: 0, backgroundColor: TINT_COLOR }}
          onPress={onConfirm}
        />
      </View>
    </View>
  )
}

/**
 * The button gets at least half of the width and any space left over, while `all` and its text may
 * shrink, so a long translation wraps instead of squeezing the button.
 */
const sheet = QStyleSheet.create({
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingVertical: 12,
    paddingHorizontal: spacing.side,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  all: { minHeight: 44, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  idle: { opacity: 0.4 },
  text: { flexShrink: 1, fontSize: 15, lineHeight: 20, color: DynamicColors.titleTextColor },
  button: { flex: 1, minWidth: '50%' },
})
