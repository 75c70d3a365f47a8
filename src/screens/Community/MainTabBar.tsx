/*
 * Draws the row of main tabs with a mark that slides below the chosen one. The caller owns the
 * choice: a press only reports an id through onTab, and the tab prop that comes back moves the
 * mark. The tabs share the width equally, so the place of the mark follows from the measured width
 * of the bar and the index of the tab.
 */
import { useState } from 'react'
import { Pressable, StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle } from 'react-native-reanimated'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { MAIN_TABS, type TabId } from './communityFeed'
import { ACCENT, DARK } from './look'
import { useSlide } from './useSlide'

const MARK_WIDTH = 28

export function MainTabBar({ tab, onTab }: { tab: TabId; onTab: (tab: TabId) => void }) {
  // Zero until onLayout has measured the bar; the mark isn't drawn before that.
  const [width, setWidth] = useState(0)
  const each = width / MAIN_TABS.length
  const index = MAIN_TABS.findIndex(({ id }) => id === tab)
  // In a bar 390 wide each of the three tabs gets 130, so for the second one left is 130 + (130 -
  // 28) / 2 = 181.
  const left = useSlide(width ? index * each + (each - MARK_WIDTH) / 2 : undefined)
  const place = useAnimatedStyle(() => ({ transform: [{ translateX: left.value }] }))
  return (
    <View
      accessibilityRole="tablist"
      style={styles.bar}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {MAIN_TABS.map(({ id, label }) => (
        <Pressable
          key={id}
          accessibilityRole="tab"
          {...testID(`COMMUNITY_${id}`)}
          aria-selected={id === tab}
          accessibilityLabel={translate(label)}
          style={styles.tab}
          onPress={() => onTab(id)}
        >
          <FontText fontFamily={id === tab ? 'SHM' : undefined} numberOfLines={1} style={styles.label}>
            {translate(label)}
          </FontText>
        </Pressable>
      ))}
      {width > 0 && <Animated.View style={[styles.mark, place]} />}
    </View>
  )
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', borderBottomWidth: 1, borderBottomColor: '#F1F1F2' },
  tab: {
    flex: 1,
    minWidth: 0,
    height: 46,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: { fontSize: 15, lineHeight: 20, color: DARK },
  mark: {
    position: 'absolute',
    left: 0,
    bottom: 0,
    width: MARK_WIDTH,
    height: 3,
    borderRadius: 1.5,
    backgroundColor: ACCENT,
  },
})
