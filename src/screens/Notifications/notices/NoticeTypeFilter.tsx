/*
 * Shows the current category in a capsule that opens a menu of all filters. The parent holds the
 * value; choosing an entry only calls `onChange`. The entries come from the keys of
 * `MESSAGE_CATEGORIES`, so a category added there appears here too.
 */
import { Image, View } from 'react-native'
import { PopoverMenu } from '@/components/layers/PopoverMenu'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { type Category, MESSAGE_CATEGORIES } from './kinds'

export type Filter = Category | 'ALL'

/**
 * `ALL` comes first, then the categories in the order of their declaration. `Object.keys` returns
 * plain strings, hence the cast.
 */
const FILTERS = ['ALL', ...Object.keys(MESSAGE_CATEGORIES)] as Filter[]
/**
 * Category keys double as text keys, so each needs a translation; only `ALL` has a separate one.
 * Translating on each call, not once in `FILTERS`, lets the names follow the current language.
 */
const nameOf = (filter: Filter) => translate(filter === 'ALL' ? '全部类型' : filter)

interface Props {
  value: Filter
  onChange: (filter: Filter) => void
}

export function NoticeTypeFilter({ value, onChange }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <PopoverMenu
      testId="CATEGORY"
      data={FILTERS.map((filter) => ({ title: nameOf(filter), onPress: () => onChange(filter) }))}
    >
      <View style={styles.capsule}>
        <FontText numberOfLines={1} style={styles.text}>
          {nameOf(value)}
        </FontText>
        <Image source={require('@/assets/images/arrow_down.png')} style={styles.arrow as object} />
      </View>
    </PopoverMenu>
  )
}

/**
 * The radius is half the height of 44, which makes the ends round.
 */
const sheet = QStyleSheet.create({
  capsule: {
    minWidth: 130,
    height: 44,
    paddingHorizontal: 18,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    borderRadius: 22,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  text: { fontSize: 15, lineHeight: 22, color: DynamicColors.titleTextColor },
  arrow: { width: 12, height: 12, tintColor: DynamicColors.titleTextColor },
})
