import { settings } from '../settings'
import { type PointLines, type Points, pickPoints } from './dataPoints'
import { makerLines } from './makersAndWarmers'
import { builtIn, type Named, onboardingTexts, oneStep } from './product'
import type { IProduct } from './types'

const { products } = settings

const lines: PointLines = {
  switch: ['开关', 'bool'],
  status: ['工作状态', 'uint8 0-255 read-only'],
  work_mode: ['工作模式', 'uint8 0-255'],
  temp_mode: ['温度模式', 'uint8 0-255'],
  auto_time: ['自动模式时间', 'uint8 0-255'],
  work_remain_time: ['工作剩余时间', 'uint16 0-65535 read-only'],
  disinfection_time: ['消毒时间', 'uint8 0-255'],
  custom_dry: ['自定义烘干', 'uint8 0-255'],
  custom_dis: ['自定义消毒', 'uint8 0-255'],
  dry_time: ['烘干时间', 'uint8 0-255'],
  storage_switch: ['存储开关', 'bool'],
  custom_total_time: ['自定义总时间', 'uint16 0-65535'],
  anion: ['负离子', 'bool'],
  storage_time: ['存储时间', 'uint16 1-4320'],
  custom_total_remain_time: ['自定义总剩余时间', 'uint16 0-65535 read-only'],
  custom_dis_time: ['自定义消毒时间', 'uint8 0-255'],
  custom_dis_remain_time: ['自定义消毒剩余时间', 'uint16 0-65535 read-only'],
  custom_dry_time: ['自定义烘干时间', 'uint8 0-255'],
  custom_dry_remain_time: ['自定义烘干剩余时间', 'uint16 0-65535 read-only'],
  custom_mode: ['自定义模式', 'uint8 0-255'],
  custom_anion: ['自定义负离子', 'bool'],
  night_mode: ['夜间模式', 'bool'],
  custom_night: ['自定义夜间模式', 'bool'],
  filter_life: ['滤网寿命', 'uint32 0-2147483647 read-only'],
  Data_Rev1: ['预留1', 'uint16 0-65535'],
  Data_Rev2: ['预留2', 'uint16 0-65535'],
  Data_Rev3: ['预留3', 'uint16 0-65535'],
  Data_Rev4: ['预留4', 'uint16 0-65535'],
  Data_Rev5: ['预留5', 'uint16 0-65535'],
  custom_atmosphere_lights: ['自定义氛围灯', 'bool'],
  custom_night_light: ['自定义夜灯', 'bool'],
  auto_time_lowtemp: ['低温自动时间', 'uint8 0-255'],
  dry_time_lowtemp: ['低温烘干时间', 'uint8 0-255'],
  auto_switch: ['自动开关', 'bool'],
  dry_switch: ['烘干开关', 'bool'],
  disinfection_switch: ['消毒开关', 'bool'],
  scene_mode_switch: ['场景模式开关', 'uint8 1-72'],
  warm_storage_time: ['保温存储时间', 'uint8 1-72'],
  clean_mode_time: ['清洁模式时间', 'uint8 0-255'],
  night_mode_brightness: ['夜间模式亮度', 'uint8 1-100'],
  yogurt_mode_time: ['酸奶模式时间', 'uint8 7-14'],
  fruit_mode_time: ['果干模式时间', 'uint8 60-150'],
  custom_mute: ['自定义静音', 'bool'],
  error: ['故障', 'uint8 0-255 read-only'],
  baby_mode_time: ['婴儿模式时间', 'uint8 2-10'],
  custom_storage_switch: ['自定义存储开关', 'bool'],
  custom_storage_time: ['自定义存储时间', 'uint16 1-4320'],
}

const cabinetPoints = pickPoints(lines, Object.keys(lines).join(' '))

const twinPoints = pickPoints(
  {
    ...lines,
    upper_status: ['上舱工作状态', 'uint8 0-255 read-only'],
    upper_work_mode: ['上舱工作模式', 'uint8 0-255'],
    upper_remain_time: ['上舱剩余时间', 'uint16 0-65535 read-only'],
    lower_status: ['下舱工作状态', 'uint8 0-255 read-only'],
    lower_work_mode: ['下舱工作模式', 'uint8 0-255'],
    lower_remain_time: ['下舱剩余时间', 'uint16 0-65535 read-only'],
    night_mode_switch: ['夜间模式开关', 'bool'],
    mute: ['静音', 'bool'],
  },
  `switch status work_mode work_remain_time upper_status upper_work_mode upper_remain_time lower_status
  lower_work_mode lower_remain_time auto_time disinfection_time dry_time storage_switch storage_time anion
  night_mode_switch night_mode_brightness mute filter_life error`,
)

