const mockBluetooth = { getState: jest.fn(), getStateSync: () => 'Unknown', addListener: jest.fn() }
jest.mock('react-native-bluetooth-state-manager', () => ({ BluetoothStateManager: mockBluetooth }))
jest.mock('expo-location', () => ({}))

const { phoneSwitches } = jest.requireActual('./index.ts')

test('Bluetooth that is just being switched on, or that an iPhone has yet to find, is not taken for off', async () => {
  const stop = jest.fn()
  mockBluetooth.addListener.mockImplementation((tell) => {
    setTimeout(tell, 0, 'PoweredOn')
    return stop
  })
  for (const state of ['Unknown', 'Resetting']) {
    mockBluetooth.getState.mockResolvedValue(state)
    expect(await phoneSwitches.bluetooth()).toBe('on')
  }
  expect(stop).toHaveBeenCalledTimes(2)
  mockBluetooth.getState.mockResolvedValue('PoweredOff')
  expect(await phoneSwitches.bluetooth()).toBe('off')
})
