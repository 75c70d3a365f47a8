import { settings } from '../settings'
import { type PointLines, pickPoints, pointTexts, programmeTexts } from './dataPoints'
import { builtIn, type Named } from './product'
import type { IConfigDeviceTips } from './types'

const { products } = settings

const common: PointLines = {
  power_status: ['开关状态', 'bool'],
  start_status: ['启动状态', 'bool'],
  solo_status: ['单模式单吸状态', 'bool'],
  sxh_solo_status: ['舒适循环单吸状态', 'bool'],
  Night_light_status: ['夜灯状态', 'bool'],
  local_sxh_solo_status: ['本地舒适循环单吸状态', 'bool'],
  PP_sxh_solo_status: ['PP舒适循环单吸状态', 'bool'],
  two_sxh_solo_status: ['28舒适循环单吸状态', 'bool'],
  Night_light_brightness: ['夜灯亮度', 'uint8 0-100'],
  battery_percentage: ['电池电量', 'uint8 0-100 read-only'],
  work_mode: ['工作模式', 'uint8 1-5'],
  sxh_status: ['舒适循环状态模式', 'uint8 0-255'],
  work_status: ['吸奶状态', 'uint8 0-2 read-only'],
  level_1: ['催乳档位', 'uint16 1-1200'],
  level_2: ['吸乳档位', 'uint16 1-1200'],
  level_3: ['深排档位', 'uint16 1-1200'],
  level_4: ['牵引档位', 'uint16 1-900'],
  rate_1: ['催乳频率', 'uint8 1-3'],
  rate_2: ['吸乳频率', 'uint8 1-3'],
  rate_3: ['深排频率', 'uint8 1-3'],
  cuiru_time: ['催乳设定时', 'uint16 0-1800'],
  xiru_time: ['吸乳设定时', 'uint16 0-1800'],
  naizhen_time: ['深排设定时', 'uint16 0-1800'],
  jiaozheng_time: ['牵引设定时', 'uint16 0-1800'],
  work_mode_time: ['1-4模式工作时', 'uint16 0-1800'],
  work_sum_time: ['工作总时间上报', 'uint32 0-999999 read-only'],
  work_set_sum_time: ['工作设定总时间', 'uint32 1-999999'],
  sxh_mode_status: ['舒适循环当前模式', 'uint8 0-255 read-only'],
  accessory: ['配件选择', 'uint8 0-255'],
  charging: ['充电状态', 'bool'],
  work_total_time: ['本次运行吸奶总时长', 'uint8 0-255 read-only'],
}

/** Pumps of the 64 and 75 series have other names for the third and the fourth mode. */
const series: PointLines = {
  ...common,
  level_3: ['奶阵档位', 'uint16 1-1200'],
  level_4: ['矫正档位', 'uint16 1-900'],
  rate_3: ['奶阵频率', 'uint8 1-3'],
  naizhen_time: ['奶阵设定时', 'uint16 0-1800'],
  jiaozheng_time: ['矫正设定时', 'uint16 0-1800'],
  smart_pause_status: ['智能暂停状态', 'bool'],
  smart_stop_time: ['智能停止时间', 'uint8 10-30'],
  auto_jump: ['自动跳转', 'uint8 1-2'],
  sxh_times: ['舒适循环次数', 'uint8 0-255'],
  sxh_left_times: ['舒适循环剩余次数', 'uint8 0-255 read-only'],
}

const twoSided: PointLines = {
  ...common,
  left_level_1: ['左侧催乳档位', 'uint16 1-1200 +1'],
  left_level_2: ['左侧吸乳档位', 'uint16 1-1200 +1'],
  left_level_3: ['左侧深排档位', 'uint16 1-1200 +1'],
  left_level_4: ['左侧牵引档位', 'uint16 1-900 +1'],
  right_level_1: ['右侧催乳档位', 'uint16 1-1200 +1'],
  right_level_2: ['右侧吸乳档位', 'uint16 1-1200 +1'],
  right_level_3: ['右侧深排档位', 'uint16 1-1200 +1'],
  right_level_4: ['右侧牵引档位', 'uint16 1-900 +1'],
  sxh_times: ['舒适循环次数', 'uint8 0-255'],
  sxh_left_times: ['舒适循环剩余次数', 'uint8 0-255 read-only'],
  error_code: ['故障码', 'uint8 0-255 read-only'],
  lock: ['童锁', 'bool'],
  sync_onoff: ['左右同步', 'bool'],
  left_start_status: ['左侧启动状态', 'bool'],
  fight_start_status: ['右侧启动状态', 'bool'],
  left_right_status: ['左右侧工作状态', 'uint8 0-255'],
  jiaozheng_right_status: ['右侧牵引状态', 'uint8 0-255'],
  charge_status: ['充电状态', 'bool read-only'],
  sxh_left_right_status: ['舒适循环左右侧状态', 'uint8 0-255'],
}

