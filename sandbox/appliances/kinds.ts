/*
 * Pairs each product's table of data points with the behaviour that simulates it, and filters
 * commands by that table. Product tables are merged from smaller ones, where a later entry
 * replaces an earlier one of the same name. Behaviours find data points by name: `put` skips a
 * point that the appliance lacks, while `isOn` and `amount` take it for off or zero, so one
 * behaviour can serve different tables. `Appliances.command` calls `acceptedValues` before it sets
 * anything; buttons and faults go straight to `set`.
 */
import type { Behaviour } from './behaviour.ts'
import { formulaMaker } from './formulaMaker.ts'
import {
  acceptedValue,
  bytes,
  each,
  flag,
  number,
  oneOf,
  type Points,
  type PointTable,
  readOnly,
} from './points.ts'
import { pump } from './pump.ts'
import { steriliser } from './steriliser.ts'
import { warmer } from './warmer.ts'

/** Data points of one product's appliances, and their simulation. */
export interface Kind {
  /**
   * The keys are the names used in commands, reports and behaviours. Renaming one means changing
   * the strings there by hand, since `put` silently ignores a name it can't find. `cloudStatus`
   * looks up each point of the cloud's copy here, so none may lack its entry.
   */
  points: PointTable
  /**
   * One object serves many appliances, so whatever it has to remember belongs in `State.memory`,
   * not in the behaviour itself.
   */
  behaviour: Behaviour
}

/**
 * Shared by `pumpLevels` and both sides of `pumpK8`, so a new range applies to all of them.
 * `wearablePump` has a range of its own.
 */
const LEVEL = number(300, 1, 1200)
const TRACTION_LEVEL = number(300, 1, 900)

/** Data points of the six comfort-cycle programmes that each prefix stands for, eight bytes each. */
const programmes = (...prefixes: string[]) =>
  each(
    prefixes.flatMap((prefix) => [1, 2, 3, 4, 5, 6].map((i) => `${prefix}${i}`)),
    bytes(2, 1, 44, 2, 0, 120, 0, 0),
  )

/**
 * `sxh_status` picks the prefix of a comfort cycle and `sxh_mode_status` the number of its running
 * programme: 4 and 2 lead to `PP_sxh_mode2`. There is no point for faults here; a product whose
 * own table adds none has its fault reported as "fault", without a stored value.
 */
const pumpBase: PointTable = {
  power_status: flag(),
  start_status: flag(),
  battery_percentage: readOnly(number(86, 0, 100)),
  work_mode: number(1, 1, 5),
  sxh_status: number(0, 0, 255),
  work_status: readOnly(number(0, 0, 2)),
  work_mode_time: number(0, 0, 1800),
  work_sum_time: readOnly(number(0, 0, 999999)),
  sxh_mode_status: readOnly(number(0, 0, 255)),
}

const pumpTimes: PointTable = {
  Night_light_status: flag(),
  Night_light_brightness: number(40, 0, 100),
  ...each(['rate_1', 'rate_2', 'rate_3'], number(2, 1, 3)),
  cuiru_time: number(120, 0, 1800),
  xiru_time: number(900, 0, 1800),
  naizhen_time: number(900, 0, 1800),
  jiaozheng_time: number(600, 0, 1800),
  work_set_sum_time: number(1800, 1, 999999),
}

/**
 * For pumps with one set of levels; `pumpK8` lists a left and a right set instead.
 */
const pumpLevels: PointTable = {
  ...each(['level_1', 'level_2', 'level_3'], LEVEL),
  level_4: TRACTION_LEVEL,
}

/** The small pumps with one motor for both sides. */
const seriesPump: PointTable = {
  ...pumpBase,
  ...pumpTimes,
  ...pumpLevels,
  ...each(
    ['solo_status', 'sxh_solo_status', 'local_sxh_solo_status', 'PP_sxh_solo_status', 'two_sxh_solo_status'],
    flag(),
  ),
  accessory: number(0, 0, 255),
  charging: flag(),
  work_total_time: readOnly(number(0, 0, 255)),
  ...programmes('sxh_mode', 'local_sxh_mode', 'PP_sxh_mode', 'two_sxh_mode'),
  try_rhythm: bytes(),
}

/**
 * With the eight bytes in `programmes`, a programme has level 1 * 256 + 44 = 300 and a set time of
 * 0 * 256 + 120 = 120 seconds. `cycleSecond` knows the last programme by the absence of the next
 * name, so six of them run for 720 seconds, and a gap in the numbers would end the cycle early.
 */
const series64: PointTable = {
  ...pumpBase,
  ...pumpTimes,
  ...pumpLevels,
  ...each(['solo_status', 'sxh_solo_status', 'smart_pause_status'], flag()),
  smart_stop_time: number(20, 10, 30),
  auto_jump: number(1, 1, 2),
  sxh_times: number(1, 0, 255),
  sxh_left_times: readOnly(number(0, 0, 255)),
  ...programmes('sxh_mode', 'local_sxh_mode', 'PP_sxh_mode', 'two_sxh_mode'),
  try_rhythm: bytes(),
}

