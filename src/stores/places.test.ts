/*
 * Checks the city query, `WeatherStore` and `LocationStore` with mocked requests and positions.
 * `mockCall` receives the path and body of a request, so a test chooses the answers and can count
 * what was sent. Stored values go through `keyValue`, whose content carries over from one step of
 * a test to the next.
 */
import { keyValue } from '@/platform/keyValue'
import { queryCities } from '@/services/rest/weather'
import { LocationStore } from './LocationStore'
import { WeatherStore } from './WeatherStore'

/**
 * The prefix `mock` is needed: jest moves `jest.mock` above the declarations and lets its factory
 * use only outer variables named like this.
 */
const mockCall = jest.fn()
jest.mock('@/services/request/aepRequest', () => ({
  aepRequest: (path: string, { body }: { body: object }) => mockCall(path, body),
}))
const mockLocate = jest.fn()
jest.mock('@/services/locationService', () => ({ getCurrentLocation: () => mockLocate() }))

const ok = (data: unknown) => ({ success: true, code: 200, data })
const city = { cityCN: '香港', cityEN: 'hongkong', latitude: 22.3, longitude: 114.2 }
const requestCount = () => mockCall.mock.calls.length

// A reset drops answers as well as calls, so a test has to set its own.
beforeEach(() => mockCall.mockReset())

test('the cities of a country are requested once, and again if the stored list is invalid', async () => {
  await keyValue.setItem('countryCode', 'HK')
  mockCall.mockResolvedValue(ok([city]))
  for (const _ of 'ab') expect((await queryCities()).data).toEqual([city])
  expect(mockCall.mock.calls).toEqual([
    ['app/weather/global/cities', { level: '4', countryCode: 'CN', pnameCn: '香港' }],
  ])
  // The JSON is cut off and can't be parsed, so the list is requested a second time.
  await keyValue.setItem('CITY-LIST', '[{"cityCN":')
  await queryCities()
  expect(requestCount()).toBe(2)
  // The failed answer for the other country is the third request. It must not replace the stored
  // list, so going back to `HK` needs no fourth.
  await keyValue.setItem('countryCode', 'CN')
  mockCall.mockResolvedValue({ success: false, code: 0 })
  expect((await queryCities()).success).toBe(false)
  await keyValue.setItem('countryCode', 'HK')
  expect((await queryCities()).data).toEqual([city])
  expect(requestCount()).toBe(3)
})

test('a city shows its own weather, whichever answer comes first', async () => {
  const weather = new WeatherStore()
  let answer = (_: object) => {}
  // Only the first request stays open, until `answer` is called; later ones get 20 degrees at
  // once.
  mockCall.mockReturnValueOnce(
    new Promise((resolve) => {
      answer = resolve
    }),
  )
  mockCall.mockResolvedValue(ok({ temperature: 20 }))
  const late = weather.query({ latitude: 1, longitude: 1, cityName: 'Slow' })
  await weather.query({ latitude: 2, longitude: 2, cityName: 'Quick' })
  answer(ok({ temperature: 10 }))
  await late
  expect(weather).toMatchObject({ cityName: 'Quick', data: { temperature: 20 }, loading: false })
  weather.update({ latitude: 3, longitude: 3, cityName: 'Kept' })
  expect(weather.data).toEqual({})
})

// The first two cases fail at the position, although the city would be answered; the third has a
// position but no city.
test.each([
  ['a refused permission', async () => ({ success: false }), ok({ city: 'Shanghai' })],
  ['a position that can’t be read', () => Promise.reject(new Error('No position')), ok({ city: 'Shanghai' })],
  ['no answer about the city', async () => ok({ latitude: 31, longitude: 121 }), { success: false, code: 0 }],
])('%s removes the known location', async (_case, locate, answer) => {
  const location = new LocationStore()
  mockLocate.mockResolvedValue(ok({ latitude: 31, longitude: 121 }))
  mockCall.mockResolvedValue(ok({ city: 'Shanghai' }))
  // A location has to be known first, or its removal would prove nothing.
  expect(await location.query()).toMatchObject({ latitude: 31, detail: { city: 'Shanghai' } })
  mockLocate.mockImplementation(locate)
  mockCall.mockResolvedValue(answer)
  expect(await location.query()).toBeNull()
  expect(location).toMatchObject({ latitude: null, detail: null, loading: false })
})
