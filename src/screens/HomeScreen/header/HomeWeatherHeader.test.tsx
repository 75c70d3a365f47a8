import { act, fireEvent, render, screen } from '@testing-library/react'
import { observable, runInAction } from 'mobx'
import { locale } from '@/platform/locale'
import { pickAddress } from '@/services/locationService'
import { queryWeatherInfoFromLocation } from '@/services/rest/weather'
import { StoresContext } from '@/stores/context'
import { HomeWeatherHeader } from './HomeWeatherHeader'

jest.mock('@/services/rest/weather', () => ({ queryWeatherInfoFromLocation: jest.fn() }))
jest.mock('@/services/locationService', () => ({
  pickAddress: jest.fn(),
  getAddressInfo: async () => ({ success: true, data: { FormattedAddressLines: ['Quito'] } }),
}))

/**
 * Waits on a real timer inside act, so the chain of mocked answers and the renders they cause are
 * finished before the next check.
 */
const settle = () => act(() => new Promise((resolve) => setTimeout(resolve, 5)))
/**
 * The indexes follow the order on screen: condition, temperature, humidity, then air quality or
 * rainfall.
 */
const values = () => [0, 2, 3, 1].map((index) => screen.getByTestId(`WEATHER_VALUE_${index}`).textContent)

test('a home gets its address only from a place with a position, and then its weather', async () => {
  const editHome = jest.fn(async () => ({ success: true }))
  const homes = observable({
    current: 5,
    curHome: {},
    checkHomeOwner: () => true,
    editHome,
    initUserHomeInfo: async () => {
      homes.curHome = { latitude: 0, longitude: -78 }
    },
  })
  jest.mocked(queryWeatherInfoFromLocation).mockResolvedValue({
    success: true,
    data: { condTxt: 'Fog', temperature: 20, humidity: 0, rainfall: 30, cityId: 'EC1' },
  } as never)
  jest.spyOn(locale, 'current').mockReturnValue({ ...locale.current(), fahrenheit: true })
  render(
    <StoresContext.Provider value={{ homes, language: { key: 'en' } } as never}>
      <HomeWeatherHeader />
    </StoresContext.Provider>,
  )
  const pick = async (data?: object) => {
    jest.mocked(pickAddress).mockResolvedValue({ success: true, data })
    fireEvent.click(screen.getByTestId('HOME_ADDRESS'))
    await settle()
  }
  await pick()
  await pick({ latitude: 1 })
  expect(editHome).not.toHaveBeenCalled()

  // Latitude 0 is the equator, not a missing position.
  await pick({ latitude: 0, longitude: -78 })
  expect(editHome).toHaveBeenCalledWith({ homeId: 5, latitude: 0, longitude: -78, address: 'Quito' })
  // 20 ℃ gives 1.8 × 20 + 32 = 68, a humidity of 0 counts as unknown, and the city id doesn't
  // start with CN, so rainfall takes the last place.
  expect(values()).toEqual(['Fog', '68℉', '-', '30%'])
  expect(homes.curHome).toHaveProperty('latitude', 0)
  // The home's record now has the same position: the weather isn't requested again.
  expect(queryWeatherInfoFromLocation).toHaveBeenCalledTimes(1)

  // This request stays unanswered, so the dashes show that the previous home's weather goes away
  // as soon as the position changes.
  jest.mocked(queryWeatherInfoFromLocation).mockReturnValue(new Promise(() => {}))
  act(() =>
    runInAction(() => {
      homes.curHome = { latitude: 50, longitude: 8 }
    }),
  )
  await settle()
  expect(values()).toEqual(['-', '-', '-', '-'])
})
