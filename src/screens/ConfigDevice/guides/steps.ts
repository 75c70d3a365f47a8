import type { ReactNode } from 'react'
import { type TextKey, translate } from '@/config/i18n/translate'
import { isValidConfig } from '@/config/products/productTexts'
import type { IConfigDeviceTips, IProduct } from '@/config/products/types'
import { settings } from '@/config/settings'
import type { ConfigModel } from '@/services/onboarding/modes'
import { productI18n } from '@/services/products/productI18n'

export interface GuideStep {
  /** Its text, in the language of the app. */
  tips?: string
  image?: string
  darkImage?: string
  /** Draws all of the step, in place of text and picture. */
  renderBox?: () => ReactNode
}

type Product = IProduct | undefined

/** The product's own text for `key`, else the app's text `other`. */
export function productText(product: Product, key: string, other: TextKey) {
  const text = productI18n(key, product).trim()
  return text && text !== key ? text : translate(other)
}

/** The steps of a product's own guide; nothing without one. */
const stepsOf = (product: Product, guide: IConfigDeviceTips | undefined): GuideStep[] | undefined =>
  isValidConfig(guide)
    ? guide?.content.map(({ text, title, image, darkImage }) => ({
        tips: productI18n(text || title || '', product),
        image,
        darkImage,
      }))
    : undefined

/** Steps that make an appliance ready for the chosen onboarding mode. */
export function stepsOfMode(model: ConfigModel | undefined) {
  const own = stepsOf(model?.productConfig, model?.configTips)
  if (own) return own
  if (model?.type !== 'SOFT_AP') return [{ tips: translate('TURN_ON_BULB'), ...settings.commonGuide }]
  return [{ tips: translate('MANUAL_ADD_TIP_1') }, { tips: translate('MANUAL_ADD_TIP_2_IOS') }]
}

export function stepsOfReset(product: Product) {
  const guide = product?.resetDevice
  // The titles in this guide are meant for other pages.
  const own = guide && { ...guide, content: guide.content?.map((item) => ({ ...item, title: undefined })) }
  return (
    stepsOf(product, own) ?? [
      { tips: translate('RESET_TIP_1') },
      { tips: translate('RESET_TIP_2') },
      { tips: translate('RESET_TIP_3') },
    ]
  )
}
