/*
 * Draws a list of choices as two rounded boxes at the lower edge, the last entry standing alone in
 * the second. It keeps no state: each tap only reports an index through `onPress`, and the owner
 * reacts by changing `visible`. The way back and a tap on the free space above report the last
 * index.
 */
import { useContext } from 'react'
import { Pressable, Text, TouchableOpacity, View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { QModal } from './QModal'

interface Props {
  visible: boolean
  /** The last one cancels, as the way back and a tap beside the sheet do. */
  entries: string[]
  /** Called with the entry's place in the list; the sheet is closed by its owner. */
  onPress: (index: number) => void
}

/** A short choice that comes up from the lower edge. */
export function ActionSheet({ visible, entries, onPress }: Props) {
  const styles = sheet.useDynamicStyle()
  // Without a provider the context is null, and the inset counts as 0.
  const bottom = useContext(SafeAreaInsetsContext)?.bottom ?? 0
  const last = entries.length - 1
  const cancel = () => onPress(last)
  // `i * last + index` turns a place within a group back into one in `entries`: with four entries
  // `last` is 3, so the first group gives 0 to 2 and the second 1 * 3 + 0 = 3. The texts serve as
  // keys, so they must differ within a group.
  return (
    <QModal visible={visible} transparent animationType="fade" onRequestClose={cancel}>
      <View style={[styles.screen, { paddingBottom: bottom + 8 }]}>
        <Pressable accessibilityLabel={entries[last]} style={styles.beside} onPress={cancel} />
        {[entries.slice(0, last), entries.slice(last)].map((group, i) => (
          <View key={i} style={styles.group}>
            {group.map((entry, index) => (
              <TouchableOpacity
                key={entry}
                accessibilityRole="button"
                style={[styles.entry, index > 0 && styles.divided]}
                onPress={() => onPress(i * last + index)}
              >
                <Text style={styles.text}>{entry}</Text>
              </TouchableOpacity>
            ))}
          </View>
        ))}
      </View>
    </QModal>
  )
}

const sheet = QStyleSheet.create({
  screen: { flex: 1, gap: 8, paddingHorizontal: 8, backgroundColor: DynamicColors.maskColor },
  beside: { flex: 1 },
  group: { borderRadius: 16, overflow: 'hidden', backgroundColor: DynamicColors.cardBackgroundColor },
  entry: {
    minHeight: 56,
    paddingVertical: 14,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
  },
  divided: { borderTopWidth: 1, borderTopColor: DynamicColors.borderBottomColor },
  text: { fontSize: 18, lineHeight: 26, textAlign: 'center', color: DynamicColors.titleTextColor },
})
