/*
 * Draws equally wide tabs from a list of texts and marks the one at the selected index with bold
 * type and a coloured line. The selection belongs to the caller, who gets the pressed index and
 * passes it back as the new value.
 */
import { Pressable, View } from 'react-native'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'

interface Props {
  /** The tabs' texts, all different. */
  options: string[]
  /**
   * An index outside `options` leaves all tabs unselected.
   */
  value: number
  /**
   * Called for a press on the selected tab as well.
   */
  onChange: (index: number) => void
  /** Index of the tab with a red dot: it has something new. */
  marked?: number
}

/** Tabs side by side, with a line below the selected one. */
export function UnderlinedTabs({ options, value, onChange, marked }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <View accessibilityRole="tablist" style={styles.tabs}>
      {options.map((label, index) => (
        <Pressable
          key={label}
          accessibilityRole="tab"
          aria-selected={index === value}
          style={styles.tab}
          onPress={() => onChange(index)}
        >
          <View>
            <FontText numberOfLines={1} style={[styles.label, index === value && styles.selected]}>
              {label}
            </FontText>
            {index === marked && <View testID="MARK" style={styles.mark} />}
          </View>
          <View style={[styles.line, index === value && styles.current]} />
        </Pressable>
      ))}
    </View>
  )
}

/**
 * The line below a label takes its room in each tab and only gains a colour, so nothing moves on a
 * change. The dot is placed absolutely beside the label and takes no width from it.
 */
const sheet = QStyleSheet.create({
  tabs: { flexDirection: 'row' },
  tab: { flex: 1, minWidth: 0, minHeight: 44, alignItems: 'center', justifyContent: 'flex-end', gap: 6 },
  label: { fontSize: 16, lineHeight: 22, color: DynamicColors.titleTextColor },
  selected: { fontWeight: 'bold' },
  mark: {
    position: 'absolute',
    top: 0,
    right: -8,
    width: 6,
    height: 6,
    borderRadius: 3,
    backgroundColor: tavemiTheme.ERROR_COLOR,
  },
  line: { width: 32, height: 4, borderRadius: 2 },
  current: { backgroundColor: DynamicColors.tintColor },
})