const steriliserMakerPoints = pickPoints(
  {
    ...makerLines,
    ...lines,
    smart_scenes: ['智能场景', 'uint8 0-255'],
    scene_mode_switch: ['场景模式开关', 'uint8 0-255'],
    custom_mode: ['自定义场景', 'binary'],
    password_control: ['支持设备密码', 'bool read-only'],
    password_power: ['设备密码开关', 'bool'],
    password: ['设备密码', 'uint32 0-999999'],
  },
  `switch status work_mode work_remain_time smart_scenes scene_mode_switch custom_mode disinfection_time dry_time
  storage_switch storage_time night_mode temp_set temp_current boiling work_state wateryield water_output
  output_process record mute self_cleaning filter_life error password_control password_power password`,
)

/** What scenes can do with a cabinet. The panel has the texts. */
const scene: IProduct['scene'] = {
  taskTypes: [
    { name: 'turnOn', attr: 'switch', dataType: 'Boolean', value: true },
    { name: 'turnOff', attr: 'switch', dataType: 'Boolean', value: false },
    {
      name: 'programme',
      attr: 'work_mode',
      dataType: 'Enumeration',
      defaultAttrs: { switch: true },
      options: ['auto', 'disinfect', 'dry'].map((label, value) => ({ value, label })),
    },
    { name: 'clean', attr: 'status', dataType: 'Number', value: 2, support: ['condition'] },
    { type: 'fault', name: 'hasFault', attr: 'error', support: ['condition'] },
  ],
}

const PAIRING = '接通电源，长按“Wi-Fi”键5秒，直至Wi-Fi指示灯快闪'
const RESET = '长按“开关”键和“Wi-Fi”键5秒，听到提示音后松开'

/** `guideIds` go into the keys of the texts of its two guides: any two numbers that differ. */
function steriliser(
  product: typeof products.steriliserH86,
  points: Points,
  { listName, ...fields }: Named & { listName?: string },
  guideIds: [pairing: number, reset: number],
) {
  const pairing = oneStep(guideIds[0], PAIRING, product.pairing)
  const reset = oneStep(guideIds[1], RESET, product.reset)
  return builtIn(
    product,
    {
      m2mProtoc: 'WIFI',
      networkConfigType: ['BT_WIFI', 'BLE'],
      categoryId: 274,
      softAPSSIDPrefix: 'TAVEMI-',
      moduleType: [4],
      templateId: 'com.quenmar.rn.auto.1',
      supportDeviceShare: true,
      supportBleControl: false,
      supportBleAdd: true,
      btWifi: pairing.guide,
      resetDevice: reset.guide,
      ...fields,
    },
    points,
    { ...onboardingTexts, ...pairing.texts, ...reset.texts, ...(listName && { PL_PRODUCT_NAME: listName }) },
  )
}

export const steriliserH86 = steriliser(
  products.steriliserH86,
  cabinetPoints,
  {
    name: '紫外线奶瓶消毒器9347W',
    englishName: 'UV Sterilizer H86',
    listName: '弯月全能H86',
    scene,
    templateId: 'com.tavemi.rn.disinfect',
  },
  [1681354072816, 1681354096325],
)

export const steriliserH66 = steriliser(
  products.steriliserH66,
  cabinetPoints,
  {
    name: '紫外线奶瓶消毒器9345W',
    englishName: 'UV Sterilizer H66',
    listName: '弯月轻享H66',
    scene,
    useOtherProductTemplate: products.steriliserH86.productKey,
  },
  [1668493321507, 1668493340971],
)

export const steriliserH75 = steriliser(
  products.steriliserH75,
  cabinetPoints,
  {
    name: '紫外线奶瓶消毒器9351W',
    englishName: 'UV Sterilizer H75',
    listName: '弯月恒温H75',
    templateId: 'com.tavemi.h5.disinfect.9351',
    templateIsAppletVersion: true,
  },
  [1690271458043, 1690271477618],
)

export const twinChamberT90 = steriliser(
  products.twinChamberT90,
  twinPoints,
  {
    name: '双舱紫外消烘器T90',
    englishName: 'Twin-Chamber Sterilizer T90',
    templateId: 'com.tavemi.rn.shuangcang.9246',
  },
  [1709632187450, 1709632204766],
)

export const twinChamberT96 = steriliser(
  products.twinChamberT96,
  twinPoints,
  {
    name: '双舱紫外消烘器T96',
    englishName: 'Twin-Chamber Sterilizer T96',
    useOtherProductTemplate: products.twinChamberT90.productKey,
  },
  [1721375560392, 1721375581247],
)

export const steriliserMakerC98 = steriliser(
  products.steriliserMakerC98,
  steriliserMakerPoints,
  {
    name: '消毒泡奶一体机C98',
    englishName: 'Sterilizer & Formula Maker C98',
    templateId: 'com.tavemi.rn.erheyi.9518',
    passwordVerify: true,
  },
  [1716880243109, 1716880261554],
)

export const steriliserMakerC90 = steriliser(
  products.steriliserMakerC90,
  steriliserMakerPoints,
  {
    name: '消毒泡奶一体机C90',
    englishName: 'Sterilizer & Formula Maker C90',
    useOtherProductTemplate: products.steriliserMakerC98.productKey,
    passwordVerify: true,
  },
  [1678259914632, 1678259930480],
)