/**
 * `setFault` tries `fault`, `error` and `error_code` in this order, and so stores this pump's
 * faults in `error_code`.
 */
const pumpK8: PointTable = {
  ...pumpBase,
  ...pumpTimes,
  ...each(['left_level_1', 'left_level_2', 'left_level_3'], LEVEL),
  ...each(['right_level_1', 'right_level_2', 'right_level_3'], LEVEL),
  ...each(['left_level_4', 'right_level_4'], TRACTION_LEVEL),
  sxh_times: number(1, 0, 255),
  sxh_left_times: readOnly(number(0, 0, 255)),
  error_code: readOnly(number(0, 0, 255)),
  ...each(['lock', 'left_start_status', 'fight_start_status'], flag()),
  sync_onoff: flag(true),
  ...each(['left_right_status', 'jiaozheng_right_status', 'sxh_left_right_status'], number(0, 0, 255)),
  charge_status: readOnly(flag()),
  accessory: number(0, 0, 255),
  work_total_time: readOnly(number(0, 0, 255)),
  ...programmes('sxh_mode', 'local_sxh_mode', 'PP_sxh_mode', 'two_sxh_mode'),
  try_rhythm: bytes(),
}

/**
 * `work_mode` must stay below the spread of `pumpBase`, or the range up to 5 would replace the one
 * up to 4.
 */
const wearablePump: PointTable = {
  ...pumpBase,
  work_mode: number(1, 1, 4),
  side: number(0, 0, 2),
  charging: flag(),
  ...each(['intelligent_adaptive_switch', 'milk_overflow_switch'], flag()),
  ...each(['level_1', 'level_2', 'level_3'], number(300, 100, 1299)),
  fault: readOnly(number(0, 0, 255)),
  overflow_state: readOnly(number(0, 0, 255)),
  work_total_time: readOnly(number(0, 0, 255)),
  ...each(['data_rev1', 'data_rev2', 'data_rev3', 'data_rev4', 'data_rev5'], number(0, 0, 65535)),
  ...programmes(
    'sxh_mode',
    'local_sxh_mode',
    'daily_balance_sxh_mode',
    'gentle_nighttime_feeding_weaning_sxh_mode',
    'workplace_fast_track_mode',
  ),
  try_rhythm: bytes(),
}

/**
 * The order of the names in `work_state` matters: `holdTemperature` stores 0, 1 or 2, and
 * `cloudStatus` takes the name at that position, so 1 becomes "Keeping". `countdown_left` and
 * `appointment` are in minutes, as `minutesPass` takes one off after 60 seconds; 1440 is a whole
 * day.
 */
const maker: PointTable = {
  switch: flag(),
  temp_set: number(45, 37, 95),
  temp_current: readOnly(number(22, 0, 100)),
  boiling: flag(),
  work_state: readOnly(oneOf('Heating', 'Keeping', 'Cooling')),
  countdown_left: number(0, 0, 720),
  fault: readOnly(number(0, 0, 255)),
  pattern: oneOf('tap_water', 'pure_water'),
  record: readOnly(number(0, 0, 5000)),
  new_bottles: number(0, 0, 255),
  del_bottles: number(0, 0, 255),
  wateryield: number(120, 30, 500),
  ...each(['mute', 'self_cleaning', 'quantitative_fit', 'water_output', 'heat_off', 'auto_unlock'], flag()),
  bottle_weight: number(0, 0, 65535),
  boiling_ponit_detect: flag(),
  detect_status: readOnly(number(0, 0, 255)),
  function_status: readOnly(oneOf('0', '1', '2', '3', '4', '5', '6', '7')),
  output_process: readOnly(oneOf('0', '1', '2')),
  bottle_tag: number(0, 0, 2),
  bottle_record: number(0, 0, 65535),
  appointment: number(0, 0, 1440),
  appointment_temp: number(45, 37, 95),
}

/**
 * The three sterilisers use this table as it is, and `steriliserMaker` borrows single entries, so
 * a change to `filter_life`, for example, reaches that machine too. It defines `custom_mode` and
 * `scene_mode_switch` anew.
 */
