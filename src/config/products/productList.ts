/*
 * Gathers the built-in products from their modules into one ordered list, and adds a test product
 * that is defined here. The records are keyed by the product names of the settings, so a product
 * that is in the settings but not here fails to compile.
 */
import { settings } from '../settings'
import { makerN64, makerN66, makerN75, makerN86pro, warmerW60 } from './makersAndWarmers'
import { builtIn } from './product'
import type { ProductName } from './productTable'
import { pump64, pump75, pump6396W, pump6397W, pumpK8, pumpR86, pumpWearable } from './pumps'
import {
  steriliserH66,
  steriliserH75,
  steriliserH86,
  steriliserMakerC90,
  steriliserMakerC98,
  twinChamberT90,
  twinChamberT96,
} from './sterilisers'
import type { IProduct } from './types'

/**
 * Passing `undefined` selects the default of `builtIn`, an empty list of data points, and makes
 * room for the texts, whose PL_PRODUCT_NAME replaces `name`.
 */
const testProduct = builtIn(
  settings.products.testProduct,
  {
    name: 'test566',
    englishName: 'test567',
    m2mProtoc: 'WIFI',
    categoryId: 277,
    softAPSSIDPrefix: 'ZUV-QAgent-',
    moduleType: [13],
    templateId: 'com.quenmar.rn.auto.1',
  },
  undefined,
  { PL_PRODUCT_NAME: 'test567' },
)

const records: Record<ProductName, IProduct> = {
  pumpK8,
  pumpR86,
  pump6397W,
  pump75,
  pumpWearable,
  testProduct,
  pump6396W,
  pump64,
  makerN75,
  steriliserH86,
  makerN64,
  makerN86pro,
  steriliserH66,
  steriliserH75,
  twinChamberT90,
  twinChamberT96,
  steriliserMakerC98,
  makerN66,
  steriliserMakerC90,
  warmerW60,
}

/** The products that ship with the app. Look-ups return the first match, and lists follow this order. */
export const product_list = Object.values(records)
