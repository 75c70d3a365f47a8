/*
 * Pins down how pump levels and programmes are stepped, shown, read from device reports and turned
 * into commands. A level is a number in steps of 100 with 1299 at the top; a programme is a list
 * of bytes that contains its level. The tests go from single conversions to whole reports, which
 * are merged with the former session, and end with commands for one or more pumps.
 */
import {
  adjustPumpLevelByDelta,
  buildPumpLevelCommand,
  buildPumpStepCommand,
  buildSxhKey,
  formatPumpLevelDisplay,
  formatPumpWorkTime,
  parseSxhModeStatusFromKey,
  rawToSxhData,
  resolvePumpLevelFromDevice,
  resolveSxhKeyFromDevice,
  sxhDataToRaw,
} from './levelCodec'

// Mode 2, level 800, rate 1, 120 seconds, of which 30 are over.
const bytes = [2, 3, 32, 1, 0, 120, 0, 30]

// The step above 1200 is 1299, not 1300, and 1299 counts as the 1200 step on the way down, giving
// 1100. 65535 is treated like 0. In mode 4 the limit is 900 without a programme, while with
// programme 2 the level can reach 1299.
test.each([
  [0, 1, 1, 0, 100],
  [50, 1, 1, 0, 100],
  [1100, 1, 1, 0, 1200],
  [1200, 1, 1, 0, 1299],
  [1299, 1, 1, 0, 1299],
  [1299, -1, 1, 0, 1100],
  [1299, 0, 1, 0, 1200],
  [100, -1, 1, 0, 0],
  [0, -1, 1, 0, 0],
  [300, 250, 1, 0, 500],
  [65535, -1, 1, 0, 0],
  [65535, 1, 1, 0, 100],
  [850, 1, 4, 0, 900],
  [900, 1, 4, 0, 900],
  [1200, 1, 4, 2, 1299],
])(
  'from %d, a step of %d in mode %d with programme %d leads to %d',
  (level, delta, mode, status, expected) => {
    expect(adjustPumpLevelByDelta(level, delta, mode, status)).toBe(expected)
  },
)

test('levels and times as they are shown', () => {
  // Whole hundreds are shown, so 1299 gives 12; 99 and 1300 lie just outside the range.
  expect([99, 100, 1299, 1300].map(formatPumpLevelDisplay)).toEqual(['- lv', '1 lv', '12 lv', '- lv'])
  // Minutes aren't carried into hours: 3725 seconds are 62 × 60 + 5.
  expect([0, 65, 3725].map(formatPumpWorkTime)).toEqual(['00:00', '01:05', '62:05'])
})

test('a programme is converted to bytes and back', () => {
  const data = { work_mode: 2, level: 800, rate: 1, time: 120, elapsedTime: 30 }
  // Two-byte values have the high byte first: 3 × 256 + 32 = 800.
  expect(rawToSxhData(bytes)).toEqual(data)
  expect(sxhDataToRaw(data)).toEqual(bytes)
})

test('the data point of a programme', () => {
  expect([buildSxhKey(2, 3), buildSxhKey(3, 2), buildSxhKey(4, 2), buildSxhKey(0, 2)]).toEqual([
    'local_sxh_mode3',
    'sxh_mode2',
    'PP_sxh_mode2',
    '',
  ])
  // The number at the end of the key is taken; a key without one gives 1.
  expect(['two_sxh_mode5', 'abc', ''].map(parseSxhModeStatusFromKey)).toEqual([5, 1, 1])
  expect(resolveSxhKeyFromDevice({ sxh_status: 5, sxh_mode_status: 5 })).toBe('two_sxh_mode5')
  // Without `sxh_status` the key is found by its value: `sxh_mode1` holds a plain number,
  // `PP_sxh_mode4` a list of bytes, which outweighs the reported mode status.
  expect(resolveSxhKeyFromDevice({ sxh_mode_status: [1], sxh_mode1: 7, PP_sxh_mode4: bytes })).toBe(
    'PP_sxh_mode4',
  )
})

test('a report without a programme gives the level of its mode, else the former one', () => {
  const none = { sxhStatus: 0, sxhKey: '', sxhModeStatus: 0, isSxhRestMode: false }
  // The reported status 0 ends the session's programme 2, and mode 3 selects `level_3`.
  expect(resolvePumpLevelFromDevice({ sxh_status: 0, work_mode: 3, level_3: 500 }, { sxhStatus: 2 })).toEqual(
    {
      workMode: 3,
      levelRaw: 500,
      ...none,
    },
  )
  // The session is in mode 2, so a report of `level_1` alone must not change its level.
  expect(resolvePumpLevelFromDevice({ level_1: 100 }, { workMode: 2, levelRaw: 700 })).toEqual({
    workMode: 2,
    levelRaw: 700,
    ...none,
  })
})

