export const networkConfigTypes = {
  TNetworkConfigTypeSoftAp: 'SOFT_AP',
  TNetworkConfigTypeWaveCast: 'WAVE_CAST',
  TNetworkConfigTypeAuto: 'AUTO',
  TNetworkConfigTypeBTWifi: 'BT_WIFI',
  TNetworkConfigTypeBle: 'BLE',
  TNetworkConfigTypeLan: 'LAN',
  TNetworkConfigTypeNFC: 'NFC',
} as const
export type TNetworkConfigTypeEnu = (typeof networkConfigTypes)[keyof typeof networkConfigTypes]

export interface DataPointDefinition {
  /** Not unique within a product; `name` is. */
  id: number
  name: string
  display_name: string
  type: 'status_writable' | 'status_readonly' | 'alert' | 'fault'
  data_type: 'bool' | 'enum' | 'uint8' | 'uint16' | 'uint32' | 'binary'
  uint_spec?: { min: number; max: number; ratio: number; addition: number }
  /** Names of the values 0, 1, 2 … */
  enum?: string[]
  isActive?: boolean
  isFeatureCount?: boolean
}

/** Texts of a language by their keys. */
export type TextTable = Record<string, string | undefined>
export type LanguageTables = Record<string, TextTable | undefined>

export interface GuideItem {
  id?: number
  /** Keys of texts in the product's language tables; `text` is shown if both are set. */
  title?: string
  text?: string
  image?: string
  darkImage?: string
  renderBox?: boolean
  tips?: string
}

/** The steps that onboarding shows for one way of adding a device. */
export interface IConfigDeviceTips {
  content: GuideItem[]
  language?: LanguageTables
}

/** The app doesn't read its fields. */
export type ICmdLimitConfig = Record<string, unknown>

/** An option of a task: one value with a label, or a setting of several data points with an id and a name. */
export interface SceneTaskOption {
  value?: any
  label?: string
  renderName?: (given: any) => any
  id?: any
  name?: string
  icon?: any
  attrs?: Record<string, any>
  render?: (given: { checked: boolean; onSelect: () => void }) => any
}

/** Something that an appliance does in a scene, or a report that a scene waits for. Defined by products and panels. */
export interface SceneTaskType {
  /** Text key of the task, under which scenes store it. */
  name: string
  /** The data point that it sets or watches. */
  attr?: string
  dataType?: 'Boolean' | 'Number' | 'Enumeration' | 'Option' | 'Multiple'
  /** Fixed value: the user isn't asked for one. */
  value?: any
  /** "alert" or "fault" */
  type?: string
  /** "condition", "result" or both; by default "result". */
  support?: string[]
  /** Operator that compares a report with the value; by default "==". */
  opt?: string
  /** Data points that are set together with the chosen ones, and override them. */
  defaultAttrs?: Record<string, any>
  options?: SceneTaskOption[]
  /** Tasks whose values are set together. */
  children?: SceneTaskType[]
  /** The value of a child before the user changes it. */
  defaultValue?: any
  min?: number
  max?: number
  step?: number
  unit?: string
  /** Renders the panel's own editor for the value. */
  render?: (given: any) => any
  /** Renders the task's name, with the chosen value if there is one. */
  renderName?: (given: any) => any
  renderResName?: (given: any) => any
  showSaveBtn?: boolean
  hideConfirmBtn?: boolean
  getAttrs?: (option: SceneTaskOption) => Record<string, any>
  /** Choosing an option also switches the appliance on. */
  hasPower?: boolean
  /** Called when an option is tapped; the option is only chosen once `confirm` is called. */
  onClick?: (option: SceneTaskOption, confirm: () => void) => void
  checkSelected?: (option: SceneTaskOption) => boolean
}

interface TemplateConfigOfProduct {
  stylesConfig?: any[]
  featureList?: DataPointDefinition[]
  autoFeatureList?: DataPointDefinition[]
  expandFeatureList?: any[]
  [field: string]: any
}

/** Everything about an appliance model. All callers share the same object: it must not be changed. */
export interface IProduct {
  /** A list covers several products of the platform; `productSecret` is then the parallel list. */
  productKey: string | string[]
  productSecret: string | string[]
  name?: string
  /** For every language but Chinese, where the product's own texts lack a name. */
  englishName?: string
  categoryId?: number
  m2mProtoc?: 'BLE' | 'WIFI' | 'MESH' | 'THIRD_CLOUD' | 'NBIOT' | 'CELLULAR'
  /** Transports, the preferred one first. */
  m2mProtocSort?: string[]
  usingAdapter?: string
  supportBleControl?: boolean
  supportBleAdd?: boolean
  networkConfigType?: TNetworkConfigTypeEnu[]
  softAPSSIDPrefix?: string
  softAPPassword?: string
  moduleType?: number[]
  isGatewayProduct?: boolean
  isGatewaySubdeviceProduct?: boolean
  isCenterControlProduct?: boolean
  /** Product family, and whether this member stands for it in lists. */
  gid?: string
  mainGroup?: boolean
  brand?: { id?: string | number; name?: string; [field: string]: any }
  templateId?: string
  templateDownloadUrl?: string
  templateIsRnVersion?: boolean
  templateIsAppletVersion?: boolean
  /** Key of the product whose panel serves this one too. */
  useOtherProductTemplate?: string
  templateConfig?: TemplateConfigOfProduct
  scene?: { taskTypes?: SceneTaskType[]; [field: string]: any }
  icon?: string
  groupIcon?: string
  offlineIcon?: string
  /** Name of the data point that switches the device; "none" for a product without one, "power" when absent. */
  powerAttr?: string
  isLowPower?: boolean
  timeoutWaitForAck?: number
  sendCmdLinit?: ICmdLimitConfig
  supportGroup?: boolean
  supportDeviceShare?: boolean
  supportTransfer?: boolean
  passwordVerify?: boolean
  supportBleOTA?: boolean
  deviceTimeCorrect?: boolean
  convenientControl?: any[]
  convenientState?: any[]
  waveCast?: IConfigDeviceTips
  softAp?: IConfigDeviceTips
  btWifi?: IConfigDeviceTips
  resetDevice?: IConfigDeviceTips
  ble?: IConfigDeviceTips
  bleAddConfig?: IConfigDeviceTips
  expId?: unknown
  isFromRemote?: boolean
  disableProductList?: boolean
  disableExperience?: boolean
  language?: LanguageTables
  [field: string]: any
}
