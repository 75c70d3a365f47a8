/*
 * Draws a scrolling list of cards, one for each entry of `series` and in that object's order. A
 * tap passes the entry's key to 'ProductDetail' as `intro`, and that page looks up the pictures by
 * the same key. The key is thus what links the two pages, while the name is only displayed and
 * read out.
 */
import { Pressable, ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { Picture } from '@/components/pictures/Picture'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { series } from './series'

/** The brand's series, for somebody who may not own an appliance yet. */
export default function ProductIntroduce({ navigation }: ScreenProps) {
  const styles = sheet.useDynamicStyle()
  // The bottom inset is added to the padding of the content, not of the page: cards scroll through
  // that area, yet the last one can be moved clear of it. An inset of 34 gives a padding of 64.
  return (
    <View style={{ flex: 1 }}>
      <PageBackgroundLayer />
      <ScrollView contentContainerStyle={[styles.list, { paddingBottom: 30 + useSafeAreaInsets().bottom }]}>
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
      </ScrollView>
    </View>
  )
}

/**
 * The heights depend on each other: the cover's 130 and the name's line of 50 fill the card's 180.
 * A name that wrapped would have its second line cut off by `overflow`, which also clips the cover
 * to the round corners.
 */
const sheet = QStyleSheet.create({
  /** Begins below the transparent header. */
  list: { gap: spacing.gap, paddingTop: 80, paddingHorizontal: spacing.side },
  card: {
    height: 180,
    borderRadius: spacing.corner,
    overflow: 'hidden',
    backgroundColor: DynamicColors.cardBackgroundColor,
    boxShadow: '0px 2px 8px rgba(0, 0, 0, 0.06)',
  },
  cover: { width: '100%', height: 130 },
  name: {
    fontSize: 16,
    lineHeight: 50,
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
})
