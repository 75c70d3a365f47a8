import { Pressable, ScrollView, useWindowDimensions, View } from 'react-native'
import { CheckMark } from '@/components/rows/CheckMark'
import { testID } from '@/config/utils/testID'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { SvgIcon } from './SvgIcon'

const IN_ROW = 4

interface Props {
  icons: readonly { name: string; label: string }[]
  chosen: string
  onChoose: (name: string) => void
  /** Prefix of the icons' test ids. */
  id: string
  /** Size of an icon, by default a quarter of its cell. */
  size?: number
  /** Colour of the icons, by default the app's tint. */
  color?: string
  /** Size of the tick on the chosen icon. */
  markSize?: number
}

/** A page with icons, of which one is chosen. */
export function IconGrid({ icons, chosen, onChoose, id, size, color, markSize = 20 }: Props) {
  const styles = sheet.useDynamicStyle()
  const tint = DynamicColors.tintColor.useDynamicValue()
  const side = useWindowDimensions().width / IN_ROW
  const cell = [styles.cell, { width: side, height: side }]
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.grid}>
      {icons.map(({ name, label }) => (
        <Pressable
          key={name}
          {...testID(`${id}_${name}`)}
          accessibilityRole="radio"
          aria-checked={name === chosen}
          accessibilityLabel={label}
          style={cell}
          onPress={() => onChoose(name)}
        >
          <SvgIcon name={name} size={size ?? side / 4} color={color ?? tint} />
          {name === chosen && (
            <CheckMark checked style={[styles.badge, { width: markSize, height: markSize }]} />
          )}
        </Pressable>
      ))}
      {/* Empty cells fill the last row. */}
      {Array.from({ length: -icons.length & (IN_ROW - 1) }, (_, key) => (
        <View key={key} style={cell} />
      ))}
    </ScrollView>
  )
}

const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.screenBackgroundGaryColor },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: new QDynamicValue('#dadada', '#2e2e2e'),
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  badge: { position: 'absolute', top: 10, right: 10 },
})
