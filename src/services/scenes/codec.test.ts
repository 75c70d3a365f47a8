/*
 * Checks that scenes survive the way from the server into the editor's form and back, and that new
 * entries are written as the server expects. The fixtures hold things the editor can't show, such
 * as unknown step types, a second command and unreadable attributes, so the round trip passes only
 * if the kept originals are sent back. The remaining tests cover entries without a kept original,
 * the folding of pauses and the labels for repeated days.
 */
import { inTimeZone } from '@/config/utils/inTimeZone'
import type { SceneAction } from '@/services/rest/scenes'
import { fromAutoScene, fromManualScene } from './fromServer'
import { getRepeatString } from './repeat'
import { foldDelays, toAutoSceneBody, toManualSceneBody } from './toServer'
import { newScene, type SceneRecord } from './types'

// Fixes the phone's zone at 5.5 hours from UTC, which differs from the zone 8 of the stored
// conditions. A kept condition must still say 8 afterwards, while a newly written one says 5.5.
inTimeZone('Asia/Kolkata')

/**
 * A step for an appliance or a group. The delay is in milliseconds, as on the server, so 5000
 * opens as a pause of 5 seconds followed by the step.
 */
const control = (id: number, sort: number, delay: number, attrs: string, controlType = 'device') =>
  ({
    type: 'control',
    id,
    sort,
    delay,
    controlDevice: {
      id: id + 100,
      groupOrSno: `SN${id}`,
      controlType,
      cmds: [{ id: id + 200, attrs, productKey: 'maker' }],
      remark: '{"taskType":"Heat","dataType":"Number"}',
    },
  }) as SceneAction

/**
 * The `sort` values equal the places in the array, because saving numbers the steps anew from 0.
 * The delay of 1500 checks that half seconds come back whole.
 */
const actions: SceneAction[] = [
  control(1, 0, 5000, '{"temp_set":0}'),
  { type: 'manual_scene', manualSceneId: 4, sort: 1, delay: 0 },
  control(2, 2, 1500, 'not to be read'),
  { type: 'notice', id: 3, sort: 3, delay: 0, notice: { noticeType: 'sms', targets: '138,139', remark: '' } },
  control(4, 4, 0, '{"switch":false}', 'group'),
  // A type of step that only another release of the app knows.
  { type: 'light' as never, id: 5, sort: 5, delay: 0 },
]
// The editor reads only the first command of a step, so this second one comes back only through
// `kept`.
actions[0].controlDevice!.cmds.push({ id: 9, attrs: '{"switch":true}', productKey: 'maker' })

/** The zone in which the scene was made; the phone is in another one. */
const zone = 8
/**
 * The third entry below has neither days nor a date.
 */
const timing = { id: 1, remark: '', time: '07:05', zone }
const report = { remark: '{"taskType":"Power","dataType":"Boolean"}', productKey: 'maker', sno: 'SN1' }
const auto = {
  id: 7,
  name: 'Morning',
  homeId: 1,
  remark: '{"disableInList":true,"icon":"weinai"}',
  open: false,
  also: true,
  gateway: 'G1',
  actions,
  conditionOfNewerRelease: [{ id: 1 }],
  conditionTiming: [
    { ...timing, repeat: ['mon', 'sat'] },
    { ...timing, id: 2, date: '2027-03-04' },
    { ...timing, id: 3, repeat: [] },
  ],
  conditionEnclosure: [
    { latitude: 31.2, longitude: 121.4, radius: 100, status: 'leave', conditionId: 5, homeId: 1 },
  ],
  conditionWeather: [
    { cityName: '上海', latitude: 31, longitude: 121, opt: '<=', right: 0, left: 'tmp', unit: 'C', zone },
  ],
  conditionDeviceReport: [
    {
      ...report,
      id: 6,
      attrsType: 'normal',
      type: 'normal',
      attrs: [[{ left: 'switch', opt: '==', right: '0' }]],
    },
    {
      ...report,
      id: 8,
      attrsType: 'normal',
      type: 'normal',
      attrs: [[{ left: 'a', opt: '>', right: '1' }], [{ left: 'b', opt: '<', right: '2' }]],
    },
    {
      ...report,
      id: 9,
      mac: 'AA',
      attrsType: 'alert',
      type: 'alert',
      attrs: [[{ left: 'dry', opt: '==', right: true }]],
    },
  ],
}

/**
 * Pauses must be folded before a body is made: the body takes each delay as it stands, while the
 * opened scene counts pauses in seconds and as rows of their own.
 */
