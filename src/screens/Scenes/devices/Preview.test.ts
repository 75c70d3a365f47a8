import { settings } from '@/config/settings'
import { Preview } from './Preview'

const { makerN64, makerN75 } = settings.products

function preview(sno: string, netStatus?: number) {
  const sent: [string, object][] = []
  const devices = [
    { sno: 'a', productKey: makerN64.productKey, netStatus },
    { sno: 'b', productKey: makerN75.productKey },
    { sno: 'c', productKey: makerN64.productKey },
  ]
  const known: Record<string, object> = { a: { temp: 40, switch: false }, b: { temp: 50, mute: undefined } }
  const stores = {
    deviceList: { data: devices },
    homes: { homeGroups: [{ groupID: 9 }] },
    deviceData: { getEntry: (device: { sno: string }) => ({ data: known[device.sno] }) },
    quenmarSdk: {
      targets: (device: { groupID?: number }) => (device.groupID === 9 ? devices : [device]),
      sendCmd: ({ device, data }: any) => sent.push([device.sno ?? device.groupID, data]),
    },
  }
  return { preview: new Preview(stores as never, { sno, productKey: makerN64.productKey }), sent }
}

test('each appliance of a group gets its own state back, its power last, and nothing that it never told', () => {
  jest.useFakeTimers()
  const { preview: group, sent } = preview('9')
  group.undo()
  expect(sent).toEqual([])
  group.show({ temp: 60 })
  group.undo()
  jest.runAllTimers()
  expect(sent).toEqual([
    [9, { temp: 60 }],
    ['a', { temp: 40, switch: false }],
    ['b', { temp: 50 }],
    ['a', { switch: false }],
  ])
})

test('an appliance that is away shows nothing', () => {
  const { preview: away, sent } = preview('a', 0)
  away.show({ temp: 60 })
  away.undo()
  expect(sent).toEqual([])
})
