/*
 * Draws a panel with a title row, the caller's cards in a wrapping grid, and an edit button. The
 * caller supplies the items and draws each one, while the panel works out the card width from
 * `columns` and passes it to `renderItem`. Whether the panel is open is its own state; it starts
 * closed and is lost on unmount. Without items, a tip replaces the grid, the toggle disappears and
 * the button gets another text but still calls `onEdit`.
 */
import { type ReactNode, useState } from 'react'
import { Image, View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { TextButton } from '@/components/buttons/TextButton'
import { appLogo } from '@/components/pictures/appLogo'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { GAP, useSlots } from './slots'

interface Props<T> {
  /**
   * Base of the test ids: the panel uses it as it is, its buttons with `_OPEN` and `_EDIT` added,
   * so it should differ between panels on a page.
   */
  id: string
  title: string
  columns: 2 | 4
  data: T[]
  /**
   * Has to set a `key` on the element it returns, because the panel maps over the items without
   * adding one.
   */
  renderItem: (item: T, width: number) => ReactNode
  /**
   * Without it the tip asks for a device, which is why the scene panel passes its own text.
   */
  noDataTip?: TextKey
  onEdit: () => void
}

/** The content of one kind of widget; collapsed, only its first row. */
export function WidgetPreviewPanel<T>(props: Props<T>) {
  const { id, title, columns, data, renderItem, noDataTip = 'ADD_DEVICE_FIRST', onEdit } = props
  const styles = sheet.useDynamicStyle()
  // The grid is made exactly as wide as its cards and the gaps between them, so that it wraps
  // after `columns` cards. With a gap of 10, two cards of 150 need 2 * 160 - 10 = 310, and the
  // third starts a new row.
  const { width } = useSlots(columns)
  const [isOpen, setOpen] = useState(false)
  return (
    <View {...testID(id)} style={styles.panel}>
      <View style={styles.head}>
        <Image source={appLogo()} style={styles.logo} />
        <FontText accessibilityRole="header" style={styles.title}>
          {title}
        </FontText>
        {data.length > 0 && (
          <TextButton
            {...testID(`${id}_OPEN`)}
            style={styles.toggle}
            textStyle={styles.toggleText}
            onPress={() => setOpen(!isOpen)}
          >
            {translate(isOpen ? 'PACK_UP' : 'OPEN_UP')}
          </TextButton>
        )}
      </View>
      {data.length ? (
        <View style={[styles.grid, { width: columns * (width + GAP) - GAP }]}>
          {(isOpen ? data : data.slice(0, columns)).map((item) => renderItem(item, width))}
        </View>
      ) : (
        <FontText numberOfLines={3} style={styles.tip}>
          {translate(noDataTip)}
        </FontText>
      )}
      <QButton
        {...testID(`${id}_EDIT`)}
        primary
        text={translate(data.length ? 'EDIT_WIDGET' : 'TO_ADD')}
        fontSize={14}
        hitSlop={6}
        style={styles.button}
        onPress={onEdit}
      />
    </View>
  )
}

const sheet = QStyleSheet.create({
  panel: {
    borderRadius: spacing.corner,
    paddingVertical: 8,
    alignItems: 'center',
    backgroundColor: DynamicColors.screenBackgroundGaryColor,
  },
  head: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 8, paddingLeft: 18 },
  logo: { width: 20, height: 20, borderRadius: 5 },
  title: {
    flex: 1,
    minWidth: 0,
    paddingVertical: 11,
    fontSize: 16,
    lineHeight: 22,
    color: DynamicColors.titleTextColor,
  },
  toggle: { minHeight: 44, paddingHorizontal: 18, justifyContent: 'center' },
  toggleText: { fontSize: 14, lineHeight: 20, color: DynamicColors.tintColor },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP, rowGap: 14, marginVertical: 8 },
  tip: {
    marginVertical: 24,
    marginHorizontal: 18,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
  button: { minWidth: 140, height: 36, borderRadius: 18, marginVertical: 12, paddingHorizontal: 16 },
})
