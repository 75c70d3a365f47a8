/*
 * Lists options as radio rows and keeps the tapped one marked until the button below hands it
 * over. The mark is the sheet's own state: it starts from `value`, moves at each tap, which also
 * calls `onChange`, and reaches `onConfirm` only through the save button. `BottomSheet` provides
 * the layer and passes a wish to close on to `onClose`. The caller owns `visible`, so it has to
 * hide the sheet after saving too.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { type StyleProp, type TextStyle, TouchableOpacity, View } from 'react-native'
import { CloseButton } from '@/components/buttons/CloseButton'
import { QButton } from '@/components/buttons/QButton'
import { CircleCheckBox } from '@/components/rows/CircleCheckBox'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { BottomSheet } from './BottomSheet'

interface Option {
  title: string
  /** Small text under the title. */
  tips?: string
  /**
   * Compared with `===`: an object is marked only if `value` holds the very same one, and options
   * with equal values are marked together.
   */
  value: any
}

interface Props {
  visible?: boolean
  options: readonly Option[]
  /** The option that is marked each time the sheet opens. */
  value?: any
  /** Without it the sheet has neither title nor close button. */
  title?: string
  titleStyle?: StyleProp<TextStyle>
  /** At the left of the title, such as a button that removes the choice. */
  leftAddon?: ReactNode
  /**
   * Called at each tap, also on the option that is marked already, before anything is saved.
   */
  onChange?: (value: any) => void
  /**
   * Without a tap it gets `value` as it was at the opening, even if that is undefined or belongs
   * to no option.
   */
  onConfirm?: (value: any) => void
  onClose?: () => void
}

/** A sheet to choose one of a few options and save it. */
export function BottomSheetModal({ visible = false, value, onClose = () => {}, ...props }: Props) {
  const styles = sheet.useDynamicStyle()
  const [marked, setMarked] = useState(value)
  // A choice that was tapped but not saved is forgotten at the next opening. Nothing is reset at
  // closing, so the mark doesn't jump while the sheet fades, and a `value` that changes while the
  // sheet is open doesn't move it.
  useEffect(() => {
    if (visible) setMarked(value)
  }, [visible])
  return (
    <BottomSheet visible={visible} onClose={onClose} style={styles.sheet}>
      {!!props.title && (
        <View style={styles.bar}>
          {props.leftAddon}
          <FontText accessibilityRole="header" fontFamily="SHB" style={[styles.title, props.titleStyle]}>
            {props.title}
          </FontText>
          <CloseButton style={{ marginRight: -14 }} onPress={onClose} />
        </View>
      )}
      {props.options.map((option, index) => (
        <TouchableOpacity
          key={index}
          accessibilityRole="radio"
          aria-checked={option.value === marked}
          style={styles.row}
          onPress={() => {
            setMarked(option.value)
            props.onChange?.(option.value)
          }}
        >
          <View style={styles.line}>
            <FontText style={styles.option}>{option.title}</FontText>
            <CircleCheckBox checked={option.value === marked} style={styles.box} />
          </View>
          {!!option.tips && <FontText style={styles.tips}>{option.tips}</FontText>}
        </TouchableOpacity>
      ))}
      <QButton text={translate('SAVE')} style={styles.save} onPress={() => props.onConfirm?.(marked)} />
    </BottomSheet>
  )
}

/**
 * A title of one line, 20 points high and centred in 52, has 16 points free below it; the margin
 * of -8 brings the tips half that way up.
 */
const sheet = QStyleSheet.create({
  sheet: { paddingTop: 10, paddingBottom: 20 },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 26 },
  title: { flex: 1, fontSize: 16, color: DynamicColors.titleTextColor },
  row: {
    paddingHorizontal: 26,
    borderBottomWidth: 1,
    borderBottomColor: DynamicColors.borderBottomColor,
  },
  line: { minHeight: 52, flexDirection: 'row', alignItems: 'center' },
  option: { flex: 1, marginRight: 12, fontSize: 15, lineHeight: 20, color: DynamicColors.titleTextColor },
  box: { transform: [{ scale: 0.8 }] },
  tips: { marginTop: -8, paddingBottom: 20, fontSize: 13, lineHeight: 18, color: DynamicColors.extraGary },
  save: { marginTop: 20 },
})
