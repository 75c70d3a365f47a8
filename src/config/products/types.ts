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
  /** Not unique within a product: `name` tells a point. */
  id: number
  name: string
  display_name: string
  type: 'status_writable' | 'status_readonly' | 'alert' | 'fault'
  data_type: 'bool' | 'enum' | 'uint8' | 'uint16' | 'uint32' | 'binary'
  uint_spec?: { min: number; max: number; ratio: number; addition: number }
  /** Value number i is the i-th name. */
  enum?: string[]
  isActive?: boolean
  isFeatureCount?: boolean
}

/** Texts of a language by their keys. */
export type TextTable = Record<string, string | undefined>
export type LanguageTables = Record<string, TextTable | undefined>

export interface GuideItem {
  id?: number
  /** Keys of texts in the product's language tables; `text` goes before `title`. */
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

/** Handed on whole, never read here. */
export type ICmdLimitConfig = Record<string, unknown>

/** A choice that a task of an appliance offers. A plain value has a label, a whole setting an id and a name. */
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

/** Something that an appliance does in a scene, or reports to it. Products and panels tell theirs. */
export interface SceneTaskItem {
  /** Key of its text, which scenes keep. */
  name: string
  /** The data point that it sets or watches. */
  attr?: string
  dataType?: 'Boolean' | 'Number' | 'Enumeration' | 'Option' | 'Multiple'
  /** Nobody is asked for it. */
  value?: any
  /** "alert" or "fault" */
  type?: string
  /** "condition", "result" or both; without it a result. */
  support?: string[]
  /** How a report is compared; "==" without it. */
  opt?: string
  /** Set together with what is chosen, which they outdo. */
  defaultAttrs?: Record<string, any>
  options?: SceneTaskOption[]
  /** Tasks whose values belong together. */
  children?: SceneTaskItem[]
  /** What a child begins with. */
  defaultValue?: any
  min?: number
  max?: number
  step?: number
  unit?: string
  /** An editor of the panel's own. */
  render?: (given: any) => any
  /** Draws its name, and that with what was chosen. */
  renderName?: (given: any) => any
  renderResName?: (given: any) => any
  showSaveBtn?: boolean
  hideConfirmBtn?: boolean
  getAttrs?: (option: SceneTaskOption) => Record<string, any>
  /** Choosing an option also switches the appliance on. */
  hasPower?: boolean
  /** Chooses the option only by calling back. */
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

/** All that the app knows of an appliance model. Shared by everyone who looks it up: only read. */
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
  scene?: { taskTypes?: SceneTaskItem[]; [field: string]: any }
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
