/*
 * Checks which family and weight `resolveFontStyle` ends up with, and that family names and font
 * files match.
 */
import { fontFiles } from './fontFiles'
import { FontFamilyMap, resolveFontStyle } from './fonts'

// Only a weight given as text with `SHN` picks another face and becomes "normal"; the number 600,
// or another font, leaves the weight alone.
test.each([
  [undefined, 'SHN', 'SourceHanSansCN-Normal', undefined],
  [{ fontWeight: 'bold' }, 'SHN', 'SourceHanSansCN-Heavy', 'normal'],
  [{ fontWeight: '300' }, 'SHN', 'SourceHanSansCN-Normal', 'normal'],
  [[{ fontWeight: '700' }, { fontWeight: '500' }], 'SHN', 'SourceHanSansCN-Medium', 'normal'],
  [{ fontWeight: 600 }, 'SHN', 'SourceHanSansCN-Normal', 600],
  [{ fontWeight: '600' }, 'SHM', 'SourceHanSansCN-Medium', '600'],
  [{ fontWeight: '600' }, 'Montserrat-Bold', 'Montserrat-Bold', '600'],
] as const)('%j in %s is drawn in %s', (style, font, family, weight) => {
  const drawn = Object.assign({}, ...resolveFontStyle(style as any, font))
  expect([drawn.fontFamily, drawn.fontWeight]).toEqual([family, weight])
})

test('every named font has its file', () => {
  // Sorted, because the two lists are written in different orders.
  expect(Object.keys(fontFiles).sort()).toEqual(Object.values(FontFamilyMap).sort())
  expect(Object.keys(fontFiles)).toHaveLength(25)
})
