/*
 * Checks the product tables for clashes and follows single products from their compact definitions
 * to finished data points and texts. A small record then goes through correctProduct twice, once
 * with hardly anything of its own and once with all guides, to show what is filled in and what is
 * kept.
 */
import { settings } from '../settings'
import { correctProduct } from './correctProduct'
import { sharePKMap } from './keyTables'
import { product_list } from './productList'
import { productTable } from './productTable'
import { getProductLanguageJson } from './productTexts'
import type { IProduct } from './types'

const points = ({ templateConfig }: IProduct) => templateConfig!.autoFeatureList!
/**
 * Searches by `name`, not by the PL_PRODUCT_NAME that may differ from it. A renamed product gives
 * undefined, and the test fails at the first access.
 */
const productNamed = (name: string) => product_list.find((product) => product.name === name)!

test('each product of the table has its own key and every one of its data points once', () => {
  const keys = product_list.map(({ productKey }) => productKey)
  expect(new Set(keys).size).toBe(keys.length)
  for (const key of keys) expect(key).toHaveLength(32)
  for (const product of product_list) {
    const names = points(product).map(({ name }) => name)
    expect(new Set(names).size).toBe(names.length)
  }
})

test('no two products have the same number in share links, or the same code on their labels', () => {
  const entries = Object.values(productTable)
  const { furtherSharedProducts } = settings
  const numbered = entries.filter(({ shareNumber }) => shareNumber !== undefined)
  // A number used twice would fall together into one key and leave the map too short. The table's
  // 18 numbers and the fixed 10, 12 and 15 make 21.
  expect(Object.keys(sharePKMap)).toHaveLength(numbered.length + furtherSharedProducts.length)
  // Numbers of the table are spread over the fixed ones, so a product numbered 10 would push out a
  // further shared product.
  expect(Object.values(sharePKMap)).toEqual(expect.arrayContaining(furtherSharedProducts))
  const codes = entries.flatMap(({ labelCode }) => labelCode ?? [])
  expect(new Set(codes).size).toBe(codes.length)
})

test('a data point has its range, its access and the label of every value', () => {
  const pump = productNamed('轻韵吸奶器R86')
  expect(points(pump).find(({ name }) => name === 'battery_percentage')).toEqual({
    id: 9,
    name: 'battery_percentage',
    display_name: '电池电量',
    type: 'status_readonly',
    data_type: 'uint8',
    uint_spec: { min: 0, max: 100, ratio: 1, addition: 0 },
  })
  // The numbers run from 0 to 27 and then jump to 34 and from 35 to 37, so this also covers
  // entries that set their own number.
  expect(points(pump).map(({ id }) => id)).toEqual([...Array(28).keys(), 34, 35, 37])
  expect(pump.language!.zh).toMatchObject({
    'DP-charging@1': '是',
    'DP-two_sxh_mode6': '28舒适循环模式6',
    PL_PRODUCT_NAME: '轻韵®吸奶器86系列',
  })
  const maker = productNamed('智能泡奶机N75')
  expect(points(maker).find(({ name }) => name === 'work_state')?.enum).toEqual([
    'Heating',
    'Keeping',
    'Cooling',
  ])
  expect(maker.language!.zh!['DP-work_state@2']).toBe('Cooling')
  // Looks up the text by the key in the guide's step, which shows that the step and its text
  // belong together.
  expect(maker.language!.zh![maker.btWifi!.content[0].text!]).toContain('Wi-Fi')
})

describe('a product that arrives while the app runs', () => {
  const record: IProduct = {
    productKey: 'key',
    productSecret: 'secret',
    language: { zh: { PL_PRODUCT_NAME: '灯', HINT: '' } },
    softAp: { content: [] },
  }

  test('gets the common guides and their texts in all languages', () => {
    const product = correctProduct(record)
    // Both languages of the completed record, zh and en, are among the 28 of the common guides, so
    // they add none.
    expect(Object.keys(product.language!)).toHaveLength(28)
    expect(product.language!.en).toMatchObject({
      PL_PRODUCT_NAME: '灯',
      HINT: ' ',
      COMMON_TEXT_7: 'Power on',
    })
    // No languages were passed, so Japanese isn't filled from Chinese and holds just the seven
    // guide texts.
    expect(Object.keys(product.language!.ja!)).toHaveLength(7)
    expect(product.softAp!.content.map(({ title }) => product.language!.zh![title!])).toEqual([
      '长按开关3秒',
      '确认指示灯慢闪（1秒1次）并持续闪烁',
    ])
    expect(product).toMatchObject({ m2mProtoc: 'WIFI', networkConfigType: ['SOFT_AP'] })
    expect(record.language).toEqual({ zh: { PL_PRODUCT_NAME: '灯', HINT: '' } })
  })

  test('keeps its own guides, texts and connection', () => {
    const own = { content: [{ title: 'HINT' }] }
    const product = correctProduct(
      {
        ...record,
        m2mProtoc: 'BLE',
        usingAdapter: 'QenAdapterWifiBle',
        waveCast: own,
        softAp: own,
        btWifi: own,
        resetDevice: own,
      },
      [{ key: 'ja' }],
    )
    expect(product).toMatchObject({ m2mProtoc: 'BLE', networkConfigType: ['BT_WIFI'], btWifi: own })
    // With four guides of its own the product takes no common texts, hence no further languages.
    expect(Object.keys(product.language!)).toEqual(['zh', 'en', 'ja'])
    expect(product.language!.ja).toEqual({ PL_PRODUCT_NAME: '灯', HINT: ' ' })
  })
})

// "zh-Hant" has no table and falls back to its first two letters; "en" finds none at all and gets
// an empty table.
test.each([
  ['zh-Hant', '智能泡奶机N75'],
  ['zh', '智能泡奶机N75'],
  ['en', undefined],
])('a built-in product has Chinese texts only: %s', (language, name) => {
  expect(getProductLanguageJson(productNamed('智能泡奶机N75'), language).PL_PRODUCT_NAME).toBe(name)
})
