import { Text, TouchableOpacity, View } from 'react-native'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { BottomSheet } from './BottomSheet'

interface Props {
  visible: boolean
  /** The last one cancels; the back button and a tap beside the sheet count as it. */
  entries: string[]
  /** Shown above the entries: what is to be chosen. */
  texts?: string[]
  /** Index of the entry that deletes something, shown in red. */
  danger?: number
  /** Index of the main entry, shown in the accent colour of pages about babies. */
  main?: number
  /** Gets the entry's index; the caller closes the sheet. */
  onPress: (index: number) => void
}

/** A sheet at the lower edge with a few actions to choose from. */
export function ActionSheet({ visible, entries, texts = [], danger, main, onPress }: Props) {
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
              <Text
                style={[
                  styles.text,
                  i * last + index === danger && styles.danger,
                  i * last + index === main && styles.main,
                ]}
              >
                {entry}
              </Text>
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
  main: { color: TINT_COLOR },
  danger: { color: DynamicColors.deleteButton },
  text: { fontSize: 18, lineHeight: 26, textAlign: 'center', color: DynamicColors.titleTextColor },
})
