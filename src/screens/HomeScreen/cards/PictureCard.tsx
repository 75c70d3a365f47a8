/*
 * Lays out a centred card from top to bottom: picture, title, optional subtitle and action. It
 * holds no state; the caller supplies the texts already translated and the control to press.
 */
import type { ReactNode } from 'react'
import { type ImageSourcePropType, View } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'

interface Props {
  picture: ImageSourcePropType
  /**
   * Takes a picture of 90 by 90 with a margin above and below, instead of 232 by 160.
   */
  isSmall?: boolean
  title: string
  /**
   * Left out or empty, it takes no space, not even its top margin.
   */
  subtitle?: string
  /**
   * Placed below the texts, 20 apart from them.
   */
  children: ReactNode
}

/** A card with a picture, a title, and a button as its children. */
export function PictureCard({ picture, isSmall, title, subtitle, children }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.card}>
      <Picture source={picture} resizeMode="contain" style={isSmall ? styles.sign : styles.picture} />
      <FontText fontFamily="SHM" style={styles.title}>
        {title}
      </FontText>
      {!!subtitle && <FontText style={styles.subtitle}>{subtitle}</FontText>}
      <View style={styles.action}>{children}</View>
    </View>
  )
}

/**
 * The subtitle's maximum width of 260 makes a long text wrap into a narrow centred block.
 */
const sheet = QStyleSheet.create({
  card: {
    alignItems: 'center',
    padding: 24,
    paddingTop: 16,
    borderRadius: spacing.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  picture: { width: 232, height: 160 },
  sign: { width: 90, height: 90, marginVertical: 12 },
  title: { fontSize: 18, lineHeight: 26, textAlign: 'center', color: DynamicColors.titleTextColor },
  subtitle: {
    marginTop: 6,
    maxWidth: 260,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
  action: { marginTop: 20 },
})
