/*
 * Builds the table of simulated products by joining the product keys in the settings with the data
 * points and behaviour of each kind. Two builders fill in the radio side, one for Bluetooth
 * products and one for Wi-Fi products. `laterProducts.ts` copies entries from this table and takes
 * the hotspot prefix and module type of `warmerW60` for its own products, so a change to that
 * entry reaches them too.
 */
import settings from '../../settings/sandbox.json' with { type: 'json' }
import type { Words } from '../language.ts'
import type { Model } from './appliance.ts'
import { type Kind, kinds } from './kinds.ts'

/**
 * One name picks both the product key and the kind, so it has to exist in the settings and in
 * `kinds`. The empty prefix and module type 0 stand in for hotspot data that these products don't
 * have.
 */
const overBluetooth = (product: keyof typeof kinds, name: Words): Model => ({
  productKey: settings.products[product].productKey,
  name,
  wifi: false,
  hotspotPrefix: '',
  moduleType: 0,
  ...kinds[product],
})

/**
 * Takes the kind apart from the name, since `gateway` uses the key of `testProduct` with a kind
 * written in place. `warmerW60` relies on both defaults.
 */
const overWifi = (
  product: keyof typeof settings.products,
  name: Words,
  kind: Kind,
  moduleType = 4,
  hotspotPrefix = 'TAVEMI-',
): Model => ({
  productKey: settings.products[product].productKey,
  name,
  wifi: true,
  hotspotPrefix,
  moduleType,
  ...kind,
})

/** The products that the sandbox can simulate. */
export const models = {
  pumpR86: overBluetooth('pumpR86', { zh: '轻韵吸奶器R86', en: 'Breast pump R86' }),
  pump75: overBluetooth('pump75', { zh: '轻韵吸奶器75系列', en: 'Breast pump 75 series' }),
  pump64: overBluetooth('pump64', { zh: '轻韵吸奶器64系列', en: 'Breast pump 64 series' }),
  pumpK8: overBluetooth('pumpK8', { zh: '轻韵大师吸奶器K8', en: 'Breast pump K8' }),
  pumpWearable: overBluetooth('pumpWearable', { zh: '穿戴式吸奶器', en: 'Wearable pump' }),
  makerN75: overWifi('makerN75', { zh: '智能泡奶机N75', en: 'Formula maker N75' }, kinds.makerN75, 1),
  makerN86pro: overWifi(
    'makerN86pro',
    { zh: '全玻璃泡奶机N86pro', en: 'Glass formula maker N86pro' },
    kinds.makerN86pro,
    13,
  ),
  makerN64: overWifi(
    'makerN64',
    { zh: '智能泡奶机N64', en: 'Formula maker N64' },
    kinds.makerN64,
    13,
    'ZUV-QAgent-',
  ),
  makerN66: overWifi(
    'makerN66',
    { zh: '智能泡奶机N66', en: 'Formula maker N66' },
    kinds.makerN66,
    13,
    'ZUV-QAgent-',
  ),
  steriliserH86: overWifi('steriliserH86', { zh: '弯月全能H86', en: 'Sterilizer H86' }, kinds.steriliserH86),
  steriliserH66: overWifi('steriliserH66', { zh: '弯月轻享H66', en: 'Sterilizer H66' }, kinds.steriliserH66),
  steriliserH75: overWifi('steriliserH75', { zh: '弯月恒温H75', en: 'Sterilizer H75' }, kinds.steriliserH75),
  steriliserMakerC98: overWifi(
    'steriliserMakerC98',
    { zh: '消毒泡奶一体机C98', en: 'Sterilizer and formula maker C98' },
    kinds.steriliserMakerC98,
  ),
  /** Has no data points; the appliances of its mesh reach the cloud through it. */
  gateway: overWifi(
    'testProduct',
    { zh: '网关', en: 'Gateway' },
    { points: {}, behaviour: { react() {}, second() {}, buttons: {} } },
    13,
    'ZUV-QAgent-',
  ),
  warmerW60: overWifi('warmerW60', { zh: '暖奶摇奶器W60', en: 'Bottle warmer W60' }, kinds.warmerW60),
}
