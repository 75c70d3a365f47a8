import { globals } from '@/config/globals'
import {
  bindQrcodeDevice,
  confirmOTA,
  controlDevice,
  createBottle,
  editBaby,
  editDeviceName,
  queryDeviceStatus,
  queryMilkBrewingMachineDetail,
  removeMilkBrewingMachineDetail,
  sendFullQueryDataApi,
  unbindDeviceByMac,
  write,
} from './device'

const device = { mac: 'AABB', productKey: 'key', sno: 'SN1', did: 'did1' }
const range = { startTime: 1, endTime: 2 }

interface Sent {
  path: string
  method: string
  body: any
}
const sent: Sent[] = []
let answers: unknown[] = []

beforeEach(() => {
  sent.length = 0
  answers = []
  globals.token = 'token'
  window.fetch = jest.fn(async (url: any, { method, body }: any) => {
    const path = new URL(url).pathname + new URL(url).search
    sent.push({ path: path.replace(/^\/(aep|gateway)\//, ''), method, body: body && JSON.parse(body) })
    const text = JSON.stringify({ code: 200, data: answers.shift() ?? {} })
    return { ok: true, status: 200, json: async () => JSON.parse(text), text: async () => text }
  }) as any
})

const wrapped = (data: unknown) => expect.objectContaining({ appKey: expect.any(String), data })

test.each<[string, () => Promise<unknown>, Sent]>([
  [
    'a command travels as text inside the envelope',
    () => write({ device, data: { power_status: true } }),
    { method: 'POST', path: 'tavemi/app/device/control/key/AABB', body: wrapped('{"power_status":true}') },
  ],
  [
    'a full query is an empty object unless told otherwise',
    () => sendFullQueryDataApi({ device }),
    { method: 'POST', path: 'tavemi/app/device/issueFindStatus/key/AABB', body: wrapped({}) },
  ],
  [
    'a firmware task has no envelope',
    () => confirmOTA({ device, pushRecordId: 7 }),
    {
      method: 'POST',
      path: 'tavemi/app/device/confirmOtaTask',
      body: { mac: 'AABB', productKey: 'key', pushRecordId: 7 },
    },
  ],
  [
    'unbinding sends its body with DELETE',
    () => unbindDeviceByMac({ ...device, homeId: 5, deviceSourceType: 1 }),
    {
      method: 'DELETE',
      path: 'app/smartHome/v2/homes/5/deleteDeviceByMac',
      body: wrapped({ deviceSourceType: 1, productKey: 'key', mac: 'AABB' }),
    },
  ],
  [
    'a name for a shared device says so in the address',
    () => editDeviceName({ ...device, name: 'N', remark: '', deviceSourceType: 2 }),
    {
      method: 'PUT',
      path: 'app/smartHome/v2/users/devices?deviceSourceType=2',
      body: wrapped({ ...device, name: 'N', remark: '' }),
    },
  ],
  [
    'a scanned code is the whole body',
    () => bindQrcodeDevice({ homeId: 5, content: 'code' }),
    { method: 'POST', path: 'app/smartHome/v2/homes/5/addDeviceByQrCode', body: wrapped('code') },
  ],
  [
    'a baby is changed without naming the device',
    () => editBaby({ device, id: 7, name: 'Mia' }),
    { method: 'PUT', path: 'tavemi/app/baby/7', body: wrapped({ name: 'Mia' }) },
  ],
  [
    'a bottle has five fields',
    () => createBottle({ device, name: 'B', num: 1, icon: 2, babyId: 3, bottleWeight: 4 }),
    {
      method: 'POST',
      path: 'tavemi/app/bottle',
      body: wrapped({ name: 'B', num: 1, icon: 2, babyId: 3, bottleWeight: 4 }),
    },
  ],
  [
    'brewing records are filtered only by what is set',
    () =>
      queryMilkBrewingMachineDetail({
        device,
        type: 2,
        current: 1,
        size: 10,
        ...range,
        babyId: 0,
        bottleId: 4,
      }),
    {
      method: 'POST',
      path: 'tavemi/appdataSata/foam/detail/SN1/2',
      body: { current: 1, size: 10, query: { ...range, bottleId: 4 } },
    },
  ],
  [
    'a device of another cloud is commanded by its name there',
    () => controlDevice({ device, data: { on: 1 } }),
    {
      method: 'POST',
      path: 'v2/devices-controller/devices/did1',
      body: { datas: [{ attrs: { on: 1 } }] },
    },
  ],
  [
    'and asked by it',
    () => queryDeviceStatus('did1'),
    { method: 'GET', path: 'v1/devices-manager/devices/did1/query', body: undefined },
  ],
])('%s', async (_name, call, request) => {
  await call()
  expect(sent).toEqual([request])
})

describe('removing brewing records', () => {
  const removals = () => sent.filter(({ method }) => method === 'DELETE')

  test('of everyone takes the time range', async () => {
    await removeMilkBrewingMachineDetail({ device, ...range })
    expect(sent).toEqual([{ method: 'DELETE', path: 'tavemi/appdataSata/foam/detail/SN1', body: range }])
  })

  test('of one baby leaves the others their records', async () => {
    answers = [
      { records: [{ id: 1, babyId: 7 }, { id: 2 }] },
      { records: [{ id: 3, babyId: '7' }] },
      { records: [] },
    ]
    expect(await removeMilkBrewingMachineDetail({ device, ...range, babyId: 7 })).toMatchObject({
      success: true,
    })
    expect(sent.slice(0, 3).map(({ body }) => [body.current, body.query.babyId])).toEqual([
      [1, 7],
      [2, 7],
      [3, 7],
    ])
    expect(removals()).toEqual([
      {
        method: 'DELETE',
        path: 'tavemi/appdataSata/foam/detail/batch/SN1',
        body: { ...range, ids: [1, 2, 3] },
      },
    ])
  })

  test.each([
    ['the server does not filter', { records: [{ id: 1, babyId: 8 }] }],
    ['records have no ids', { records: [{ babyId: 7 }] }],
    ['the answer is none', {}],
  ])('of one baby fails and removes nothing when %s', async (_name, page) => {
    answers = [page]
    expect(await removeMilkBrewingMachineDetail({ device, ...range, babyId: 7 })).toMatchObject({
      success: false,
    })
    expect(removals()).toEqual([])
  })
})
