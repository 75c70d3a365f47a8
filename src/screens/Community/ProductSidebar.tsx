/*
 * Lists the product categories, with the models of the unfolded one below it, and slides a mark to
 * the active row. Categories and models are first flattened into one array of rows, so that
 * drawing, measuring and finding the active row work the same for both. The choice belongs to the
 * caller: presses go out through the two callbacks and come back as props. Only the measured row
 * heights are kept here.
 */
import { useState } from 'react'
import { ActivityIndicator, LayoutAnimation, Pressable, ScrollView, StyleSheet } from 'react-native'
import Animated, { useAnimatedStyle } from 'react-native-reanimated'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { ACCENT, DARK, GREY, SIDE_MENU } from './look'
import { useSlide } from './useSlide'

/** The first entry, which stands for all products, has no id. */
interface Entry {
  id?: number
  label: string
  children: { name: string }[]
}

interface Props {
  tabs: Entry[]
  activeId?: number
  /**
   * Empty when the category as a whole is chosen; its own row is active only then.
   */
  activeProductModel: string
  expandedId?: number
  onSelectCategory: (id?: number) => void
  onSelectModel: (id: number, model: string) => void
  loading: boolean
}

const MARK_HEIGHT = 18
const UNFOLD = LayoutAnimation.create(220, 'easeInEaseOut', 'opacity')

/** Side menu of product categories. One of them can be unfolded to its models. */
export function ProductSidebar(props: Props) {
  const { tabs, activeId, activeProductModel, expandedId, onSelectCategory, onSelectModel, loading } = props
  // Measured height of a row by its key. Labels may take two lines, so the heights can't be taken
  // from the styles.
  const [heights, setHeights] = useState<Record<string, number>>({})

  const pick = ({ id, children }: Entry) => {
    // Has to come before the callback, as it animates the next layout change, which is the
    // unfolding or folding.
    if (children.length) LayoutAnimation.configureNext(UNFOLD)
    onSelectCategory(id)
  }
  const rows = tabs.flatMap((entry) => {
    const { id, label, children } = entry
    const own = {
      key: `${id}`,
      label,
      isModel: false,
      isActive: id === activeId && !activeProductModel,
      onPress: () => pick(entry),
    }
    // Compared with undefined because 0 is a valid id. The entry for all products never unfolds,
    // even though its id equals an unset expandedId.
    if (id === undefined || id !== expandedId) return [own]
    const models = children.map(({ name }) => ({
      key: `${id} ${name}`,
      label: name,
      isModel: true,
      isActive: id === activeId && name === activeProductModel,
      onPress: () => onSelectModel(id, name),
    }))
    return [own, ...models]
  })

  const active = rows.findIndex(({ isActive }) => isActive)
  const above = rows.slice(0, active).reduce((sum, { key }) => sum + heights[key], 0)
  // With heights of 48, 48 and 44 and the third row active, middle is 96 + 22 = 118 and the mark
  // starts at 118 - 9 = 109. If no row is active or a height is still missing, the result is NaN
  // and no mark is drawn.
  const middle = above + heights[rows[active]?.key] / 2
  const top = useSlide(Number.isFinite(middle) ? middle - MARK_HEIGHT / 2 : undefined)
  const place = useAnimatedStyle(() => ({ transform: [{ translateY: top.value }] }))
  return (
    <ScrollView bounces={false} showsVerticalScrollIndicator={false} style={styles.menu}>
      {rows.map(({ key, label, isModel, isActive, onPress }) => (
        <Pressable
          key={key}
          accessibilityRole="button"
          {...testID(`KIND_${label}`)}
          accessibilityLabel={label}
          aria-selected={isActive}
          style={[styles.row, isModel && styles.model]}
          onLayout={({ nativeEvent }) => {
            const { height } = nativeEvent.layout
            // Returning the same object for an unchanged height spares a render.
            setHeights((known) => (known[key] === height ? known : { ...known, [key]: height }))
          }}
          onPress={onPress}
        >
          <FontText
            fontFamily={isActive ? 'SHM' : undefined}
            numberOfLines={2}
            style={[styles.label, isModel && styles.modelLabel, isActive && styles.active]}
          >
            {label}
          </FontText>
        </Pressable>
      ))}
      {loading && (
        <ActivityIndicator accessibilityLabel={translate('LOADING')} color={ACCENT} style={styles.row} />
      )}
      {Number.isFinite(middle) && <Animated.View style={[styles.mark, place]} />}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  menu: { width: SIDE_MENU, flexGrow: 0, flexShrink: 0, backgroundColor: '#F7F8FA' },
  row: { minHeight: 48, paddingVertical: 8, paddingHorizontal: 12, justifyContent: 'center' },
  model: { minHeight: 44, paddingLeft: 22 },
  label: { fontSize: 14, lineHeight: 19, color: DARK },
  modelLabel: { fontSize: 12, lineHeight: 16, color: GREY },
  active: { color: ACCENT },
  mark: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: 3,
    height: MARK_HEIGHT,
    borderRadius: 1.5,
    backgroundColor: ACCENT,
  },
})
