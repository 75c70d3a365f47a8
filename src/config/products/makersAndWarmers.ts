/*
 * Describes the formula makers and the bottle warmer as built-in products. Each one passes its
 * settings, a string of data point names and its own fields to `maker`, which adds the common
 * fields, the pairing step and, for some, a reset step. The names are looked up in `lines` only
 * when the data points or texts of a product are first read.
 */
import { settings } from '../settings'
import { type PointLines, pickPoints } from './dataPoints'
import { builtIn, type Named, onboardingTexts, oneStep } from './product'
import type { GuideItem } from './types'

const { products } = settings

/**
 * The order here is free, because numbers come from the strings of names below. A name without a
 * line isn't caught by the types: it throws once the product's data points are first read.
 */
const lines: PointLines = {
  switch: ['开关', 'bool'],
  temp_set: ['设置温度', 'uint8 37-95'],
  temp_current: ['当前温度', 'uint8 0-100 read-only'],
  boiling: ['煮沸', 'bool'],
  work_state: ['工作状态', 'enum Heating Keeping Cooling read-only'],
  countdown_left: ['剩余倒计时', 'uint16 0-720'],
  fault: ['故障', 'uint8 0-255 read-only'],
  pattern: ['水源', 'enum tap_water pure_water'],
  record: ['出水记录', 'uint16 0-5000 read-only'],
  new_bottles: ['新增奶瓶', 'uint8 0-255'],
  del_bottles: ['删除奶瓶', 'uint8 0-255'],
  wateryield: ['出水量', 'uint16 30-500'],
  mute: ['静音', 'bool'],
  self_cleaning: ['自清洁', 'bool'],
  quantitative_fit: ['定量校准', 'bool'],
  bottle_weight: ['奶瓶重量', 'uint16 0-65535'],
  boiling_ponit_detect: ['沸点检测', 'bool'],
  water_output: ['出水', 'bool'],
  detect_status: ['检测状态', 'uint8 0-255 read-only'],
  function_status: ['功能状态', 'enum 0 1 2 3 4 5 6 7 read-only'],
  output_process: ['出水过程', 'enum 0 1 2 read-only'],
  bottle_tag: ['奶瓶标签', 'uint8 0-2'],
  bottle_record: ['奶瓶记录', 'uint16 0-65535'],
  appointment: ['预约时间', 'uint16 0-1440'],
  appointment_temp: ['预约温度', 'uint8 37-95'],
  heat_off: ['停止加热', 'bool'],
  auto_unlock: ['自动解锁', 'bool'],
  error_value: ['误差校准值', 'uint8 120-180'],
  night_mode: ['夜间模式', 'bool'],
  silent_water_boiling: ['静音煮水', 'bool'],
  bottle_unlock_data: ['奶瓶解锁数据', 'uint8 0-255'],
  appointment_boiling: ['预约煮沸', 'bool'],
  remote_control_switch: ['远程控制开关', 'uint8 0-1'],
}

export const makerLines = lines

/**
 * These 27 names take the numbers 0 to 26, so the names that a product appends start at 27.
 * Inserting or moving a name renumbers all that follow.
 */
const shared = `switch temp_set temp_current boiling work_state countdown_left fault pattern record new_bottles
  del_bottles wateryield mute self_cleaning quantitative_fit bottle_weight boiling_ponit_detect water_output
  detect_status function_status output_process bottle_tag bottle_record appointment appointment_temp heat_off
  auto_unlock`

const pairingText = '接通电源，长按“童锁”键5秒，直至Wi-Fi指示灯快闪'
const resetText = '长按“开关”键和“童锁”键5秒，听到提示音后松开'

/**
 * `fields` is spread after the common values and can replace them, as makerN86pro does with
 * category 291. `listName` is split off so that it reaches only the texts, where it replaces
 * `name` as PL_PRODUCT_NAME.
 */
function maker(
  product: typeof products.makerN75 & { reset?: GuideItem },
  points: string,
  pairingId: number,
  { listName, ...fields }: Named & { listName?: string },
  resetId?: number,
) {
  const pairing = oneStep(pairingId, pairingText, product.pairing)
  // The two ids must differ within a product: they form the text keys, and with equal ones the
  // reset text would overwrite the pairing text. Without an id the record has no `resetDevice`.
  const reset = resetId ? oneStep(resetId, resetText, product.reset) : undefined
  return builtIn(
    product,
    {
      m2mProtoc: 'WIFI',
      networkConfigType: ['BT_WIFI', 'BLE'],
      categoryId: 291,
      supportDeviceShare: true,
      btWifi: pairing.guide,
      ...(reset && { resetDevice: reset.guide }),
      ...fields,
    },
    pickPoints(lines, points),
    {
      ...onboardingTexts,
      ...pairing.texts,
      ...reset?.texts,
      ...(listName && { PL_PRODUCT_NAME: listName }),
    },
  )
}

const cloudOnly = { supportBleControl: false, supportBleAdd: true }

export const makerN75 = maker(
  products.makerN75,
  `${shared} error_value night_mode silent_water_boiling`,
  1687225140218,
  {
    name: '智能泡奶机N75',
    englishName: 'Formula Maker N75',
    softAPSSIDPrefix: 'TAVEMI-',
    moduleType: [1],
    templateId: 'com.tavemi.rn.paonaiji.8026.1',
    ...cloudOnly,
  },
)

/**
 * The template's product key is read from the settings since the constant makerN66 is initialised
 * further down, and using it here would throw on load.
 */
export const makerN64 = maker(
  products.makerN64,
  `${shared} error_value bottle_unlock_data appointment_boiling`,
  1672108331547,
  {
    name: '智能泡奶机N64',
    englishName: 'Formula Maker N64',
    softAPSSIDPrefix: 'ZUV-QAgent-',
    moduleType: [13],
    templateId: 'com.quenmar.rn.paonaiji.8065sw',
    useOtherProductTemplate: products.makerN66.productKey,
    powerAttr: 'switch',
    ...cloudOnly,
  },
  1672108359902,
)

export const makerN86pro = maker(
  products.makerN86pro,
  `${shared} remote_control_switch night_mode silent_water_boiling`,
  1718006472635,
  {
    name: '全玻璃泡奶机',
    englishName: 'Glass Formula Maker N86 Pro',
    listName: '全玻璃泡奶机N86pro',
    categoryId: 34,
    softAPSSIDPrefix: 'TAVEMI-',
    moduleType: [13],
    templateId: 'com.tavemi.8027w',
  },
)

/**
 * Has the same names in the same order as makerN64, which refers to this product's template, so a
 * data point has the same number in both.
 */
export const makerN66 = maker(
  products.makerN66,
  `${shared} error_value bottle_unlock_data appointment_boiling`,
  1665381907264,
  {
    name: '智能泡奶机N66',
    englishName: 'Formula Maker N66',
    softAPSSIDPrefix: 'ZUV-QAgent-',
    moduleType: [13],
    templateId: 'com.tavemi.rn.paonaiji.8065.1',
    powerAttr: 'switch',
    ...cloudOnly,
  },
  1665381934118,
)

/**
 * Without the shared names the numbering differs from the makers: `work_state` is 3 here and 4
 * there.
 */
export const warmerW60 = maker(
  products.warmerW60,
  'switch temp_set temp_current work_state countdown_left fault mute appointment appointment_temp',
  1704871250933,
  {
    name: '暖奶摇奶器W60',
    englishName: 'Bottle Warmer W60',
    softAPSSIDPrefix: 'TAVEMI-',
    moduleType: [4],
    templateId: 'com.tavemi.rn.nuannai.6010',
    powerAttr: 'switch',
  },
)
