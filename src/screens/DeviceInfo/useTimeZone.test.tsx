/*
 * Checks how the server's answers about a time zone become text, and that the page of cities finds
 * a city by its name. The hook runs with a mocked request and English as the language.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react'
import { getDeviceTimeZone } from '@/services/rest/platform'
import DeviceTimeZone from './DeviceTimeZone'
import { useTimeZone } from './useTimeZone'

jest.mock('@/services/rest/platform')
jest.mock('@/components/hooks/useRefocus')
jest.mock('@/components/hooks/useLeave', () => ({ useLeave: jest.fn() }))
jest.mock('@/stores/context', () => ({ useStore: () => ({ language: { key: 'en' } }) }))

// An id of '-1' and the error '010203' both read as not set, whereas another error leaves the text
// undefined, which is compared as an empty string.
test.each([
  [{ success: true, data: { timezone_id: '0' } }, /^Abidjan GMT:\+00:00$/],
  [{ success: true, data: { timezone_id: '-1' } }, /^Not set$/],
  [{ success: false, data: { error_code: '010203' } }, /^Not set$/],
  [{ success: false, data: { error_code: '9015' } }, /^$/],
])('the answer %j about the time zone reads as %s', async (answer, text) => {
  jest.mocked(getDeviceTimeZone).mockResolvedValue(answer as never)
  const { result } = renderHook(() => useTimeZone({ did: 'one', mac: 'AA01', productKey: 'pump' } as never))
  // Gives the mocked answer time to arrive and the hook time to render it.
  await act(async () => {})
  expect(result.current.text ?? '').toMatch(text)
})

test('a city is found however it is written', () => {
  render(<DeviceTimeZone {...({ route: {} } as any)} />)
  fireEvent.change(screen.getByTestId('SEARCH_TEXT'), { target: { value: 'los angeles' } })
  expect(screen.getByText('Los Angeles')).toBeTruthy()
})
