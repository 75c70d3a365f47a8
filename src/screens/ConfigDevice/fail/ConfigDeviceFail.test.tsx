import { fireEvent, render, screen } from '@testing-library/react'
import { observable } from 'mobx'
import { translate } from '@/config/i18n/translate'
import { StoresContext } from '@/stores/context'
import ConfigDeviceFail from './ConfigDeviceFail'

const model = (type: string, needsName: boolean, needsPassword: boolean) => ({
  type,
  productConfig: {},
  needWifiName: () => needsName,
  needWifiPassword: () => needsPassword,
})
const overWifi = model('BT_WIFI', true, true)

function open(params: object) {
  const navigation = { setOptions: jest.fn(), navigate: jest.fn(), goBack: jest.fn() }
  const stores = {
    language: observable({ key: 'en' }),
    configWifi: observable({ NETWORKED_SSID: 'Home', password: 'sleep-ti' }),
  }
  const { container } = render(
    <StoresContext.Provider value={stores as never}>
      <ConfigDeviceFail {...({ navigation, route: { params } } as any)} />
    </StoresContext.Provider>,
  )
  const back = () => navigation.setOptions.mock.lastCall![0].headerLeft().props.onPress()
  return { navigation, back, text: container.textContent! }
}

const CLOSE = 'close by'
const POWER = 'has power'
const SSID = 'Wi-Fi : \u2068Home'
const PASSWORD = 'Password : \u2068********'

test.each([
  ['over Wi-Fi', { key: 'BT_WIFI', configModel: overWifi }, [CLOSE, SSID, PASSWORD], 3],
  [
    'of the router',
    { key: 'BT_WIFI', configModel: overWifi, reason: { text: 'Wrong password', isWifi: true } },
    ['Wrong password', SSID, PASSWORD],
    2,
  ],
  ['of the server', { key: 'BT_WIFI', configModel: overWifi, reason: { text: 'Too busy' } }, ['Too busy'], 0],
  ['in the local network', { key: 'LAN', configModel: model('LAN', true, false) }, [CLOSE, SSID], 3],
  ['over NFC', { key: 'NFC', configModel: model('NFC', true, true) }, [SSID, PASSWORD, POWER], 2],
  [
    'over Bluetooth',
    { key: 'BT_ADD', configModel: model('BT_WIFI', false, false), hideResetBtn: true },
    [CLOSE],
    0,
  ],
])('a failure %s names its own causes', (_, params, expected, links) => {
  const { text } = open(params)
  expect(
    ['Wrong password', 'Too busy', CLOSE, SSID, PASSWORD, POWER].filter((cause) => text.includes(cause)),
  ).toEqual(expected)
  expect(screen.queryAllByRole('link')).toHaveLength(links)
  expect(text).not.toContain('sleep')
})

const fromSearch = { configModel: overWifi, key: 'BT_WIFI', goBackRouteName: 'DiscoverDevices' }
test.each([
  ['retry', fromSearch, 'BACK_TO_RETRY', ['DiscoverDevices', { retry: 1 }]],
  [
    'another network',
    fromSearch,
    'CHANGE_NETWORK_2',
    ['DiscoverDevices', { changeWifi: true, resetSsid: 1 }],
  ],
  [
    'retry without a page to go back to',
    { configModel: overWifi },
    'BACK_TO_RETRY',
    ['AddDeviceTips', { from: 'Retry', configModel: overWifi, key: 'BT_WIFI' }],
  ],
  [
    'another network without a page to go back to',
    { configModel: overWifi },
    'CHANGE_NETWORK_2',
    ['WifiSelect', { from: 'ChangeWifiPassword', configModel: overWifi }],
  ],
])('%s leads back to the page where adding began', (_, params, button, expected) => {
  const { navigation } = open(params)
  fireEvent.click(screen.getByTestId(button))
  expect(navigation.navigate).toHaveBeenCalledWith(...expected)
})

test('the header’s arrow leads back there, too', () => {
  const { back, navigation } = open({ ...fromSearch, retry: 2 })
  back()
  expect(navigation.navigate).toHaveBeenCalledWith('DiscoverDevices', { retry: 3 })
})

test('the parts that the opening page doesn’t want are missing, and “back” then closes the page', () => {
  const without = { showRetryButton: false, showStepTitle: false, showWifiEditButton: false }
  const { back, navigation, text } = open({ ...fromSearch, ...without })
  expect(text).not.toContain(translate('ADD_FAILD'))
  for (const id of ['BACK_TO_RETRY', 'CHANGE_NETWORK_2']) expect(screen.queryByTestId(id)).toBeNull()
  back()
  expect([navigation.goBack.mock.calls.length, navigation.navigate.mock.calls]).toEqual([1, []])
})
