import { act, render } from '@testing-library/react'
import { globals } from '@/config/globals'
import { getCommunityBanners } from '@/services/rest/explore'
import { StoresContext } from '@/stores/context'
import { stores } from '@/stores/registry'
import { HomeBannerCarousel } from './HomeBannerCarousel'

jest.mock('@/services/rest/explore')

test('the place of banners is kept from the first frame on, until there turn out to be none', async () => {
  globals.isAnonymous = false
  let answer: (result: any) => void = () => {}
  jest.mocked(getCommunityBanners).mockReturnValue(
    new Promise((resolve) => {
      answer = resolve
    }),
  )
  stores.homes.setExpectsBanners(true)
  const { container } = render(
    <StoresContext value={stores}>
      <HomeBannerCarousel />
    </StoresContext>,
  )
  expect(container.children).toHaveLength(1)
  await act(async () => answer({ success: true, data: [] }))
  expect(container.children).toHaveLength(0)
  expect(stores.homes.expectsBanners).toBe(false)
})
