/*
 * Draws one of two controls, depending on whether the caller is in edit mode: a button that starts
 * the selection, or a checkbox for all notices. It holds no state of its own. The caller passes
 * both flags and changes them in the callbacks.
 */
import { Pressable } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { CircleCheckBox } from '@/components/rows/CircleCheckBox'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface BatchEditProps {
  isEdit: boolean
  isAll: boolean
  onEdit: () => void
  onChangeAll: () => void
}

/** Starts the selection of notices; then selects all or none. */
export function BatchEditControl({ isEdit, isAll, onEdit, onChangeAll }: BatchEditProps) {
  const styles = sheet.useDynamicStyle()
  // The SVG stroke needs a resolved colour, not a dynamic value. This hook has to stay above the
  // early return, so that the number of hooks is the same in both modes.
  const color = DynamicColors.titleTextColor.useDynamicValue()
  if (!isEdit) {
    return (
      <Pressable
        accessibilityRole="button"
        {...testID('SELECT_MESSAGES')}
        accessibilityLabel={translate('编辑')}
        style={styles.control}
        onPress={onEdit}
      >
        <Svg width={18} height={18} viewBox="0 0 24 24">
          <Path
            d="M3.5 6.5l2 2 3-3.5M3.5 16.5l2 2 3-3.5M12.5 7H21M12.5 17H21"
            fill="none"
            stroke={color}
            strokeWidth={1.8}
            strokeLinecap="round"
            strokeLinejoin="round"
          />
        </Svg>
      </Pressable>
    )
  }
  // The whole row is the touch target, and the inner checkbox gets no handler of its own. With
  // everything selected the label changes, because the next tap then clears the selection.
  return (
    <Pressable
      accessibilityRole="checkbox"
      aria-checked={isAll}
      {...testID('SELECT_ALL')}
      style={styles.control}
      onPress={onChangeAll}
    >
      <FontText style={styles.text}>{translate(isAll ? '全反选' : 'SELECT_ALL')}</FontText>
      <CircleCheckBox checked={isAll} style={{ width: 24 }} />
    </Pressable>
  )
}

/**
 * The minimum of 44 by 44 keeps the touch area large although the edit icon measures only 18.
 */
const sheet = QStyleSheet.create({
  control: {
    minWidth: 44,
    minHeight: 44,
    paddingRight: 18,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 8,
  },
  text: { fontSize: 15, lineHeight: 22, color: DynamicColors.titleTextColor },
})