const wearable: PointLines = {
  ...common,
  side: ['左右侧', 'uint8 0-2'],
  work_mode: ['工作模式', 'uint8 1-4'],
  intelligent_adaptive_switch: ['智能自适应开关', 'bool'],
  level_1: ['催乳档位', 'uint16 100-1299'],
  level_2: ['吸乳档位', 'uint16 100-1299'],
  level_3: ['深排档位', 'uint16 100-1299'],
  fault: ['故障', 'uint8 0-255 read-only'],
  milk_overflow_switch: ['溢奶提醒开关', 'bool'],
  overflow_state: ['溢奶状态', 'uint8 0-255 read-only'],
  data_rev1: ['预留1', 'uint16 0-65535'],
  data_rev2: ['预留2', 'uint16 0-65535'],
  data_rev3: ['预留3', 'uint16 0-65535'],
  data_rev4: ['预留4', 'uint16 0-65535'],
  data_rev5: ['预留5', 'uint16 0-65535'],
}

const pumpK8Points = pickPoints(
  twoSided,
  `power_status start_status Night_light_status Night_light_brightness battery_percentage work_mode sxh_status
  work_status left_level_1 left_level_2 left_level_3 left_level_4 right_level_1 right_level_2 right_level_3
  right_level_4 rate_1 rate_2 rate_3 cuiru_time xiru_time naizhen_time jiaozheng_time work_mode_time work_sum_time
  work_set_sum_time sxh_times sxh_left_times sxh_mode_status error_code lock sync_onoff left_start_status
  fight_start_status left_right_status jiaozheng_right_status charge_status accessory work_total_time
  sxh_left_right_status`,
)

const pumpR86Points = pickPoints(
  common,
  `power_status start_status solo_status sxh_solo_status Night_light_status local_sxh_solo_status PP_sxh_solo_status
  two_sxh_solo_status Night_light_brightness battery_percentage work_mode sxh_status work_status level_1 level_2
  level_3 level_4 rate_1 rate_2 rate_3 cuiru_time xiru_time naizhen_time jiaozheng_time work_mode_time work_sum_time
  work_set_sum_time sxh_mode_status 34:accessory charging 37:work_total_time`,
)

const pump75Points = pickPoints(
  series,
  `power_status start_status work_mode work_status battery_percentage charging level_1 level_2 level_3 level_4 rate_1
  rate_2 rate_3 cuiru_time xiru_time naizhen_time jiaozheng_time work_mode_time work_sum_time work_set_sum_time
  Night_light_status Night_light_brightness solo_status sxh_status sxh_mode_status sxh_solo_status
  local_sxh_solo_status PP_sxh_solo_status two_sxh_solo_status accessory work_total_time`,
)

const pump64Points = pickPoints(
  series,
  `power_status start_status work_mode work_status battery_percentage level_1 level_2 level_3 level_4 rate_1 rate_2
  rate_3 cuiru_time xiru_time naizhen_time jiaozheng_time work_mode_time work_sum_time work_set_sum_time
  Night_light_status Night_light_brightness solo_status sxh_status sxh_mode_status sxh_solo_status
  smart_pause_status smart_stop_time auto_jump sxh_times sxh_left_times`,
)

const pumpWearablePoints = pickPoints(
  wearable,
  `side power_status start_status charging battery_percentage work_mode sxh_status work_status
  intelligent_adaptive_switch level_1 level_2 level_3 work_mode_time work_sum_time sxh_mode_status fault
  milk_overflow_switch overflow_state work_total_time data_rev1 data_rev2 data_rev3 data_rev4 data_rev5`,
)

