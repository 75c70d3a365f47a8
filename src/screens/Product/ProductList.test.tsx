/*
 * Renders the list with different route params and checks which products it offers and where a tap
 * leads. The product data is replaced before each test, while the filters and the choice between
 * scanning and set-up run for real. Just the two exits, `goToConfig` and `scan`, are mocks that
 * record their calls.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import type { IProduct } from '@/config/products/types'
import { productService } from '@/services/products/productService'
import { StoresContext } from '@/stores/context'
import ProductList from './ProductList'

/**
 * Jest moves `jest.mock` above the imports and lets its factories refer to outer variables whose
 * names begin with "mock". The arrow functions below read these two only when called, by which
 * time they are set.
 */
const mockConfig = jest.fn()
const mockScan = jest.fn()
jest.mock('@/services/onboarding/routing', () => ({ goToConfig: (request: object) => mockConfig(request) }))
jest.mock('@/stores/scannedCodes/qrDispatcher', () => ({ scan: (request: object) => mockScan(request) }))
jest.mock('@react-navigation/native', () => ({ useNavigation: () => ({}) }))

const product = (name: string, fields: Partial<IProduct> = {}): IProduct => ({
  productKey: name,
  productSecret: 's',
  name,
  ...fields,
})
const washer = product('washer', { btWifi: { content: [{ text: 'HOLD' }] }, softAPSSIDPrefix: 'W-' })

const open = (params: object) => {
  render(
    <StoresContext.Provider value={{ language: { key: 'en' } } as never}>
      <ProductList {...({ route: { params } } as any)} />
    </StoresContext.Provider>,
  )
  // The `queryAll` form returns an empty array when nothing matches, which the case of an empty
  // list needs; `getAll` would throw.
  return screen.queryAllByTestId('PRODUCT').map(({ textContent }) => textContent)
}

// Apart from the washer, the narrowband and the cellular product, each entry tries one filter:
// found by the gateway or not, of a brand, hidden, or in another cloud.
beforeEach(() => {
  productService.data = [
    washer,
    product('narrowband', { m2mProtoc: 'NBIOT' }),
    product('cellular', { m2mProtoc: 'CELLULAR' }),
    product('lamp', { isGatewaySubdeviceProduct: true, m2mProtoc: 'WIFI' }),
    product('sensor', { isGatewaySubdeviceProduct: true, m2mProtoc: 'MESH' }),
    product('scales', { brand: { id: 7, name: 'B' } }),
    product('former', { disableProductList: true }),
    product('cloudy', { m2mProtoc: 'THIRD_CLOUD' }),
  ]
})

// In the first case the washer is left out because a brand page has it, and a brand without keys
// does no harm. In the third, 'cloudy' stays, as the filter for other clouds applies to the
// unbranded list and not to products asked for by key. In the last, an empty array still counts as
// a choice and doesn't fall back to the unbranded list.
test.each([
  [{ brandList: [{ productKeys: ['washer'] }, {}] }, ['narrowband', 'cellular', 'sensor']],
  [{ brandID: '7' }, ['scales']],
  [{ showType: 'Row', products: ['scales', 'former', 'unknown', 'cloudy'] }, ['scales', 'cloudy']],
  [{ products: [] }, []],
])('opened with %j the list offers %j', (params, names) => {
  expect(open(params)).toEqual(names)
})

test('products with a SIM card are added by their code, others by the set-up pages with the whole product record', () => {
  open({})
  fireEvent.click(screen.getByText('narrowband'))
  fireEvent.click(screen.getByText('cellular'))
  // Checked before the washer is tapped, so that a SIM product which wrongly reached the set-up
  // pages would show.
  expect(mockScan).toHaveBeenCalledTimes(2)
  expect(mockConfig).not.toHaveBeenCalled()
  fireEvent.click(screen.getByText('washer'))
  expect(mockConfig).toHaveBeenCalledWith({ item: washer })
})
