/*
 * Stacks a brand's logo, its name and any children of the caller, all centred. It sets only
 * spacing and no background, so the card around it is up to the caller.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { BrandLogo } from './BrandLogo'

interface Props {
  /**
   * May be missing: `BrandLogo` then draws an empty frame of the same size, and the name stays
   * where it is.
   */
  logo?: string
  /** Radius of the logo's corners. */
  corner?: number
  name?: string
  children?: ReactNode
}

/** A brand's logo and name in the middle of a card. */
export function BrandHead({ logo, corner = 11, name, children }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.place}>
      <BrandLogo address={logo} size={80} corner={corner} />
      <FontText style={styles.name}>{name}</FontText>
      {children}
    </View>
  )
}

const sheet = QStyleSheet.create({
  place: { alignItems: 'center', paddingHorizontal: 24, paddingVertical: 28 },
  name: {
    marginTop: 14,
    fontSize: 18,
    lineHeight: 26,
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
})
