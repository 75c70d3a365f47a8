import { settings } from '../settings'
import { type Points, pointTexts } from './dataPoints'
import type { GuideItem, IConfigDeviceTips, IProduct, TextTable } from './types'

/** The part of a build's settings about one product. */
interface ProductSettings {
  productKey: string
  productSecret: string
  templateDownloadUrl: string
  icon: string
  offlineIcon: string
}

export type Named = Partial<IProduct> & { name: string; englishName: string }

/** A product of the table that ships with the app; it has Chinese texts only. */
export function builtIn(
  { productKey, productSecret, templateDownloadUrl, icon, offlineIcon }: ProductSettings,
  fields: Named,
  points: Points = () => [],
  texts: TextTable = {},
): IProduct {
  let templateConfig: IProduct['templateConfig']
  let language: IProduct['language']
  return {
    productKey,
    productSecret,
    templateDownloadUrl,
    icon,
    offlineIcon,
    usingAdapter: 'QenAdapterWifiBle',
    softAPPassword: settings.hotspotPassword,
    isGatewayProduct: false,
    isGatewaySubdeviceProduct: false,
    isCenterControlProduct: false,
    templateIsRnVersion: true,
    waveCast: { content: [] },
    softAp: { content: [] },
    ...fields,
    get templateConfig() {
      templateConfig ??= {
        stylesConfig: [],
        featureList: [],
        autoFeatureList: points(),
        expandFeatureList: [],
      }
      return templateConfig
    },
    get language() {
      language ??= { zh: { PL_PRODUCT_NAME: fields.name, ...pointTexts(points()), ...texts } }
      return language
    },
  }
}

/** A guide of one step, and its text. `id` is any number that no other step of the product has. */
export function oneStep(
  id: number,
  text: string,
  pictures?: GuideItem,
): { guide: IConfigDeviceTips; texts: TextTable } {
  const key = `TEXT_${id}`
  return { guide: { content: [{ id, text: key, ...pictures }] }, texts: { [key]: text } }
}

export const onboardingTexts: TextTable = {
  FLASHING_TIPS_waveCast: '开始',
  FLASHING_TIPS_softAp: '开始',
  RESET_BUTTON_TEXT: '开始',
  HOW_TO_SET_FLASHING_waveCast: '如何重置设备？',
  HOW_TO_SET_FLASHING_softAp: '如何重置设备？',
}