test('a report of a programme', () => {
  const session = { workMode: 1, levelRaw: 300, sxhStatus: 2, sxhKey: 'local_sxh_mode3', sxhModeRaw: bytes }
  const running = { workMode: 2, sxhStatus: 2, sxhKey: 'local_sxh_mode3', sxhModeStatus: 3 }
  // Bytes can arrive as an object with numbered keys, and six are enough. A level of 0 within a
  // programme means a rest.
  const resting = { 0: 2, 1: 0, 2: 0, 3: 1, 4: 0, 5: 60 }
  expect(resolvePumpLevelFromDevice({ local_sxh_mode3: resting }, session)).toEqual({
    ...running,
    levelRaw: 0,
    sxhModeRaw: [2, 0, 0, 1, 0, 60],
    isSxhRestMode: true,
  })
  // Too few bytes for a programme: the former one stays.
  expect(resolvePumpLevelFromDevice({ local_sxh_mode3: { 0: 9 } }, session)).toEqual({
    ...running,
    levelRaw: 800,
    sxhModeRaw: bytes,
    isSxhRestMode: false,
  })
})

test('the command that sets a level', () => {
  expect(buildPumpLevelCommand({ workMode: 2, levelRaw: 600 }, 700)).toEqual({ level_2: 700 })
  // Only the level bytes change, 2 × 256 + 188 = 700; the mode, rate and times of the programme
  // stay.
  expect(buildPumpLevelCommand({ sxhStatus: 2, sxhModeStatus: 3, sxhModeRaw: bytes }, 700)).toEqual({
    local_sxh_mode3: [2, 2, 188, 1, 0, 120, 0, 30],
  })
  // With no former bytes a new list is made from the session's mode and the level, and the rest is
  // filled with zeros.
  expect(buildPumpLevelCommand({ workMode: 3, sxhStatus: 4, sxhKey: 'PP_sxh_mode2' }, 100)).toEqual({
    PP_sxh_mode2: [3, 0, 100, 0, 0, 0, 0, 0],
  })
})

/** A step of a comfort cycle. */
const step = (level: number) => [2, level >> 8, level & 255, 1, 0, 120, 0, 0]
const inMode = (work_mode: number, levels: object) => ({ sxh_status: 0, work_mode, ...levels })

// Each row gives the reports, then the softer and the stronger command; undefined means that
// nothing is sent. With several pumps the lowest reported value of each data point counts: for
// pumps in modes 1 and 2, `level_1` starts from 400 and `level_2` from 700, giving 300 and 600
// when softer. In the comfort cycle step 2 drops from 500 to 400 and pulls step 4 down with it.
// Step 1 is already over, step 3 is a pause and step 5 is lower anyway, so they stay out of the
// command.
test.each<[string, Record<string, unknown>[], object | undefined, object | undefined]>([
  ['one pump', [inMode(2, { level_2: 300, level_1: 900 })], { level_2: 200 }, { level_2: 400 }],
  ['the lowest level', [inMode(2, { level_2: 100 })], undefined, { level_2: 200 }],
  ['a level that can’t be read', [inMode(2, { level_2: 65535 })], { level_2: 100 }, { level_2: 100 }],
  ['a level that wasn’t reported', [inMode(2, { level_1: 300 })], undefined, undefined],
  [
    'each side by itself',
    [inMode(2, { left_level_2: 900, right_level_2: 200 })],
    { left_level_2: 800, right_level_2: 100 },
    { left_level_2: 1000, right_level_2: 300 },
  ],
  [
    'two pumps, starting from the lower one',
    [inMode(2, { level_2: 900 }), inMode(2, { level_2: 200 })],
    { level_2: 100 },
    { level_2: 300 },
  ],
  [
    'two pumps in different modes, each in its own',
    [inMode(1, { level_1: 900, level_2: 700 }), inMode(2, { level_1: 400, level_2: 800 })],
    { level_1: 300, level_2: 600 },
    { level_1: 500, level_2: 800 },
  ],
  [
    'a comfort cycle, whose later steps don’t get stronger than the lowered one',
    [
      {
        sxh_status: 2,
        sxh_mode_status: 2,
        local_sxh_mode1: step(500),
        local_sxh_mode2: step(500),
        local_sxh_mode3: step(0),
        local_sxh_mode4: step(500),
        local_sxh_mode5: step(300),
      },
    ],
    { local_sxh_mode2: step(400), local_sxh_mode4: step(400) },
    { local_sxh_mode2: step(600) },
  ],
  [
    'a pause in a comfort cycle',
    [{ sxh_status: 2, sxh_mode_status: 1, local_sxh_mode1: step(0) }],
    undefined,
    undefined,
  ],
])('softer and stronger: %s', (_, pumps, softer, stronger) => {
  expect([buildPumpStepCommand(pumps, -1), buildPumpStepCommand(pumps, 1)]).toEqual([softer, stronger])
})
