/*
 * Draws tabs of equal width and reports the key of the one that is pressed. It holds no state: a
 * press only calls `onChange`, and the highlight moves once the caller passes the new key as
 * `active`. The colours come from the app's theme.
 */
import type { ReactNode } from 'react'
import { type ImageSourcePropType, Pressable, type StyleProp, Text, View, type ViewStyle } from 'react-native'
import { TemplateImage } from '@/components/pictures/TemplateImage'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface TabItem {
  /**
   * Has to be unique in the row, as it identifies the tab both to React and in the comparison with
   * `active`; two equal keys would both be highlighted.
   */
  key: string
  title?: string
  /** A picture, or a function that draws one. */
  icon?: ImageSourcePropType | ((active: boolean, colour: string) => ReactNode)
}

interface Props {
  tabs?: TabItem[]
  active?: string
  /**
   * Also called for a press on the tab that is already active.
   */
  onChange?: (key: string) => void
  style?: StyleProp<ViewStyle>
}

/** A row of tabs. The panel keeps track of the active one. */
export function TabBar({ tabs = [], active, onChange, style }: Props) {
  const styles = sheet.useDynamicStyle()
  const tint = DynamicColors.tintColor.useDynamicValue()
  const grey = DynamicColors.subTitleTextColor.useDynamicValue()
  return (
    <View accessibilityRole="tablist" style={[styles.bar, style]}>
      {tabs.map(({ key, title, icon }) => {
        // Without `active`, or with a key that no tab has, all tabs are grey.
        const isActive = key === active
        // Title and picture share this colour, and a function that draws the icon is given it too.
        const color = isActive ? tint : grey
        return (
          <Pressable
            key={key}
            accessibilityRole="tab"
            aria-selected={isActive}
            style={styles.tab}
            onPress={() => onChange?.(key)}
          >
            {typeof icon === 'function'
              ? icon(isActive, color)
              : icon && <TemplateImage source={icon} style={[styles.icon, { tintColor: color }]} />}
            {!!title && (
              <Text numberOfLines={1} style={[styles.title, { color }]}>
                {title}
              </Text>
            )}
          </Pressable>
        )
      })}
    </View>
  )
}

const sheet = QStyleSheet.create({
  bar: {
    flexDirection: 'row',
    backgroundColor: DynamicColors.navBarColor,
    borderTopWidth: 1,
    borderColor: DynamicColors.borderBottomColor,
  },
  tab: { flex: 1, minHeight: 52, alignItems: 'center', justifyContent: 'center', gap: 2 },
  icon: { width: 24, height: 24 },
  title: { fontSize: 12, lineHeight: 16 },
})