const cabinet: PointTable = {
  ...each(['switch', 'storage_switch', 'anion', 'night_mode', 'auto_switch', 'dry_switch'], flag()),
  ...each(['disinfection_switch', 'custom_mute', 'custom_storage_switch'], flag()),
  ...each(['custom_anion', 'custom_night', 'custom_atmosphere_lights', 'custom_night_light'], flag()),
  status: readOnly(number(0, 0, 255)),
  work_mode: number(0, 0, 255),
  temp_mode: number(0, 0, 255),
  auto_time: number(45, 0, 255),
  work_remain_time: readOnly(number(0, 0, 65535)),
  disinfection_time: number(15, 0, 255),
  dry_time: number(40, 0, 255),
  auto_time_lowtemp: number(75, 0, 255),
  dry_time_lowtemp: number(60, 0, 255),
  ...each(['custom_dry', 'custom_dis', 'custom_mode'], number(0, 0, 255)),
  ...each(['custom_dis_time', 'custom_dry_time'], number(20, 0, 255)),
  custom_total_time: number(40, 0, 65535),
  ...each(
    ['custom_total_remain_time', 'custom_dis_remain_time', 'custom_dry_remain_time'],
    readOnly(number(0, 0, 65535)),
  ),
  ...each(['storage_time', 'custom_storage_time'], number(1440, 1, 4320)),
  filter_life: readOnly(number(4000, 0, 2147483647)),
  ...each(['Data_Rev1', 'Data_Rev2', 'Data_Rev3', 'Data_Rev4', 'Data_Rev5'], number(0, 0, 65535)),
  ...each(['scene_mode_switch', 'warm_storage_time'], number(24, 1, 72)),
  clean_mode_time: number(30, 0, 255),
  night_mode_brightness: number(30, 1, 100),
  yogurt_mode_time: number(8, 7, 14),
  fruit_mode_time: number(90, 60, 150),
  baby_mode_time: number(4, 2, 10),
  error: readOnly(number(0, 0, 255)),
}

/** Only the formula maker is simulated, not the sterilising cabinet. */
const steriliserMaker: PointTable = {
  switch: maker.switch,
  status: cabinet.status,
  work_mode: cabinet.work_mode,
  work_remain_time: cabinet.work_remain_time,
  ...each(['smart_scenes', 'scene_mode_switch'], number(0, 0, 255)),
  custom_mode: bytes(),
  disinfection_time: cabinet.disinfection_time,
  dry_time: cabinet.dry_time,
  storage_switch: cabinet.storage_switch,
  storage_time: cabinet.storage_time,
  night_mode: cabinet.night_mode,
  temp_set: maker.temp_set,
  temp_current: maker.temp_current,
  boiling: maker.boiling,
  work_state: maker.work_state,
  wateryield: maker.wateryield,
  water_output: maker.water_output,
  output_process: maker.output_process,
  record: maker.record,
  mute: maker.mute,
  self_cleaning: maker.self_cleaning,
  filter_life: cabinet.filter_life,
  error: cabinet.error,
  password_control: readOnly(flag(true)),
  password_power: flag(true),
  password: number(1234, 0, 999999),
}

const quiet = each(['night_mode', 'silent_water_boiling'], flag())

/**
 * Serves both `makerN64` and `makerN66`; an entry meant for just one of them needs a table of its
 * own.
 */
const makerN64: PointTable = {
  ...maker,
  error_value: number(150, 120, 180),
  bottle_unlock_data: number(0, 0, 255),
  appointment_boiling: flag(),
}

/**
 * Borrows the entries that the helpers in heating.ts work with. There is no `boiling`, which
 * `holdTemperature` takes for off, leaving `temp_set` or room temperature as its target.
 */
const warmerW60: PointTable = {
  switch: maker.switch,
  temp_set: maker.temp_set,
  temp_current: maker.temp_current,
  work_state: maker.work_state,
  countdown_left: maker.countdown_left,
  fault: maker.fault,
  mute: maker.mute,
  appointment: maker.appointment,
  appointment_temp: maker.appointment_temp,
}

/** By product name. Panels simulate appliances for demos, too, so nothing here may need the rest of the sandbox. */
export const kinds = {
  pumpR86: { points: seriesPump, behaviour: pump },
  pump75: { points: seriesPump, behaviour: pump },
  pump64: { points: series64, behaviour: pump },
  pumpK8: { points: pumpK8, behaviour: pump },
  pumpWearable: { points: wearablePump, behaviour: pump },
  makerN75: {
    points: { ...maker, error_value: number(150, 120, 180), ...quiet },
    behaviour: formulaMaker,
  },
  makerN86pro: {
    points: { ...maker, remote_control_switch: number(1, 0, 1), ...quiet },
    behaviour: formulaMaker,
  },
  makerN64: { points: makerN64, behaviour: formulaMaker },
  makerN66: { points: makerN64, behaviour: formulaMaker },
  steriliserH86: { points: cabinet, behaviour: steriliser },
  steriliserH66: { points: cabinet, behaviour: steriliser },
  steriliserH75: { points: cabinet, behaviour: steriliser },
  steriliserMakerC98: { points: steriliserMaker, behaviour: formulaMaker },
  warmerW60: { points: warmerW60, behaviour: warmer },
} satisfies Record<string, Kind>

/** The values of a command that the appliance accepts. */
export function acceptedValues({ points }: Kind, values: Record<string, unknown>) {
  const result: Points = {}
  for (const [name, value] of Object.entries(values)) {
    // Each value is judged by itself, so one that is refused doesn't hold back the others.
    const wanted = acceptedValue(points[name], value)
    // Compares with undefined because false and 0 are proper values, as when a command switches
    // something off. A name left out here is still in the list that `command` passes to `set`, so
    // the appliance reports its present value if it has that point.
    if (wanted !== undefined) result[name] = wanted
  }
  return result
}
