import settings from '../../settings/sandbox.json' with { type: 'json' }
import type { IProduct } from '../../src/config/products/types.ts'
import type { Language, Words } from '../language.ts'
import type { ApplianceFields, Model, Way } from './appliance.ts'
import { models } from './models.ts'

interface LaterProduct {
  model: Model
  record: Partial<IProduct>
  /** What to do with the appliance before it can be found. */
  pairing?: Words
  /** Each family has one that isn't set up yet. */
  isBoxed?: boolean
}

/** Key of the text that tells how to prepare the appliance. */
export const PAIRING = 'TEXT_PAIRING'

const oneStep = (picture: string) => ({
  content: [
    {
      text: PAIRING,
      image: `{origin}/pictures/guides/${picture}.png`,
      darkImage: `{origin}/pictures/guides/${picture}-dark.png`,
    },
  ],
})

type Sibling = 'warmerW60' | 'steriliserH86' | 'makerN66'

/** A product that looks and works like `sibling`, which is in the app's own table, and shares its panel. */
function like(
  sibling: Sibling,
  productKey: string,
  name: Words,
  ways: Way[] | undefined,
  record: Partial<IProduct>,
): LaterProduct {
  const { hotspotPrefix, moduleType } = models.warmerW60
  return {
    model: { ...models[sibling], productKey, name, ways, hotspotPrefix, moduleType },
    record: {
      productSecret: productKey.split('').reverse().join(''),
      softAPSSIDPrefix: hotspotPrefix,
      moduleType: [moduleType],
      powerAttr: 'switch',
      useOtherProductTemplate: settings.products[sibling].productKey,
      icon: `{origin}/pictures/products/${sibling}.png`,
      offlineIcon: `{origin}/pictures/products/${sibling}-offline.png`,
      ...onWidgets,
      ...record,
    },
    isBoxed: true,
  }
}

/** What the phone's widgets offer for each of these products. */
const onWidgets = {
  convenientControl: [{ id: 'switch', editName: 'SWITCH', attrs: 'switch' }],
  convenientState: [
    {
      id: 'switch',
      editName: 'SWITCH',
      attrs: 'switch',
      type: 'Boolean',
      title: { text: 'SWITCH' },
      content: [
        { conditions: [{ opt: '==', value: true }], text: 'ON' },
        { conditions: [{ opt: '!=', value: true }], text: 'OFF' },
      ],
    },
  ],
}

/** The texts that `onWidgets` names. */
export const widgetTexts = {
  zh: { SWITCH: '开关', ON: '开', OFF: '关' },
  en: { SWITCH: 'Power', ON: 'On', OFF: 'Off' },
}

const withBluetooth = { usingAdapter: 'QenAdapterWifiBle' }

/** Products that the app's own table lacks: the app loads their data when somebody scans their QR codes. */
export const laterProducts: LaterProduct[] = [
  {
    ...like(
      'warmerW60',
      '5d1f3b7c9e2a4806b1c7d9e3f5a20864',
      { zh: '暖奶摇奶器W80', en: 'Bottle warmer W80' },
      undefined,
      withBluetooth,
    ),
    isBoxed: false,
  },
  like(
    'warmerW60',
    '1b6e0d94c85f4a27930e7bd2f4c61a58',
    { zh: '暖奶器W20', en: 'Bottle warmer W20' },
    ['hotspot'],
    { networkConfigType: ['SOFT_AP'], softAPPassword: settings.hotspotPassword },
  ),
  {
    ...like(
      'steriliserH86',
      '7ac3f1580e9d4b62a4d81c6f02e7b935',
      { zh: '消毒柜H50', en: 'Sterilizer H50' },
      ['broadcast', 'hotspot'],
      { networkConfigType: ['AUTO'], waveCast: oneStep('steriliser') },
    ),
    pairing: {
      zh: '接通电源，长按“开关”键5秒，直至指示灯快闪',
      en: 'Plug it in and hold the power button for 5 seconds until the light blinks quickly',
    },
  },
  {
    ...like(
      'makerN66',
      'e4802d6b7f1c43a995b0c8d3617fa2e0',
      { zh: '泡奶机N50', en: 'Formula maker N50' },
      ['cable'],
      { networkConfigType: ['LAN'], waveCast: oneStep('maker') },
    ),
    pairing: {
      zh: '用网线连接路由器并接通电源，长按“童锁”键5秒，直至Wi-Fi指示灯快闪',
      en: 'Connect it to your router by cable and plug it in, then hold the lock button for 5 seconds until the Wi-Fi light blinks',
    },
  },
  like(
    'warmerW60',
    '93d7a5c20b8e4f16ae42f09b7d1c6e83',
    { zh: '车载暖奶器W10', en: 'Car bottle warmer W10' },
    ['cellular'],
    { m2mProtoc: 'CELLULAR' },
  ),
  like(
    'steriliserH86',
    'c0f95e3a1d7248b6b8e6a2740fd9135c',
    { zh: '旅行消毒器H10', en: 'Travel sterilizer H10' },
    undefined,
    { ...withBluetooth, networkConfigType: ['BLE', 'BT_WIFI'] },
  ),
]

const macOf = (language: Language, letters: Record<Language, string>, i: number) =>
  `A4C13800${letters[language]}0${String(i).padStart(2, '0')}`

/** Appliances that aren't set up yet, with MACs of their own for each family. */
export const newAppliances = (language: Language): ApplianceFields[] =>
  laterProducts.flatMap(({ model, isBoxed }, i) =>
    isBoxed ? [{ mac: macOf(language, { zh: 'A', en: 'B' }, i), model }] : [],
  )