const renamed = (scene: SceneRecord): SceneRecord => ({
  ...scene,
  name: 'Renamed',
  results: foldDelays(scene.results),
})
/**
 * The value as it travels in JSON, where keys with an undefined value disappear.
 */
const plain = (value: unknown) => JSON.parse(JSON.stringify(value))

test('renaming a scene keeps everything else', () => {
  // The server sends a geofence's id as `id`, and wants it back as `conditionId`.
  const conditionEnclosure = auto.conditionEnclosure.map(({ conditionId, ...place }) => ({
    ...place,
    id: conditionId,
  }))
  const opened = fromAutoScene({ ...auto, conditionEnclosure })
  // The home's id is 1 here as in the fixture, because writing puts the given id into the body and
  // its geofences. The remark is compared as text, so the order of its keys counts too.
  expect(plain(toAutoSceneBody(renamed(opened), 1))).toEqual({ ...auto, name: 'Renamed' })

  const { id, name, homeId, remark } = auto
  const manual = fromManualScene({ id, name, homeId, remark, actions })
  expect(manual).toMatchObject({ id: 7, icon: 'weinai', scenesType: 'MANUAL' })
  expect(plain(toManualSceneBody(renamed(manual), 1))).toEqual({
    id,
    name: 'Renamed',
    homeId,
    remark,
    actions,
  })
})

const time = { hour: 7, min: 5 }
const ofMaker = { type: 'DEVICE_REPORT', productKey: 'maker', sno: 'SN1', attrsType: 'normal', opt: '==' }
// Each row has the list's name, a condition and the fields its entry must at least contain. A
// false Boolean becomes '0', but true in an Enumeration stays the word 'true', since only Booleans
// are turned into digits.
test.each([
  [
    'conditionTiming',
    { type: 'TIMER', time, repeat: '1,6' },
    { time: '07:05', repeat: ['mon', 'sat'], zone: 5.5 },
  ],
  ['conditionTiming', { type: 'TIMER', time, date: '2027-03-04' }, { time: '07:05', date: '2027-03-04' }],
  [
    'conditionEnclosure',
    { type: 'FENCE', latitude: 1, status: 'leave' },
    { latitude: 1, status: 'leave', homeId: 2 },
  ],
  [
    'conditionWeather',
    { type: 'WEATHER', left: 'tmp', right: 0 },
    { left: 'tmp', right: 0, unit: 'C', zone: 5.5 },
  ],
  [
    'conditionDeviceReport',
    { ...ofMaker, dataType: 'Boolean', attrs: { on: false } },
    { attrs: [[{ left: 'on', opt: '==', right: '0' }]] },
  ],
  [
    'conditionDeviceReport',
    { ...ofMaker, dataType: 'Enumeration', attrs: { on: true } },
    { attrs: [[{ left: 'on', opt: '==', right: 'true' }]] },
  ],
] as const)('a new entry of %s is written as the server reads it: %j', (list, condition, written) => {
  // Without `kept` the condition really goes through the writer of its kind.
  const scene = { ...newScene(), conditions: [condition] } as unknown as SceneRecord
  expect(toAutoSceneBody(scene, 2)[list]).toEqual([expect.objectContaining(written)])
})

test('a pause is saved with the step after it', () => {
  // The action's delay of 5000 opens as two rows, so `results[1]` is the appliance's step itself.
  const { results } = fromManualScene({ ...auto, actions: actions.slice(0, 1) })
  const pause = (delay: number) => ({ type: 'DELAY', delay, uniqueKey: `${delay}` }) as const
  // 30 and 20 seconds add up to 50,000 ms on the step; the last 10 seconds have no step after them
  // and remain a row.
  const folded = foldDelays([pause(30), pause(20), results[1], pause(10)])
  expect(folded).toMatchObject([
    { sno: 'SN1', delay: 50_000 },
    { type: 'DELAY', delay: 10_000 },
  ])
})

// '6,0' shows that order doesn't matter for a named group, and '0,1,2,3,4' that five days alone
// don't make working days.
test.each([
  [undefined, ['ONCE']],
  [-1, ['ONCE']],
  ['', ['ONCE']],
  ['1,2,3,4,5', ['WORKING_DAYS']],
  ['6,0', ['WEEKENDS']],
  ['0,1', ['周日', '周一']],
  ['0,1,2,3,4,5,6', ['EVERY_DAY']],
  ['0,1,2,3,4', ['周日', '周一', '周二', '周三', '周四']],
])('the days %s show as %s', (repeat, label) => {
  expect(getRepeatString(repeat)).toEqual(label)
})
