/*
 * Runs the operations for scenes, timers, notices and contacts against the app's stores, with
 * `fetch` and the navigation mocked. A table compares the requests they send; separate tests cover
 * quick switching of a timer, unchanged data, failures and the contacts of a home. Tests steer the
 * server through the variables `answer` and `ok`, which the mock reads when a request is made or
 * its body is read. `beforeEach` restores both and the stores, since these are shared between the
 * tests.
 */
import { runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { navigation } from '@/services/navigation'
import { Toast } from '@/services/toast'
import { stores } from '@/stores/registry'
import { operationsFor, type Panel } from '.'

const ids = { mac: 'AA:01', productKey: 'Key', sno: 'SN 1' }
/**
 * The slash in `did` must arrive as `d%2F1`; otherwise it would split the path. `rootDeviceId`
 * makes this a device behind a gateway.
 */
const sensor = { ...ids, did: 'd/1', rootDeviceId: 'gw' }
const panelOf = (device: object) =>
  operationsFor({ service: { _device: device }, stores } as unknown as Panel) as Record<string, any>

let answer: { code: number; data?: unknown }
let ok: boolean
beforeEach(() => {
  // Clears what the previous test left in the shared stores before home 5 is selected again.
  stores.resetAccount()
  runInAction(() => {
    stores.homes.current = 5
  })
  globals.token = 'token'
  answer = { code: 200, data: {} }
  ok = true
  // `text` gives the bare data, `json` the data within its envelope with `code`. The operations
  // talk to servers of both kinds, so one mock serves both.
  const text = async () => JSON.stringify(answer.data)
  window.fetch = jest.fn(async () => ({ ok, status: 200, json: async () => answer, text })) as any
  // The empty implementation keeps a test from opening a screen but still records the call.
  jest.spyOn(navigation, 'navigate').mockImplementation()
})

/** Method and path of the latest request, and its body without the envelope. */
function latestRequest() {
  const [address, { method, body }] = jest.mocked(window.fetch).mock.lastCall as any
  const content = body && JSON.parse(body)
  const path = String(address).replace(/^.*?\/app\//, '')
  // Unwraps an envelope, recognised by `appKey`; other bodies, such as those of the timers, are
  // returned whole.
  return [`${method} ${path}`, content && 'appKey' in content ? content.data : content]
}

/**
 * `sno` and `more` are bait: the first has to give way to the device's own `sno`, the second must
 * not be sent.
 */
const notice = { enable: true, cid: 2, name: 'n', type: 1, sno: 'other', more: 1 }
const NOTICE = { enable: true, cid: 2, name: 'n', type: 1 }
const HOME = 'smartHome/homes/5'
const time = { hours: 7, min: 0 }
const timer = { attrs: { switch: true }, enabled: true, time, date: '', repeat: 'mon', attrs_config: 'x' }
/**
 * Omits `time` and `repeat`, whose converted values can depend on the time zone of the machine
 * that runs the test.
 */
const utcTimer = { attrs: { switch: true }, enabled: true, date: '', attrs_config: 'x' }

/**
 * The optional fifth entry is the device, `sensor` by default. In the first `editScene` row the
 * expected body has `gateway` but no `gwPk`, as the device list doesn't contain 'gw'; the second
 * uses `ids`, a device without a gateway, and has neither. The body of `updateInfraRedConfig` is a
 * text because the settings are turned into JSON before they enter the envelope.
 */
const requests: [name: string, args: unknown[], request: string, body?: unknown, device?: object][] = [
  ['enableScene', [{ id: 3 }, false], `POST ${HOME}/auto_scenes/3/open?open=false`],
  ['deleteScene', [{ id: 3, type: 'auto' }], `DELETE ${HOME}/auto_scenes/3`],
  ['deleteScene', [{ id: 3, type: 'manual' }], `DELETE ${HOME}/manual_scenes/3`],
  ['editAuto', [{ id: '../x' }], `PUT ${HOME}/auto_scenes/..%2Fx`, { id: '../x', homeId: 5 }],
  [
    'editScene',
    [{ id: 3, remark: '{"icon":3}' }],
    `PUT ${HOME}/auto_scenes/3`,
    { id: 3, homeId: 5, remark: '{"icon":3,"disableInList":true}', gateway: 'gw' },
  ],
  [
    'editScene',
    [{ remark: 'text' }],
    `POST ${HOME}/auto_scenes`,
    { homeId: 5, remark: '{"disableInList":true}' },
    ids,
  ],
  ['getDeviceScenes', [], 'POST smartHome/homes/scenes/list', { groupOrSno: 'SN 1', type: 'device' }],
  [
    'getDeviceScenes',
    [],
    'POST smartHome/homes/scenes/list',
    { groupOrSno: 7, type: 'group' },
    { ...ids, groupID: 7 },
  ],
  ['timingCreate', [timer], 'POST devices/d%2F1/scheduler', expect.objectContaining(utcTimer)],
  ['timingDelete', [8], 'DELETE devices/d%2F1/scheduler/8'],

  ['getDeviceNoticeSetting', [], 'GET device/notice_settings/SN%201'],
  ['addDeviceNoticeSetting', [notice], 'POST device/notice_settings', { ...NOTICE, ...ids }],
  ['setDeviceNoticeSettingBatch', [[]], 'POST device/notice_settings/batch', []],
  [
    'updateDeviceNoticeSetting',
    [{ ...notice, id: 4 }],
    'PUT device/notice_settings/4',
    { ...NOTICE, id: 4, mac: ids.mac, sno: ids.sno, productkey: 'Key' },
  ],
  [
    'updateDeviceAlarmSetting',
    [{ id: 5, jgNotice: 1, smsNotice: 0 }],
    'POST smart_home/homes/singleDeviceNoticeSetting',
    { id: 5, jgNotice: 1 },
  ],
  [
    'setDeviceContacts',
    [{ list: [1], sno: 'other' }],
    'POST device/device_contacts_setting/SN%201',
    { list: [1], pk: 'Key', mac: ids.mac, did: 'd/1', sno: ids.sno },
  ],
  [
    'setPreset',
    [{ remark: 'x', level: 3 }],
    'POST smart_home/devices/SN%201/preset',
    { ...ids, userId: null, remark: 'x', level: 3 },
  ],
  ['updateInfraRedConfig', [{ a: 1 }], 'POST smart_home/device/infraredConfig/Key/AA:01', '{"a":1}'],
]

test.each(
  requests.map(([name, args, request, body, device = sensor]) => ({ name, args, request, body, device })),
)('$name sends $request', async ({ name, args, request, body, device }) => {
  await panelOf(device)[name](...args)
  expect(latestRequest()).toEqual([request, body])
})

test('a timer that is switched on and off again quickly ends as it was last switched', async () => {
  const panel = panelOf(sensor)
  // Holds back the first answer, so the second switch happens while the first request is still
  // under way.
  const arrival = Promise.withResolvers<object>()
  jest.mocked(window.fetch).mockReturnValueOnce(arrival.promise as never)
  const switched = [true, false].map((enabled) => panel.timingUpdate({ ...timer, id: 8, enabled }))
  // A timer fires after the pending promise callbacks, so a second request sent too early would be
  // counted by now.
  await new Promise((resolve) => setTimeout(resolve))
  // The second update has to wait for the first answer. Sent side by side, the two could reach the
  // server in reverse order and leave the timer on.
  expect(window.fetch).toHaveBeenCalledTimes(1)
  arrival.resolve({ ok, status: 200, text: async () => '{}' })
  await Promise.all(switched)
  const off = expect.objectContaining({ enabled: false })
  expect(latestRequest()).toEqual(['PUT devices/d%2F1/scheduler/8', off])
})

test('panels get the servers’ data as it came', async () => {
  // Mixes numbers, numeric texts and null; a reader that converted types or dropped fields would
  // change this object and fail the comparisons.
  const sent = { id: '7', jgNotice: 1, open: '0', temperature: '21', name: null }
  const panel = panelOf(sensor)
  answer.data = sent
  runInAction(() => {
    // With coordinates at the home, `getWeather` doesn't need the phone's location.
    stores.homes.data = [{ id: 5, latitude: 31, longitude: 121 } as never]
  })
  expect(await panel.getWeather()).toEqual(sent)
  for (const name of ['fetchDeviceAlarmSetting', 'getSceneDetail']) {
    expect(await panel[name]({ sceneID: 7 })).toMatchObject({ success: true, data: sent })
  }
  answer.data = [sent]
  expect(await panel.getContactList()).toEqual([sent])
  expect((await panel.getDeviceScenes()).data).toEqual([sent])
  // The mock gives the same answer to the list and to the scene's details, which is why `detail`
  // holds `[sent]` too.
  expect((await panel.getScenes()).data).toEqual([{ ...sent, detail: [sent] }])
})

test('each operation reports a failure in its own way', async () => {
  const error = jest.spyOn(Toast, 'error').mockImplementation()
  answer = { code: 500 }
  // Fails in both ways at once: by the HTTP status flag and by the envelope's code.
  ok = false
  const panel = panelOf(sensor)
  // Panels depend on these differing results: an empty list, null, undefined or an object with
  // `success: false`. Unifying them would change what a panel receives.
  expect(await panel.timingQuery()).toEqual({ data: [], success: false })
  expect(await panel.getContactList()).toEqual([])
  expect(await panel.getDeviceContacts()).toEqual([])
  expect(await panel.setDeviceContacts({})).toBeNull()
  expect(await panel.getBalance()).toBeUndefined()
  expect(await panel.getProductNoticeSetting()).toMatchObject({ success: false, productKey: 'Key' })
  expect(await panel.getWeather()).toEqual({})
  // None of the operations so far shows a message itself; of those tested here, `executeScene`
  // alone does, exactly once.
  expect(error).not.toHaveBeenCalled()
  await panel.executeScene({ id: 1 })
  expect(error).toHaveBeenCalledTimes(1)
})

test('contacts belong to the current home, and editing one doesn’t change the list', async () => {
  const { contact } = stores
  const mother = { id: 1, name: 'M', mobile: '139', areaCode: '+86' }
  // The second entry has neither id nor number and must be missing from the list afterwards.
  answer.data = [mother, { name: 'nobody' }]
  const show = (homeId: number) =>
    runInAction(() => {
      stores.homes.current = homeId
    })
  // Home 0 stands for no home: selecting it must not send a request.
  show(0)
  expect(window.fetch).not.toHaveBeenCalled()
  show(6)
  // The change of the home also requests its scenes: the contacts' request must be the last.
  await new Promise((resolve) => setTimeout(resolve))
  await contact.queryContactList(6)
  expect(latestRequest()[0]).toBe('GET smart_home/emergency_contacts?homeId=6')
  expect(contact.data).toEqual([mother])
  // `ok` is still true, so this failure comes from the envelope's code alone. The list loaded
  // before has to survive it.
  answer = { code: 500 }
  await contact.getContactList(6)
  expect(contact.data).toEqual([mother])

  const panel = panelOf(ids)
  panel.goEditContact(mother)
  // Changes the contact being edited. `mother` keeps '+86', which shows that `goEditContact`
  // stored a copy.
  contact.updateEditContant({ areaCode: '+1' })
  expect([contact.edit, mother.areaCode]).toEqual([{ ...mother, areaCode: '+1' }, '+86'])
  panel.goAddContact()
  expect(contact.edit).toEqual({})
  expect(navigation.navigate).toHaveBeenLastCalledWith('EditContact', { homeId: 6, isOwner: true })
})
