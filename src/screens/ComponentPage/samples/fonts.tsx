/*
 * Draws a line in each face of `FontFamilyMap`, then one in each of five weights without naming a
 * face, mixing Chinese with accented Latin letters.
 */
import { View } from 'react-native'
import { FontFamilyMap, FontText } from '@/theme/FontText'
import { DynamicColors } from '@/theme/kit'

export const title = 'FontText'

export function Sample() {
  const color = DynamicColors.titleTextColor.useDynamicValue()
  // `as const` keeps the weights as literal types, which `fontWeight` requires.
  return (
    <View style={{ gap: 4 }}>
      {Object.keys(FontFamilyMap).map((face) => (
        <FontText key={face} fontFamily={face} style={{ fontSize: 17, color }}>
          {face} 宝宝今天喝奶 120 ml · Müsli 7:45
        </FontText>
      ))}
      {(['300', '400', '500', '600', '700'] as const).map((fontWeight) => (
        <FontText key={fontWeight} style={{ fontSize: 17, fontWeight, color }}>
          {fontWeight} 给梓萱、玥玥的记录 Straße Żółć
        </FontText>
      ))}
    </View>
  )
}
