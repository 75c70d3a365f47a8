/*
 * Runs the hook with a captured link listener and a faked browser, sending the same link after a
 * failed and after a successful opening.
 */
import { act, renderHook } from '@testing-library/react'
import { appLife } from '@/platform/appLife'
import { useAuthorisation } from './useAuthorisation'

test('a return link only counts after the maker’s page could be opened', async () => {
  let arrive: (link: string) => void = () => {}
  jest.spyOn(appLife, 'onLink').mockImplementation((listener) => {
    arrive = listener
    return () => {}
  })
  // The first opening fails, which puts back the state where no link is awaited, so `onGranted`
  // has 0 calls; the second succeeds and gives 1.
  const open = jest.spyOn(appLife, 'openLink').mockResolvedValueOnce(false).mockResolvedValue(true)
  const onGranted = jest.fn()
  const { result } = renderHook(() => useAuthorisation(7, onGranted))
  for (const calls of [0, 1]) {
    await act(() => result.current.start())
    arrive('tavemi://maker-account?state=true&user_id=mum')
    expect(onGranted).toHaveBeenCalledTimes(calls)
  }
  expect(open.mock.calls[0][0]).toMatch(/oauth\/connector\/auth\?appid=.+&manufacturerId=7$/)
})
