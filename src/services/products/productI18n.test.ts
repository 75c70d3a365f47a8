/*
 * Checks the order in which `productI18n` looks for a text, with language and panel replaced
 * through `ports`.
 */
import type { IProduct } from '@/config/products/types'
import { ports } from '../ports'
import { productI18n } from './productI18n'

const product: IProduct = {
  productKey: 'k',
  productSecret: 's',
  language: { zh: { STEP: '取消', OWN: '自己' }, de: { OWN: 'eigen' } },
}
/**
 * Like a translator without a match, `t` returns the key itself, which must not count as a text:
 * 'STEP' therefore goes on to '取消'.
 */
const panel = { i18n: { t: (key: string) => (key === 'MODE' ? 'Mode of the panel' : key) } }

test.each([
  ['de-AT', 'OWN', 'eigen'],
  ['zh-Hant', 'OWN', '自己'],
  ['en', 'MODE', 'Mode of the panel'],
  ['en', 'STEP', 'Cancel'],
  ['en', 'NOWHERE', 'NOWHERE'],
])('in %s, %s reads "%s"', (language, key, text) => {
  ports.languageKey = () => language
  ports.panelOf = () => panel as never
  expect(productI18n(key, product)).toBe(text)
})

test('an unknown product has no texts', () => {
  expect(productI18n('STEP', 'unknown')).toBe('STEP')
})
