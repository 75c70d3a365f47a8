/*
 * Draws one package of coins with its price as a radio button. The tile keeps no state: the caller
 * decides through `isSelected` which one is marked and changes that in `onPress`. A selected tile
 * gets a coloured border, another background and a check mark in its corner.
 */
import { Pressable, View } from 'react-native'
import { CheckMark } from '@/components/rows/CheckMark'
import { testID } from '@/config/utils/testID'
import type { RechargePackage } from '@/services/rest/wallet'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { Coins } from './Coins'

interface Props {
  offer: RechargePackage
  isSelected: boolean
  onPress: () => void
}

/**
 * The test ID is built from the number of coins, so tiles on one page can be told apart only if
 * those numbers differ.
 */
export function PackageTile({ offer, isSelected, onPress }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <Pressable
      {...testID(`PACKAGE_${offer.quenmarCoin}`)}
      accessibilityRole="radio"
      aria-checked={isSelected}
      style={[styles.tile, isSelected && styles.selected]}
      onPress={onPress}
    >
      <Coins text={offer.quenmarCoin} size={18} />
      <FontText style={styles.money}>{`¥${offer.money}`}</FontText>
      {isSelected && (
        <View style={styles.corner}>
          <CheckMark checked style={styles.check} />
        </View>
      )}
    </Pressable>
  )
}

/**
 * Each tile has its border from the start, only transparent, so selecting one doesn't shift its
 * content. Three widths of 31% take 93% of a row and leave 7% for two gaps.
 */
const sheet = QStyleSheet.create({
  tile: {
    // Three tiles fill a row, together with the gaps.
    width: '31%',
    minHeight: 80,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderRadius: 12,
    borderWidth: 1.5,
    borderColor: 'transparent',
    backgroundColor: new QDynamicValue('#eee', '#222'),
  },
  selected: { borderColor: DynamicColors.tintColor, backgroundColor: DynamicColors.cardBackgroundColor },
  money: { fontSize: 14, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  corner: { position: 'absolute', right: 4, bottom: 4 },
  check: { width: 16, height: 16 },
})
