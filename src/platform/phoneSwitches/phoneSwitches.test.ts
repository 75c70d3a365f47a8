/**
 * Replaces the native radio to test how the phone module turns its states into "on" or "off". The
 * name starts with "mock" because Jest only lets such variables into the factories that it moves
 * to the top.
 */
const mockRadio = { bluetooth: jest.fn(), addListener: jest.fn() }
jest.mock('expo', () => ({ requireOptionalNativeModule: () => mockRadio }))
jest.mock('expo-device', () => ({}))
jest.mock('expo-location', () => ({}))

const { phoneSwitches } = jest.requireActual('./index.ts')

test('Bluetooth doesn’t count as off while its state is changing', async () => {
  const remove = jest.fn()
  // Reports "changing" first, which must not end the wait, and then "on".
  mockRadio.addListener.mockImplementation((_event, tell) => {
    for (const state of ['changing', 'on']) setTimeout(tell, 0, { state })
    return { remove }
  })
  mockRadio.bluetooth.mockResolvedValue('changing')
  expect(await phoneSwitches.bluetooth()).toBe('on')
  expect(remove).toHaveBeenCalledTimes(1)
  // Settled states are returned without a listener; "missing" counts as off.
  for (const state of ['off', 'missing']) {
    mockRadio.bluetooth.mockResolvedValue(state)
    expect(await phoneSwitches.bluetooth()).toBe('off')
  }
})
