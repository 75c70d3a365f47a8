/*
 * Draws a dialog of configurations and hands the tapped item to its owner through `onPress`. It
 * keeps no state of its own: visibility, heading and rows all arrive as props, so a tap changes
 * nothing on screen until the owner passes new ones.
 */
import type { ReactNode } from 'react'
import { Image, ScrollView, Text, TouchableOpacity, View } from 'react-native'
import { QModal } from '@/components/layers/QModal'
import type { SelectConfigItem } from '@/config/globals'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'

interface Props {
  visible: boolean
  /**
   * A string gets the header role and the title style. Any other node is drawn as it is, so it has
   * to bring its own text element and style.
   */
  title?: ReactNode
  /**
   * Rows follow the order of this array and are keyed by index, so items with equal text can stand
   * side by side. An empty array leaves just the heading.
   */
  content: SelectConfigItem[]
  level?: number
  onPress: (item: SelectConfigItem) => void
}

/** A dialog with one row for each item. It only closes by a choice. */
export function SelectConfigList({ visible, title, content, level, onPress }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <QModal visible={visible} level={level} transparent animationType="fade">
      <View style={styles.screen}>
        <View style={styles.window}>
          <View style={styles.head}>
            {typeof title === 'string' ? (
              <Text accessibilityRole="header" style={styles.title}>
                {title}
              </Text>
            ) : (
              title
            )}
          </View>
          <ScrollView style={styles.list}>
            {content.map((item, index) => (
              <TouchableOpacity
                key={index}
                accessibilityRole="button"
                style={styles.row}
                onPress={() => onPress(item)}
              >
                <Image source={item.icon} style={styles.icon} />
                <Text style={styles.text}>{item.text}</Text>
              </TouchableOpacity>
            ))}
          </ScrollView>
        </View>
      </View>
    </QModal>
  )
}

/**
 * `maxHeight` counts inside the vertical padding of `screen`: with 800 points of height the window
 * gets at most 800 - 2 * 60 = 680. `flexGrow: 0` keeps the list as low as its rows, and beyond the
 * limit it scrolls.
 */
const sheet = QStyleSheet.create({
  screen: {
    flex: 1,
    paddingVertical: 60,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.5)',
  },
  window: {
    width: 280,
    maxHeight: '100%',
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  head: {
    minHeight: 50,
    padding: 14,
    justifyContent: 'center',
    borderBottomWidth: 1,
    borderBottomColor: DynamicColors.borderBottomColor,
  },
  title: {
    fontSize: 16,
    fontWeight: '500',
    textAlign: 'center',
    color: new QDynamicValue('#424242', DynamicColors.titleTextColor.dark),
  },
  list: { flexGrow: 0 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingVertical: 12,
    paddingHorizontal: 20,
    borderBottomWidth: 1,
    borderBottomColor: DynamicColors.borderBottomColor,
  },
  icon: { width: 50, height: 50, borderRadius: 6 },
  text: { flex: 1, fontSize: 16, lineHeight: 22, color: DynamicColors.titleTextColor },
})
