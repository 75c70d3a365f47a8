/*
 * Tests the drawings' notation and the way from an icon name to its picture, size and colour. The
 * first test reads the parsed shapes directly; the others render SvgIcon through `draw` and
 * compare what the svg element contains.
 */
import { render } from '@testing-library/react'
import { svgDrawings } from '@/components/icons/drawings'
import { svgIconNameMap } from '@/components/icons/iconNames'
import { readShapes } from '@/components/icons/shapes'
import { SvgIcon, type SvgIconProps } from './SvgIcon'

const draw = (props: SvgIconProps) => {
  const { container, unmount } = render(<SvgIcon {...props} />)
  const svg = container.querySelector('svg')!
  // Colours are the distinct fill and stroke values other than "none", so an icon with several red
  // paths gives just one entry.
  const result = {
    size: `${svg.getAttribute('width')}x${svg.getAttribute('height')}`,
    colours: [...new Set(svg.innerHTML.match(/(?<=(fill|stroke)=")(?!none)[^"]+/g))],
    picture: [...svg.querySelectorAll('path')].map((path) => path.getAttribute('d')).join(),
  }
  unmount()
  return result
}

test('every drawing has valid paths, and no two are the same', () => {
  const drawings = Object.values(svgDrawings)
  const paths = drawings.map((drawing) => Object.values(readShapes(drawing)).join('|'))
  expect(new Set(paths).size).toBe(drawings.length)
  // Path commands and numbers only: a typing mistake in the notation shows as NaN or a leftover letter.
  for (const path of paths) expect(path).toMatch(/^[MmLlHhVvCcSsQqAaZz\d\s.|-]+$/)
})

test('every icon name has its own picture; an unknown one shows the home', () => {
  expect(Object.keys(svgIconNameMap)).toHaveLength(68)
  const pictures = Object.keys(svgIconNameMap).map((name) => draw({ name }).picture)
  // The name "huijia" already shows the home, so another name that fell back to it would make this
  // set smaller than 68.
  expect(new Set(pictures).size).toBe(68)
  const home = draw({ name: 'huijia' })
  // "constructor" is a key that plain objects inherit, so looking it up gives a function and not
  // undefined; it must still end at the home.
  for (const name of ['OFFICE', 'constructor', undefined]) expect(draw({ name })).toEqual(home)
})

test.each([
  [{}, '24x24'],
  [{ width: 34 }, '34x34'],
  [{ height: 10 }, '24x10'],
  [{ size: 18, width: 34, height: 10 }, '18x18'],
])('size of %j', (props, size) => {
  expect(draw({ name: 'woshi', ...props }).size).toBe(size)
})

test('an icon has one colour, and `color` wins over `fill`', () => {
  expect(draw({ name: 'woshi', color: 'red', fill: 'blue' }).colours).toEqual(['red'])
  expect(draw({ name: 'woshi', fill: 'blue' }).colours).toEqual(['blue'])
})
