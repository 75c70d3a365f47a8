/*
 * Tests the guides by their output: the language and alternation of router steps, the titles of
 * the step list around its limit of ten words, and the rewriting of picture addresses.
 */
import { render } from '@testing-library/react'
import { settings } from '@/config/settings'
import { routerGuideContent, routerMakers } from './routerGuides'
import { pictureAddress, StepGuideList } from './StepGuideList'

test.each([
  ['de', '1. Connect'],
  ['zh-Hant', '1、将手机'],
])('routers are explained in the language that is nearest to %s', (language, begin) => {
  for (const name of routerMakers) {
    const { content = [] } = routerGuideContent(name, language)
    expect(content[0].text?.startsWith(begin)).toBe(true)
    // Pictures sit at the odd indexes: four steps with three pictures give seven entries, with
    // pictures at 1, 3 and 5.
    expect(content.map(({ image }) => Boolean(image))).toEqual(content.map((_, index) => index % 2 === 1))
  }
  expect(routerGuideContent('OTHER', language)).toEqual({})
})

// Ten is the last count with translated number words; eleven switches to digits.
test.each([
  [1, ''],
  [10, 'Step 10'],
  [11, 'Step 11'],
])('a guide of %i steps', (count, last) => {
  // Empty `tips` render no text, which leaves the titles alone in `textContent`.
  const data = Array.from({ length: count }, () => ({ tips: '' }))
  const { container } = render(<StepGuideList data={data} />)
  expect(container.textContent?.endsWith(last)).toBe(true)
  expect(container.textContent?.match(/Step/g)?.length ?? 0).toBe(count === 1 ? 0 : count)
})

test('pictures of the developers’ site come from its storage, others keep their address', () => {
  const { site, storage } = settings.guideStorage
  expect(pictureAddress(`${site}a/b.png`)).toBe(`${storage}a/b.png`)
  expect(pictureAddress('https://example.com/siteApi/b.png')).toBe('https://example.com/siteApi/b.png')
})
