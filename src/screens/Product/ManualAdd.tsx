/*
 * Draws the catalogue as tiles under category headings and starts the set-up of whatever is
 * tapped. The sections are read once and shared by the grid and the search, which takes the grid's
 * place while `isSearching` is true. Product tiles and search results go through `add`, whereas a
 * series tile goes through `addSeries`, which chooses the set-up pages by the first model of the
 * series.
 */
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { IProduct } from '@/config/products/types'
import type { ScreenProps } from '@/screens/screenProps'
import { goToConfig } from '@/services/onboarding/routing'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk, getProductNameFromConfig } from '@/services/products/productService'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { type AggregatedProductEntry, readCatalogue } from './catalogue'
import { ProductSearch } from './ProductSearch'
import { ProductTile, TileGrid, useTileWidth } from './ProductTile'
import { isAddedByCode, useAddProduct } from './useAddProduct'

/** All products by category, to add an appliance that wasn't found by itself. */
export default function ManualAdd({ navigation }: ScreenProps<{ onSearchPress: () => void }>) {
  const { language } = useStore()
  const styles = sheet.useDynamicStyle()
  // The function itself is passed, so the catalogue is read on the first render and not again when
  // the search opens or closes.
  const [sections] = useState(readCatalogue)
  const [isSearching, setSearching] = useState(false)
  const width = useTileWidth()
  const add = useAddProduct('ManualAdd')
  // Puts a function that opens the search into the route's params, where code outside this
  // component can call it. React keeps `setSearching` the same between renders, so registering
  // once is enough.
  useEffect(() => navigation.setParams({ onSearchPress: () => setSearching(true) }), [])

  const addSeries = (series: AggregatedProductEntry) => {
    const [productKey] = series.productKeys
    const ofSeries = { icon: series.icon, aggregatedProductKeys: series.productKeys }
    const first = getItemForPk(productKey)
    // `ofSeries` is spread last, so the icon and the key list of the series win over those of the
    // first model.
    if (first && !isBLE(first) && !isAddedByCode(first))
      return goToConfig({ item: { ...first, ...ofSeries } })
    // Also reached when no product is found for the first key, so the device is built from the
    // series entry and not from a product record. The pump series has a `bleAddConfig` and
    // therefore opens 'BleDeviceTips' from here.
    const device = { ...series, ...ofSeries, productKey }
    navigation.navigate(series.bleAddConfig ? 'BleDeviceTips' : 'BleAdd', { device })
  }

  const tile = (key: string, entry: AggregatedProductEntry | IProduct, onPress: () => void) => (
    <ProductTile
      key={key}
      icon={entry.icon}
      name={getProductNameFromConfig(entry, language.key)}
      width={width}
      onPress={onPress}
    />
  )
  // Has to stay below the hooks, which React needs in the same order on every render. A model of a
  // series that is found by searching is added by its own record, without `addSeries`.
  if (isSearching) {
    return <ProductSearch sections={sections} onPress={add} onCancel={() => setSearching(false)} />
  }
  return (
    <CardPage>
      {sections.map(({ title, series, tiles }) => (
        <View key={title}>
          <FontText style={styles.title}>{translate(title)}</FontText>
          <TileGrid>
            {series && tile(series.id, series, () => addSeries(series))}
            {tiles.map((product) => tile(String(product.productKey), product, () => add(product)))}
          </TileGrid>
        </View>
      ))}
    </CardPage>
  )
}

const sheet = QStyleSheet.create({
  title: {
    marginBottom: spacing.belowHeading,
    marginLeft: spacing.headingInset,
    fontSize: 15,
    lineHeight: 22,
    color: DynamicColors.titleTextColor,
  },
})
