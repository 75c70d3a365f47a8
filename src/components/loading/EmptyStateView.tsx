import { Image, type ImageSourcePropType, type StyleProp, View, type ViewStyle } from 'react-native'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { lightColors } from '@/theme/palettes'

interface Props {
  nonesrc?: ImageSourcePropType
  text1?: string
  text2?: string
  style?: StyleProp<ViewStyle>
}

/** Shown in place of an empty list. */
export function EmptyStateView({ nonesrc, text1, text2, style }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={[styles.place, style]}>
      <Image source={nonesrc ?? require('@/assets/images/nothing.png')} style={styles.picture} />
      {!!text1 && <FontText style={styles.text}>{text1}</FontText>}
      {!!text2 && <FontText style={styles.text}>{text2}</FontText>}
    </View>
  )
}

const sheet = QStyleSheet.create({
  place: { alignItems: 'center', justifyContent: 'center', paddingBottom: 160 },
  picture: { width: 100, height: 100, marginBottom: 20 },
  text: {
    fontSize: lightColors.fontSize.text,
    lineHeight: 22,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
})
