/*
 * Draws a step's title, either alone or as one link of a dashed chain with a numbered badge. The
 * first step hides the line before it and the last step the line after it, so that headers drawn
 * one after another read as a sequence.
 */
import { View } from 'react-native'
import { FontText } from '@/theme/FontText'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'

interface Props {
  num: number
  title: string
  isError?: boolean
  /** Shows the number, too, between dashed lines to the steps before and after. */
  isDashed?: boolean
  isEnd?: boolean
}

/** Title of a step while an appliance is being added. */
export function StepHeader({ num, title, isError, isDashed, isEnd }: Props) {
  const styles = sheet.useDynamicStyle()
  const text = <FontText style={styles.title}>{title}</FontText>
  // In this plain form `num`, `isError` and `isEnd` have no effect.
  if (!isDashed) return <View style={styles.row}>{text}</View>
  // The outer lines are made transparent instead of being left out: both take an equal share of
  // the free width, which keeps the badge and title in the middle.
  return (
    <View style={styles.row}>
      <View style={[styles.line, num === 1 && styles.hidden]} />
      <View style={[styles.badge, isError && styles.error]}>
        <FontText style={styles.num}>{num}</FontText>
      </View>
      {text}
      <View style={[styles.line, isEnd && styles.hidden]} />
    </View>
  )
}

/**
 * A line has no height, so its dashes are its borders. A long title shrinks, while the lines keep
 * at least 20.
 */
const sheet = QStyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 20,
    paddingHorizontal: 15,
    gap: 10,
  },
  line: {
    flex: 1,
    minWidth: 20,
    height: 0,
    borderWidth: 0.5,
    borderStyle: 'dashed',
    borderColor: new QDynamicValue('#979797', '#8e8e8e'),
  },
  hidden: { opacity: 0 },
  badge: {
    width: 18,
    height: 18,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#333',
  },
  error: { backgroundColor: '#F05353' },
  num: { fontSize: 12, lineHeight: 16, color: '#fff' },
  title: { flexShrink: 1, fontSize: 16, lineHeight: 22, color: new QDynamicValue('#333', '#ABABAB') },
})
