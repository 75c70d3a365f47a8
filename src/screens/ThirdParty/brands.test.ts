/*
 * Checks how brand lists are merged, numbered, grouped and read from storage, and how return links
 * are parsed. The helpers build makers and rows from a few values, so a test names just the fields
 * that matter to it. Storage is replaced by a spy; the other functions work on plain values.
 */
import { keyValue } from '@/platform/keyValue'
import type { RemoteManufacturer } from '@/services/rest/makers'
import { accountRows, brandRow, mergeBrands, sortByChar, storedBrands } from './brands'
import { readReturnLink } from './returnLink'

/**
 * The id also makes the technical name, so `maker(7, 'Moon')` is 'm7'. `fields` is spread last and
 * can override any default.
 */
const maker = (id: number, manufacturerDisplayName: string, fields: Partial<RemoteManufacturer> = {}) => ({
  id,
  manufacturerName: `m${id}`,
  manufacturerDisplayName,
  productKeys: [],
  ...fields,
})
const rows = (...names: string[]) => names.map((name, id) => brandRow(maker(id, name)))

test('an own brand replaces the maker of the same name, and its products’ secrets aren’t stored', () => {
  const products = [{ productKey: ['a', 'b'], productSecret: 'secret', name: 'x' }]
  // The ids '7' and 7 differ in type; it is the shared name 'Moon' that drops the maker.
  const merged = mergeBrands(
    [{ id: '7', name: 'Moon', products } as never],
    [maker(7, 'Moon'), maker(8, 'Sun')],
  )
  expect(merged.map(({ id, productKeys }) => [id, productKeys])).toEqual([
    ['7', ['a', 'b']],
    [8, []],
  ])
  expect(JSON.stringify(merged)).not.toContain('secret')
})

test('several accounts of one maker are numbered; an unknown maker keeps its technical name', () => {
  // The account ids are the positions in the input, so the expected order 0, 2, 1 shows that both
  // accounts of 'm1' move together ahead of 'lost'.
  const accounts = ['m1', 'lost', 'm1'].map((manufacturer, i) => ({ manufacturer, muserId: `${i}` }))
  const shown = accountRows(accounts, [maker(1, 'Moon')])
  expect(shown.map(({ label, muserId }) => [label, muserId])).toEqual([
    ['Moon (1)', '0'],
    ['Moon (2)', '2'],
    ['lost', '1'],
  ])
})

test('brands are grouped by initials, Chinese ones by their reading; signs and digits come last', () => {
  const brands = rows('9 rooms', '重量', 'über', '安心', 'acorn', '小米粒', '月亮', '%')
  // With an empty display name the row's label falls back to the technical name. It is still kept
  // out of the groups, because it is returned apart as `universal`.
  const { sections } = sortByChar([...brands, brandRow(maker(50, '', { manufacturerName: '通用品牌' }))], '')
  expect(sections.map(({ key, data }) => key + data.map(({ label }) => label))).toEqual([
    'A安心,acorn',
    'Uüber',
    'X小米粒',
    'Y月亮',
    'Z重量',
    '#9 rooms,%',
  ])
  // 'CO' is lowered to 'co' and found inside 'acorn' alone. The universal entry comes back
  // although its label doesn't match the search.
  const found = sortByChar([...brands, brandRow(maker(50, '通用', { manufacturerName: '通用品牌' }))], 'CO')
  expect(found.sections.map(({ key }) => key)).toEqual(['A'])
  expect(found.universal?.brandID).toBe(50)
})

// '{' fails to parse and ends in the catch. The last two are valid JSON but not lists of objects,
// so the check after parsing has to sort them out.
test.each([null, '{', '{"id":1}', '[1,null]'])('the stored text %j counts as no brands', async (stored) => {
  jest.spyOn(keyValue, 'getItem').mockResolvedValue(stored)
  expect(await storedBrands()).toEqual([])
})

// Values are split at '&' before being decoded once: '%26' becomes a '&' within the id, and
// '%2525' becomes '%25', not '%'. The malformed '100%' is kept as it stands, and 'TRUE' doesn't
// count as granted.
test.each([
  ['tavemi://maker-account?state=true&user_id=a%2Bb%26c%2525', { isGranted: true, mUserId: 'a+b&c%25' }],
  ['tavemi://maker-account?state=true', { isGranted: true, mUserId: '' }],
  ['tavemi://maker-account/?state=TRUE&user_id=100%', { isGranted: false, mUserId: '100%' }],
  ['tavemi://maker-account', { isGranted: false, mUserId: '' }],
  ['tavemi://pump-island/power?state=true&user_id=a', undefined],
  ['https://example.com/?to=tavemi://maker-account?state=true', undefined],
])('the link %s answers %j', (link, answer) => {
  expect(readReturnLink(link)).toEqual(answer)
})
