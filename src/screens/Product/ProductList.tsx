/*
 * Offers a set of products as tiles or rows and hands the chosen one to `useAddProduct`.
 * `productsOf` picks the source from the route's params, and `selectableProducts` and
 * `isFoundByGateway` then thin it out. The result is turned into plain entries that both layouts
 * draw. The header is worked out separately by `titleOf` and `navigationOptions` from the same
 * params, without the component's state.
 */
import { useState } from 'react'
import { InfoButton } from '@/components/buttons/InfoButton'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { IProduct } from '@/config/products/types'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { ports } from '@/services/ports'
import { getBrand } from '@/services/products/brands'
import { getProductsConfig } from '@/services/products/productLists'
import { getProductNameFromConfig } from '@/services/products/productService'
import { StatisticsUtil } from '@/services/statistics'
import { useStore } from '@/stores/context'
import { ProductTile, TileGrid, useTileWidth } from './ProductTile'
import { ownProducts, selectableProducts } from './selectableProducts'
import { useAddProduct } from './useAddProduct'

/**
 * The params are read as `Partial`, so the code has to cope with each of them being absent.
 */
interface Params {
  /** "Box" for tiles, anything else for rows. */
  showType: string
  brandID: string
  brandName: string
  /** Keys of the products to show. */
  products: string[]
  /** Brands with pages of their own. The list of unbranded products leaves out theirs. */
  brandList: { productKeys?: string[] }[]
  /** The server has more about the brand, which a button in the header opens. */
  isFromRemote: boolean
}

type Props = ScreenProps<Params>

/**
 * The order decides: explicit keys win over a brand, and a brand over the unbranded list. An empty
 * `products` array is truthy and so gives an empty page. If `getBrand` finds nothing, the
 * unbranded list is shown.
 */
function productsOf({ products, brandID, brandList = [] }: Partial<Params>) {
  if (products) return getProductsConfig(products)
  const brand = getBrand({ brandID })
  if (brand) return brand.products
  // With `[{ productKeys: ['washer'] }, {}]` the set holds just 'washer', since a brand without
  // keys adds nothing.
  const elsewhere = new Set(brandList.flatMap(({ productKeys }) => productKeys ?? []))
  return ownProducts().filter(({ productKey }) => !elsewhere.has(productKey as string))
}

/** Devices that aren't listed, since their gateway finds them by itself. */
const isFoundByGateway = ({ isGatewaySubdeviceProduct, m2mProtoc }: IProduct) =>
  isGatewaySubdeviceProduct && ['WIFI', 'ZIGBEE'].includes(`${m2mProtoc}`)

/** Lists the products of a brand, or those without a brand, to choose the one to add. */
export default function ProductList({ route }: Props) {
  const { language } = useStore()
  // Worked out on the first render and then kept, so params that change while the page is open
  // don't alter the list.
  const [products] = useState(() =>
    selectableProducts(productsOf(route.params ?? {})).filter((product) => !isFoundByGateway(product)),
  )
  const width = useTileWidth()
  const add = useAddProduct('ProductSelect')
  // The statistics follow once `add` has finished; if it rejects, nothing is counted. `void` marks
  // that nobody waits for the count itself.
  const choose = async (product: IProduct) => {
    await add(product)
    const { productKey } = product
    void StatisticsUtil.postCalculateEvent({ id: 'DeviceProductTypeCount', extra: { productKey } })
  }
  // The name falls back to an empty string, so that a product without one can still be drawn and
  // tapped.
  const entries = products.map((product) => ({
    key: String(product.productKey),
    icon: product.icon,
    name: getProductNameFromConfig(product, language.key) ?? '',
    onPress: () => choose(product),
  }))
  // Comes after all hooks, because React needs them called on every render, even when there is
  // nothing to list.
  if (!entries.length) return <EmptyStateView text1={translate('未找到相关产品')} style={{ flex: 1 }} />
  // The default has to match the one in `titleOf`; otherwise the title could belong to the other
  // layout.
  const { showType = 'Box' } = route.params ?? {}
  return (
    <CardPage>
      {showType === 'Box' ? (
        <TileGrid>
          {entries.map(({ key, ...entry }) => (
            <ProductTile key={key} {...entry} width={width} />
          ))}
        </TileGrid>
      ) : (
        entries.map(({ key, icon, name, onPress }) => (
          <Card key={key}>
            <Row
              {...testID('PRODUCT')}
              label={name}
              icon={
                <DeviceIcon source={icon ? { uri: icon } : undefined} style={{ width: 36, height: 36 }} />
              }
              onPress={onPress}
            />
          </Card>
        ))
      )}
    </CardPage>
  )
}

/**
 * A name passed by the caller saves the lookup. A brand that can't be found gives an empty title
 * rather than the general one, which is for pages without a `brandID`.
 */
function titleOf({ showType = 'Box', brandID, brandName }: Partial<Params>) {
  if (brandName) return brandName
  if (brandID) return getBrand({ brandID, languageKey: ports.languageKey() })?.name ?? ''
  return translate(showType === 'Box' ? 'DEVICE_TYPE' : 'UNIVERSAL_BRANDS')
}

// Runs outside the component, which is why the language in `titleOf` comes from `ports` and not
// from the store hook. Spreading `false` or `undefined` adds nothing, so without `isFromRemote`
// there is no `headerRight` at all.
ProductList.navigationOptions = ({ navigation, route: { params = {} } }: Props) => ({
  title: titleOf(params),
  ...(params.isFromRemote && {
    headerRight: () => (
      <InfoButton onPress={() => navigation.navigate('BrandInfo', { brandID: params.brandID })} />
    ),
  }),
})
