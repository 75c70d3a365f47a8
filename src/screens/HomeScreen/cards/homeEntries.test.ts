/*
 * Checks the order of the cards that readHome returns, and the layout it picks for the current
 * home.
 */
import { readHome } from './homeEntries'

test('groups come first, then the home’s devices, then shared ones that aren’t listed yet', () => {
  const homes = {
    current: 2,
    curHome: { id: 2 },
    columnDirectionData: { 1: 0, 2: 1 },
    homeGroups: [{ id: 7, groupID: 7 }],
    homeDevices: [{ deviceId: 'B' }, { deviceId: 'placed' }],
  }
  // The device named placed is in both lists but must come out once, at its position among the
  // home's devices.
  const deviceList = { sharedDevice: [{ deviceId: 'A' }, { deviceId: 'placed' }] }
  const { entries, layout } = readHome({ homes, deviceList } as never)
  expect(entries.map(({ key }) => key)).toEqual(['group 7', 'B', 'placed', 'A'])
  expect(layout).toBe(1)
})
