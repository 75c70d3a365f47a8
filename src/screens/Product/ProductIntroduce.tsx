import { Pressable, View } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { CardPage } from '@/components/rows/Card'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { series } from './series'

/** The brand's series, for somebody who may not own an appliance yet. */
export default function ProductIntroduce({ navigation }: ScreenProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <CardPage>
      <View style={styles.belowHeader} />
      {Object.entries(series).map(([intro, { name, cover }]) => (
        <Pressable
          key={intro}
          accessibilityRole="button"
          {...testID('SERIES')}
          accessibilityLabel={name}
          style={styles.card}
          onPress={() => navigation.navigate('ProductDetail', { intro })}
        >
          <Picture source={cover} style={styles.cover} />
          <FontText fontFamily="SHB" style={styles.name}>
            {name}
          </FontText>
        </Pressable>
      ))}
    </CardPage>
  )
}

const sheet = QStyleSheet.create({
  /** Room for the transparent header. */
  belowHeader: { height: 80 - spacing.side - spacing.gap },
  card: {
    height: 180,
    borderRadius: spacing.corner,
    overflow: 'hidden',
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  cover: { width: '100%', height: 130 },
  name: {
    fontSize: 16,
    lineHeight: 50,
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
})
