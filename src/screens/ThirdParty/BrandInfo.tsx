/*
 * Looks up one brand by the ID in the route and shows its head card, followed by a card for each
 * contact that the brand has. The brand is read asynchronously from `storedBrands` into state;
 * `linksOf` then turns its fields into rows, and `webPage` decides which web addresses can be
 * pressed. Until the brand is found, the page is empty.
 */
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { type TextKey, translate } from '@/config/i18n/translate'
import { appLife } from '@/platform/appLife'
import type { ScreenProps } from '@/screens/screenProps'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { BrandLogo } from './BrandLogo'
import { type BrandEntry, brandRow, storedBrands } from './brands'

/** Only web addresses are opened: makers enter them themselves, and links of other kinds can start other apps. */
const webPage = (address: string) => (/^https?:\/\//i.test(address) ? address : undefined)

/**
 * An entry without `link` is still shown, but its row does not react to a press.
 */
interface Contact {
  label: TextKey
  value: string
  link?: string
}

/**
 * The defaults turn missing fields into empty strings, so that `webPage` and the filter can treat
 * absent and empty alike.
 */
const linksOf = ({ storeUrl = '', website = '', mobile = '' }: Partial<BrandEntry>) => {
  const all: Contact[] = [
    { label: 'BRAND_STORE', value: storeUrl, link: webPage(storeUrl) },
    { label: 'BRAND_WEBSITE', value: website, link: webPage(website) },
    { label: 'BRAND_MOBILE', value: mobile, link: `tel:${mobile}` },
  ]
  // Drops contacts without a value, among them the bare `tel:` link that an empty phone number
  // would give. The order of the rest stays: shop, website, phone.
  return all.filter(({ value }) => value)
}

/** A brand's description, shop, website and phone number. */
export default function BrandInfo({ route }: ScreenProps<{ brandID: string | number }>) {
  const styles = sheet.useDynamicStyle()
  const [brand, setBrand] = useState<BrandEntry>()
  const brandID = route.params?.brandID
  useEffect(() => {
    // Belongs to one run of the effect. The cleanup clears it when the ID changes or the screen
    // closes, so a slow earlier read cannot replace the brand that is shown now.
    let isCurrent = true
    storedBrands().then((brands) => isCurrent && setBrand(brands.find(({ id }) => id === brandID)))
    return () => {
      isCurrent = false
    }
  }, [brandID])
  // Covers both the time before the read ends and an ID that no stored brand has; the two look the
  // same to the user.
  if (!brand) return <CardPage>{null}</CardPage>
  // Logo and name come from `brandRow`, while the description and contacts are taken from the
  // stored entry itself.
  const { manufacturerLogo, manufacturerDisplayName } = brandRow(brand)
  return (
    <CardPage>
      <Card style={{ borderRadius: 16 }}>
        <View style={styles.head}>
          <BrandLogo address={manufacturerLogo} size={88} corner={44} />
          <FontText style={styles.name}>{manufacturerDisplayName}</FontText>
          {!!brand.manufacturerDesc && (
            <FontText style={styles.description}>{brand.manufacturerDesc}</FontText>
          )}
        </View>
      </Card>
      {linksOf(brand).map(({ label, value, link }) => (
        <Card key={label}>
          <Row
            label={translate(label)}
            isWide
            hasArrow={false}
            onPress={link ? () => void appLife.openLink(link) : undefined}
          >
            <FontText style={styles.link}>{value}</FontText>
          </Row>
        </Card>
      ))}
    </CardPage>
  )
}

const sheet = QStyleSheet.create({
  head: { alignItems: 'center', padding: 24 },
  name: {
    marginTop: 14,
    fontSize: 16,
    lineHeight: 22,
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
  link: {
    maxWidth: '100%',
    paddingVertical: 12,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'right',
    color: '#8bafdf',
  },
  description: {
    alignSelf: 'stretch',
    marginTop: 12,
    fontSize: 15,
    lineHeight: 22,
    color: DynamicColors.subTitleTextColor,
  },
})
