import { Text, TouchableOpacity, View } from 'react-native'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { BottomSheet } from './BottomSheet'

interface Props {
  visible: boolean
  /** The last one cancels, as the way back and a tap beside the sheet do. */
  entries: string[]
  /** What is to be chosen, said above the entries. */
  texts?: string[]
  /** The place of the entry that deletes something. */
  danger?: number
  /** Called with the entry's place in the list; the sheet is closed by its owner. */
  onPress: (index: number) => void
}

/** A short choice that comes up from the lower edge. */
export function ActionSheet({ visible, entries, texts = [], danger, onPress }: Props) {
  const styles = sheet.useDynamicStyle()
  const last = entries.length - 1
  return (
    <BottomSheet visible={visible} onClose={() => onPress(last)} style={styles.sheet}>
      {[entries.slice(0, last), entries.slice(last)].map((group, i) => (
        <View key={i} style={styles.group}>
          {i === 0 &&
            texts.map((text) => (
              <Text key={text} style={styles.said}>
                {text}
              </Text>
            ))}
          {group.map((entry, index) => (
            <TouchableOpacity
              key={entry}
              accessibilityRole="button"
              style={[styles.entry, (index > 0 || (i === 0 && texts.length > 0)) && styles.divided]}
              onPress={() => onPress(i * last + index)}
            >
              <Text style={[styles.text, i * last + index === danger && styles.danger]}>{entry}</Text>
            </TouchableOpacity>
          ))}
        </View>
      ))}
    </BottomSheet>
  )
}

const sheet = QStyleSheet.create({
  sheet: { paddingHorizontal: 8, backgroundColor: 'transparent' },
  group: {
    marginBottom: 8,
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  entry: {
    minHeight: 56,
    paddingVertical: 14,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
  },
  divided: { borderTopWidth: 1, borderTopColor: DynamicColors.borderBottomColor },
  said: {
    paddingVertical: 12,
    paddingHorizontal: 16,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
  danger: { color: DynamicColors.deleteButton },
  text: { fontSize: 18, lineHeight: 26, textAlign: 'center', color: DynamicColors.titleTextColor },
})
