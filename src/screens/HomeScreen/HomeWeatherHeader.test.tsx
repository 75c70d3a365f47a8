import { act, fireEvent, render, screen } from '@testing-library/react'
import { observable, runInAction } from 'mobx'
import { locale } from '@/platform/locale'
import { getAddressInfo, pickAddress } from '@/services/locationService'
import { queryWeatherInfoFromLocation } from '@/services/rest/weather'
import { StoresContext } from '@/stores/context'
import { HomeWeatherHeader } from './HomeWeatherHeader'

jest.mock('@/services/locationService')
jest.mock('@/services/rest/weather')

let homes: any
const editHome = jest.fn()
const show = () =>
  render(
    <StoresContext.Provider value={{ homes, language: observable({ key: 'en' }) } as never}>
      <HomeWeatherHeader />
    </StoresContext.Provider>,
  )
/**
 * Queues one answer for the address picker and taps the address. The async `act` lets the promises
 * that follow settle before the test looks.
 */
const pick = async (data: object) => {
  jest.mocked(pickAddress).mockResolvedValueOnce({ success: true, data } as never)
  await act(async () => fireEvent.click(screen.getByTestId('HOME_ADDRESS')))
}

beforeEach(() => {
  localStorage.clear()
  editHome.mockReset().mockResolvedValue({ success: true })
  homes = observable({
    current: 5,
    curHome: {},
    checkHomeOwner: () => true,
    editHome: (place: object) => editHome(place),
  })
  // The spy still calls through while its own return value is being built, so the other locale
  // fields stay real.
  jest.spyOn(locale, 'current').mockReturnValue({ ...locale.current(), fahrenheit: true })
})
afterEach(() => jest.restoreAllMocks())

test('the home moves only to a place with a position; its weather comes in the unit of the phone', async () => {
  jest
    .mocked(getAddressInfo)
    .mockResolvedValue({ success: true, data: { FormattedAddressLines: ['Pier 1'] } })
  jest
    .mocked(queryWeatherInfoFromLocation)
    .mockResolvedValue({ success: true, data: { temperature: 20, cityId: 'DE1', rainfall: 0 } } as never)
  show()
  // No latitude, so nothing may be saved.
  await pick({ longitude: 0 })
  expect(editHome).not.toHaveBeenCalled()

  // A longitude of 0 is a real position and must not be taken for a missing one.
  await pick({ latitude: 53.5, longitude: 0 })
  expect(editHome).toHaveBeenCalledWith({ latitude: 53.5, longitude: 0, address: 'Pier 1', homeId: 5 })
  // 20 degrees Celsius become 20 × 1.8 + 32 = 68. Values absent from the answer show '-', while a
  // rainfall of 0 is a value and shows '0%'.
  const values = screen.getAllByTestId(/WEATHER_VALUE/).map((value) => value.textContent)
  expect(values).toEqual(['-', '68℉', '-', '0%'])
})

test('a late answer for the last home is not shown as the weather of this one', async () => {
  // Holds the resolvers in the order of the requests, so the test can answer them in any order.
  const answers: ((answer: unknown) => void)[] = []
  jest
    .mocked(queryWeatherInfoFromLocation)
    .mockImplementation(() => new Promise((resolve) => answers.push(resolve as never)))
  homes.curHome = { latitude: 1, longitude: 1 }
  show()
  await act(async () =>
    runInAction(() => {
      // Replacing the home triggers the second request while the first is still open.
      homes.curHome = { latitude: 2, longitude: 2 }
    }),
  )
  // The current home is answered first and the previous one last, so 'Snow' would win if the
  // header simply kept the latest arrival.
  await act(async () => answers[1]({ success: true, data: { condTxt: 'Sunny' } }))
  await act(async () => answers[0]({ success: true, data: { condTxt: 'Snow' } }))
  expect(screen.getByTestId('WEATHER_VALUE_0').textContent).toBe('Sunny')
})
