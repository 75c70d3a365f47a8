/*
 * Shows a share's period as one line of text, with room for further elements at its right.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { formatShareTime } from './shareTexts'

interface Props {
  start?: string
  /**
   * Missing, or equal to LONG_TIME_TEXT, it is shown as the long-term text.
   */
  end?: string
  /** Shown at the end of the line. */
  children?: ReactNode
}

/** The period in which somebody may use an appliance. */
export function ShareSpan({ start, end, children }: Props) {
  const styles = sheet.useDynamicStyle()
  // A start of 2031-03-05 gives that date plus the translated "to"; without a start the line
  // begins with the end.
  const from = start ? formatShareTime(start) + translate('TO') : ''
  return (
    <View style={styles.line}>
      <FontText style={styles.text}>{`${from}${formatShareTime(end)} ${translate('有效')}`}</FontText>
      {children}
    </View>
  )
}

/**
 * The text takes the free width and may shrink below its content, which leaves room for the
 * children.
 */
const sheet = QStyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flex: 1, minWidth: 0, fontSize: 13, lineHeight: 20, color: DynamicColors.subTitleTextColor },
})
