const mockBluetooth = { getState: jest.fn(), getStateSync: () => 'Unknown', addListener: jest.fn() }
jest.mock('react-native-bluetooth-state-manager', () => ({ BluetoothStateManager: mockBluetooth }))
jest.mock('expo-location', () => ({}))

const { phoneSwitches } = jest.requireActual('./index.ts')

test('an iPhone that has yet to find out about Bluetooth is not taken for switched off', async () => {
  const stop = jest.fn()
  mockBluetooth.getState.mockResolvedValue('Unknown')
  mockBluetooth.addListener.mockImplementation((tell) => {
    setTimeout(tell, 0, 'PoweredOn')
    return stop
  })
  expect(await phoneSwitches.bluetooth()).toBe('on')
  expect(stop).toHaveBeenCalledTimes(1)
  mockBluetooth.getState.mockResolvedValue('PoweredOff')
  expect(await phoneSwitches.bluetooth()).toBe('off')
})
