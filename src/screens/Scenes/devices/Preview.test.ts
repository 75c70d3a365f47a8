/*
 * Checks which commands `Preview` sends when it tries a setting and takes it back. Fake stores
 * record each command and apply it to the state at once, so `undo` sees what an obedient appliance
 * would report. The cases cover single appliances, a group, and appliances that get no preview.
 */
import { settings } from '@/config/settings'
import { Preview } from './Preview'

const { makerN64, makerN75 } = settings.products
type Data = Record<string, unknown>

/** A preview with two formula makers, which apply every command at once. */
function preview(sno: string, states: Record<string, Data>, netStatus?: number, loading = false) {
  const sent: [string, object][] = []
  const devices = [
    { sno: 'a', productKey: makerN64.productKey, netStatus },
    { sno: 'b', productKey: makerN75.productKey },
  ]
  // Mirrors a group with two members; anything else is its own only target.
  const targets = (device: any) => (device.groupID === 9 ? devices : [device])
  const stores = {
    deviceList: { data: devices },
    homes: { homeGroups: [{ groupID: 9 }] },
    deviceData: { getEntry: (device: { sno: string }) => ({ data: states[device.sno], loading }) },
    quenmarSdk: {
      targets,
      // Changes the state object in place, so the next `getEntry` returns the new values.
      sendCmd({ device, data }: any) {
        sent.push([device.sno, data])
        Object.assign(states[device.sno], data)
      },
    },
  }
  return { preview: new Preview(stores as never, { sno, productKey: makerN64.productKey }), sent }
}

// `undo` repeats the power command after a delay; fake timers let a test run it without waiting.
beforeEach(() => void jest.useFakeTimers())

const on = { switch: true, temp_set: 40, water_output: false }
const off = { ...on, switch: false }
const warm = { switch: true, temp_set: 60 }

// In the second row, the appliance is off at 40 and the preview makes it on at 60. Undo sends 40
// with "off", then "off" alone once the delay is over.
test.each<[string, before: Data, shown: Data, meanwhile: Data, back: Data[]]>([
  ['the former setting', on, warm, {}, [{ temp_set: 40 }]],
  [
    'the former setting, and at last "off" again',
    off,
    warm,
    {},
    [{ temp_set: 40, switch: false }, { switch: false }],
  ],
  [
    '"off" to an appliance that the setting has switched on',
    off,
    { temp_set: 40 },
    { switch: true },
    [{ switch: false }, { switch: false }],
  ],
  [
    '"on" to an appliance that the preview has switched off',
    on,
    { switch: false },
    {},
    [{ switch: true }, { switch: true }],
  ],
  ['nothing for a value that somebody has changed since', on, warm, { temp_set: 50 }, []],
  [
    '"off" to an appliance that somebody has switched off since',
    on,
    warm,
    { switch: false },
    [{ temp_set: 40, switch: false }, { switch: false }],
  ],
  [
    'no command to pour again, once pouring has ended',
    { ...on, water_output: true },
    warm,
    { water_output: false },
    [{ temp_set: 40 }],
  ],
  ['nothing that would start pouring', { ...on, water_output: true }, { water_output: false }, {}, []],
  ['the former mute setting', { ...on, mute: true }, { mute: false }, {}, [{ mute: true }]],
])('undo sends %s', (_, before, shown, meanwhile, back) => {
  // A copy, because commands write into it and rows share constants such as `on`.
  const states = { a: { ...before } }
  const { preview: one, sent } = preview('a', states)
  one.undo()
  // Without a preview there is nothing to restore.
  expect(sent).toEqual([])
  one.show(shown)
  Object.assign(states.a, meanwhile)
  one.undo()
  jest.runAllTimers()
  // By now the state is restored, so a second undo must add no commands.
  one.undo()
  // The first command is the preview itself.
  expect(sent.slice(1)).toEqual(back.map((data) => ['a', data]))
})

test('each appliance of a group gets its own former values, and none that it never reported', () => {
  // The id '9' matches the group, not an appliance. Neither member has a known `mute`, so undo
  // must leave it out.
  const { preview: group, sent } = preview('9', { a: { temp_set: 40 }, b: { temp_set: 50, mute: undefined } })
  group.show({ temp_set: 60, mute: true })
  group.undo()
  // Skips the two commands of the preview, one for each member.
  expect(sent.slice(2)).toEqual([
    ['a', { temp_set: 40 }],
    ['b', { temp_set: 50 }],
  ])
})

test.each([
  ['is offline', 0, false],
  ['hasn’t reported its state', undefined, true],
])('an appliance that %s gets no preview', (_, netStatus, loading) => {
  const { preview: away, sent } = preview('a', { a: { ...on } }, netStatus, loading)
  away.show(warm)
  away.undo()
  expect(sent).toEqual([])
})