const comfortProgrammes = {
  ...programmeTexts('sxh_mode', '舒适循环模式'),
  ...programmeTexts('local_sxh_mode', '本地舒适循环模式'),
  ...programmeTexts('PP_sxh_mode', 'PP舒适循环模式'),
  ...programmeTexts('two_sxh_mode', '28舒适循环模式'),
  'DP-try_rhythm': '试用节律',
}

const pump = (fields: Named) => ({
  m2mProtoc: 'BLE' as const,
  categoryId: 34,
  softAPSSIDPrefix: 'ZUV-QAgent-',
  moduleType: [13],
  ...fields,
})

export const pumpK8 = builtIn(
  products.pumpK8,
  pump({
    name: '轻韵大师吸奶器K8',
    englishName: 'Breast Pump K8',
    categoryId: 423,
    moduleType: [1],
    templateId: 'com.tavemi.breastPump.professional.rn.newui',
  }),
  pumpK8Points,
  {
    ...pointTexts(
      pickPoints(series, 'solo_status sxh_solo_status smart_pause_status smart_stop_time auto_jump')(),
    ),
    'DP-reserve': '预留',
    'DP-reserve_raw1': '预留数据1',
    'DP-reserve_raw2': '预留数据2',
    ...comfortProgrammes,
  },
)

/** The pump that can be controlled from outside the app. */
export const pumpR86 = builtIn(
  products.pumpR86,
  pump({
    name: '轻韵吸奶器R86',
    englishName: 'Breast Pump 86 Series',
    categoryId: 417,
    softAPSSIDPrefix: 'TAVEMI-',
    moduleType: [4],
    templateId: 'com.tavemi.6453w',
  }),
  pumpR86Points,
  { PL_PRODUCT_NAME: '轻韵®吸奶器86系列', ...comfortProgrammes },
)

const olderMember = {
  gid: '1',
  templateId: 'com.quenmar.rn.auto.1',
  useOtherProductTemplate: products.pump64.productKey,
}
const series64Name = { PL_PRODUCT_NAME: '轻韵®吸奶器64系列' }

export const pump6397W = builtIn(
  products.pump6397W,
  pump({ name: '轻韵吸奶器6397W', englishName: 'Breast Pump 64 Series', ...olderMember }),
  undefined,
  series64Name,
)

export const pump6396W = builtIn(
  products.pump6396W,
  pump({ name: '轻韵吸奶器6396W', englishName: 'Breast Pump 64 Series', ...olderMember }),
  undefined,
  series64Name,
)

export const pump75 = builtIn(
  products.pump75,
  pump({
    name: '轻韵®吸奶器75系列',
    englishName: 'Breast Pump 75 Series',
    gid: '1',
    mainGroup: true,
    softAPSSIDPrefix: 'TAVEMI-BLE-',
    moduleType: [4],
    templateId: 'com.tavemi.breastPump.newui.rn.1',
  }),
  pump75Points,
  comfortProgrammes,
)

export const pumpWearable = builtIn(
  products.pumpWearable,
  pump({
    name: '穿戴式吸奶器',
    englishName: 'Wearable Breast Pump',
    categoryId: 423,
    templateId: 'com.tavemi.6471w',
  }),
  pumpWearablePoints,
  {
    ...programmeTexts('sxh_mode', '舒适循环模式'),
    ...programmeTexts('local_sxh_mode', '本地舒适循环模式'),
    ...programmeTexts('daily_balance_sxh_mode', '日常平衡模式'),
    ...programmeTexts('gentle_nighttime_feeding_weaning_sxh_mode', '温和夜奶离乳模式'),
    ...programmeTexts('workplace_fast_track_mode', '职场快速模式'),
    'DP-try_rhythm': '试用节律',
  },
)

/** With `renderBox` the page shows small pictures of the pump's light and button within the text. */
export const lightPumpPairing: IConfigDeviceTips = {
  content: [{ ...products.pump64.pairing, tips: '长按按键，直至指示灯闪烁', renderBox: true }],
}

export const pump64 = builtIn(
  products.pump64,
  pump({
    name: '轻韵吸奶器',
    englishName: 'Breast Pump 64 Series',
    categoryId: 423,
    gid: '1',
    mainGroup: true,
    moduleType: [1],
    templateId: 'com.tavemi.breastPump.rn.1',
    bleAddConfig: lightPumpPairing,
  }),
  pump64Points,
  { ...series64Name, ...comfortProgrammes },
)
