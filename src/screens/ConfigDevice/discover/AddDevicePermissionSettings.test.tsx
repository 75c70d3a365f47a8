/*
 * Runs the permission page against a mocked permission status and a captured app-state callback,
 * both held in variables that the test changes midway. It first taps with the status at 'denied',
 * through the request, the dialog and the settings. Then it switches to 'granted' and reports the
 * app as active, which makes the page check again and navigate.
 */
import { act, render, screen, waitFor } from '@testing-library/react'
import { observable } from 'mobx'
import { appLife } from '@/platform/appLife'
import { getPermissionStatus, requestAuthorization } from '@/services/permissions/status'
import { openAppSettings } from '@/services/serviceManager'
import { StoresContext } from '@/stores/context'
import AddDevicePermissionSettings from './AddDevicePermissionSettings'

jest.mock('@/services/permissions/status')
jest.mock('@/services/serviceManager')

test('each permission is requested once, then a dialog leads to the settings; the search opens when all are granted', async () => {
  let status = 'denied'
  let changeAppState: (state: string) => unknown = () => {}
  jest.mocked(getPermissionStatus).mockImplementation(async () => status as never)
  // Keeps the page's own listener, so that the test can play a return from the phone's settings.
  jest.spyOn(appLife, 'onStateChange').mockImplementation((callback) => {
    changeAppState = callback as never
    return () => {}
  })
  const navigation = { isFocused: jest.fn(() => true), navigate: jest.fn() }
  render(
    <StoresContext.Provider value={{ language: observable({ key: 'en' }) } as never}>
      <AddDevicePermissionSettings {...({ navigation } as any)} />
    </StoresContext.Provider>,
  )
  const press = (index: number) => act(async () => screen.getAllByRole('button')[index].click())
  // The mocked request leaves the status at 'denied', so the button is still there for the second
  // tap.
  await press(0)
  expect(requestAuthorization).toHaveBeenCalledTimes(1)
  expect(screen.queryByTestId('HOW_TO_GRANT')).toBeNull()
  await press(0)
  expect(requestAuthorization).toHaveBeenCalledTimes(1)
  expect(screen.getByTestId('HOW_TO_GRANT')).toBeTruthy()
  await act(async () => screen.getAllByRole('button').at(-1)!.click())
  expect(openAppSettings).toHaveBeenCalledTimes(1)

  // Opens the dialog again, as its confirm button has closed it; the later check must close it by
  // itself.
  await press(0)
  expect(navigation.navigate).not.toHaveBeenCalled()
  status = 'granted'
  await act(async () => changeAppState('active'))
  expect(navigation.navigate).toHaveBeenCalledWith('DiscoverDevices')
  await waitFor(() => expect(screen.queryByTestId('HOW_TO_GRANT')).toBeNull())
  // When another page is in front, the search isn't opened again.
  navigation.isFocused.mockReturnValue(false)
  await act(async () => changeAppState('active'))
  expect(navigation.navigate).toHaveBeenCalledTimes(1)
})
