/*
 * Checks the conversion between stored scenes and timers in both directions, and the rules for
 * changing the appliance and for a complete timer. `scene` builds a stored scene that is just
 * plain enough to be read as a timer; the tests read it, vary it or compare it with what is sent
 * back.
 */
import { settings } from '@/config/settings'
import { missingField, newTask, toScene, toTask, withDevice } from './timerTask'

/**
 * Their settings differ: the first has a temperature among others, the second only a switch, the
 * third only a custom programme.
 */
const { makerN75, steriliserH86, steriliserMakerC98 } = settings.products
const maker = { sno: 's1', productKey: makerN75.productKey, name: 'Maker' }
const steriliser = { sno: 's2', productKey: steriliserH86.productKey }
const both = { sno: 's3', productKey: steriliserMakerC98.productKey }
const devices = [maker, steriliser, both]

/**
 * Each part has an id of its own, so a test can tell which ids survive. `sno` must belong to one
 * of `devices`, as the product key is looked up there.
 */
const scene = (attrs: object, sno = 's1') => ({
  id: 7,
  name: 'Warm water',
  remark: '{"icon":"huijia"}',
  actions: [
    {
      id: 1,
      delay: 0,
      sort: 0,
      type: 'control' as const,
      controlDevice: {
        id: 2,
        groupOrSno: sno,
        controlType: 'device' as const,
        remark: '',
        cmds: [
          {
            id: 3,
            attrs: JSON.stringify(attrs),
            productKey: devices.find((one) => one.sno === sno)!.productKey,
          },
        ],
      },
    },
  ],
  conditionTiming: [{ id: 4, time: '07:05', repeat: ['mon', 'tue'], zone: 9.5, remark: '' }],
})

test('unchanged parts of a timer are sent back as they came, with their ids and time zone', () => {
  const before = scene({ temp_set: 45 })
  const task = toTask(before, devices)!
  expect(task).toMatchObject({
    device: maker,
    time: { hour: 7, min: 5 },
    repeat: '1,2',
    attrs: { temp_set: 45 },
  })
  expect(toScene(task, 5)).toMatchObject({ ...before, homeId: 5, open: true, also: true })
  // With another time and command both parts are built anew, yet ids 1 to 4 are kept, so existing
  // entries are changed and not added to.
  const later = toScene({ ...task, time: { hour: 8, min: 0 }, attrs: { temp_set: 50 } }, 5)
  // getTimezoneOffset counts minutes behind UTC, hence the minus: -570 at UTC+9:30 gives 9.5.
  const zone = -new Date().getTimezoneOffset() / 60
  expect(later.conditionTiming).toMatchObject([{ id: 4, time: '08:00', repeat: ['mon', 'tue'], zone }])
  const cmds = [{ id: 3, attrs: '{"temp_set":50}', productKey: maker.productKey }]
  expect(later.actions).toMatchObject([{ id: 1, controlDevice: { id: 2, cmds } }])
})

test('a scene with further conditions or actions isn’t shown as a timer', () => {
  const plain = scene({ switch: true })
  const [action] = plain.actions
  // Each variant breaks one demand: a second action, a delay, no time, a condition of another
  // kind, and a condition list under a name that toTask doesn't know.
  const more = [
    { ...plain, actions: [action, action] },
    { ...plain, actions: [{ ...action, delay: 5000 }] },
    { ...plain, conditionTiming: [] },
    { ...plain, conditionWeather: [{ left: 'tmp' }] },
    { ...plain, conditionOfNewerRelease: [{}] },
  ]
  expect(more.filter((one) => toTask(one, devices))).toEqual([])
})

test('a custom programme is sent with its mode, and read back without it', () => {
  const task = {
    ...newTask(),
    name: 'Dry',
    device: both,
    time: { hour: 8, min: 0 },
    attrs: { custom_mode: ' 1a2b ' },
  }
  // The text goes in with spaces and small letters; it is trimmed and put in capitals on the way
  // out.
  const [{ controlDevice }] = toScene(task, 5).actions
  const attrs = JSON.parse(controlDevice!.cmds[0].attrs)
  expect(attrs).toEqual({ smart_scenes: 255, scene_mode_switch: 255, work_mode: 4, custom_mode: '1A2B' })
  expect(toTask(scene(attrs, 's3'), devices)?.attrs).toEqual({ custom_mode: '1A2B' })
})

test('another appliance keeps only the settings that it has; the first missing field is named', () => {
  // The maker has `temp_set`, so nothing is missing there. The steriliser lacks it, so the change
  // of appliance drops it and leaves no command to send.
  const task = { ...newTask(), name: 'Warm', time: { hour: 8, min: 0 }, attrs: { temp_set: 40 } }
  expect([
    missingField(task),
    missingField(withDevice(task, maker)),
    missingField(withDevice(withDevice(task, maker), steriliser)),
  ]).toEqual(['PLEASE_SELECT_DEVICE', undefined, '请设置功能'])
})
