/*
 * Shows a search bar and, below it, the products that match the text typed so far. The text is the
 * only state here: `findProducts` runs again on each render, so the results can't lag behind it.
 * What a tap or a cancel does is left to the caller through `onPress` and `onCancel`.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { SearchBar } from '@/components/forms/SearchBar'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { IProduct } from '@/config/products/types'
import { testID } from '@/config/utils/testID'
import { useStore } from '@/stores/context'
import { QStyleSheet } from '@/theme/kit'
import { findProducts, type Section } from './catalogue'

/**
 * The caller supplies the sections, so the search covers the same catalogue as the caller's own
 * page. It looks through each section's `products`, which also hold models that have no tile of
 * their own.
 */
interface Props {
  sections: Section[]
  onPress: (product: IProduct) => void
  onCancel: () => void
}

/** Searches the catalogue by name, model or category. */
export function ProductSearch({ sections, onPress, onCancel }: Props) {
  const { language } = useStore()
  const styles = sheet.useDynamicStyle()
  const [typed, setTyped] = useState('')
  // Blank text finds nothing instead of everything. An empty result therefore has two meanings,
  // and the message further down checks `typed.trim()` to appear only after a real search.
  const found = findProducts(sections, typed, language.key)
  const hint = translate('请输入产品名称或型号搜索使用指南')
  return (
    <View style={styles.page}>
      <PageBackgroundLayer />
      <SearchBar autoFocus hint={hint} value={typed} onChangeText={setTyped} onCancel={onCancel} />
      <CardPage isForm>
        {found.length > 0 && (
          <Card>
            {found.map(({ product, name, kind }) => (
              <Row
                key={String(product.productKey)}
                {...testID('PRODUCT')}
                label={name}
                note={kind}
                icon={<DeviceIcon source={{ uri: product.icon }} style={styles.picture} />}
                onPress={() => onPress(product)}
              />
            ))}
          </Card>
        )}
        {!!typed.trim() && !found.length && (
          <EmptyStateView text1={translate('未找到相关产品')} style={styles.nothing} />
        )}
      </CardPage>
    </View>
  )
}

/**
 * The message needs its own distance from the search bar, as it stands outside the card that holds
 * the results.
 */
const sheet = QStyleSheet.create({
  page: { flex: 1 },
  picture: { width: 50, height: 50 },
  nothing: { paddingTop: 40 },
})
