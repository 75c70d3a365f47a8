/*
 * Draws the coin icon and a text in one line, both scaled from `size`.
 */
import { View } from 'react-native'
import { Drawing } from '@/components/pictures/SvgIcon'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** A number of coins, with the coin's icon. */
export function Coins({ text, size = 16 }: { text: string | number; size?: number }) {
  const styles = sheet.useDynamicStyle()
  // The icon is a fifth larger than the text: the default 16 gives 19.2, rounded to 19, and the
  // line height 22.4 becomes 22.
  const side = Math.round(size * 1.2)
  return (
    <View style={styles.line}>
      <Drawing
        name="WalletCoin"
        width={side}
        height={side}
        fill={DynamicColors.tintColor.useDynamicValue()}
      />
      <FontText
        fontFamily="SHM"
        style={[styles.text, { fontSize: size, lineHeight: Math.round(size * 1.4) }]}
      >
        {text}
      </FontText>
    </View>
  )
}

const sheet = QStyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  text: { color: DynamicColors.titleTextColor },
})
