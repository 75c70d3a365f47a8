/*
 * Checks two things about the carousel with a mocked banner service: that it turns by itself only
 * in front, and that it holds its place until an empty list arrives.
 */
import { act, render } from '@testing-library/react'
import { globals } from '@/config/globals'
import { getCommunityBanners } from '@/services/rest/explore'
import { HomeBannerCarousel } from './HomeBannerCarousel'

/**
 * The prefix `mock` is needed: Jest hoists `jest.mock` above the declarations and rejects
 * factories that use other outer variables.
 */
let mockFront = true
jest.mock('@react-navigation/native', () => ({
  useFocusEffect: (effect: () => void) =>
    require('react').useEffect(() => (mockFront ? effect() : undefined), [effect]),
}))
jest.mock('@/services/rest/explore')

test.each([true, false])('banners change only while their page is in front (%s)', async (isInFront) => {
  globals.token = 'token'
  mockFront = isInFront
  jest.useFakeTimers()
  const data = [1, 2].map((id) => ({ id, title: `${id}`, cover: 'x' }))
  jest.mocked(getCommunityBanners).mockResolvedValue({ success: true, code: 200, data } as never)
  const page = render(<HomeBannerCarousel />)
  // Lets the mocked answer arrive, so that the slides and their timer exist before the clock
  // moves.
  await act(async () => {})
  // Longer than the 4000 ms for which a banner stands still.
  await act(() => jest.advanceTimersByTimeAsync(4500))
  // Role queries leave out `aria-hidden` slides, and `getByRole` throws if more than one button
  // remains.
  expect(page.getByRole('button').getAttribute('aria-label')).toBe(isInFront ? '2' : '1')
  page.unmount()
  jest.useRealTimers()
})

test('a placeholder shows from the first frame on, until the server answers that there are no banners', async () => {
  globals.token = 'token'
  let answer: (result: any) => void = () => {}
  jest.mocked(getCommunityBanners).mockReturnValue(
    new Promise((resolve) => {
      // Hands the resolver out, so the test itself decides when the server answers.
      answer = resolve
    }),
  )
  const { container } = render(<HomeBannerCarousel />)
  expect(container.children).toHaveLength(1)
  await act(async () => answer({ success: true, data: [] }))
  expect(container.children).toHaveLength(0)
})
