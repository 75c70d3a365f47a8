/*
 * Makes the texts of the QR codes that a family can scan, draws a given text as a picture, and
 * answers the lookup that follows the scan of a later product. `virtual` ties the two ends
 * together: `qrCodes` writes its token into the code, and the token route splits that token and
 * derives the same `mac` and `did` from it. Only then does the appliance come into being.
 */
import encodeQR from 'qr'
import settings from '../../settings/sandbox.json' with { type: 'json' }
import type { Appliance } from '../appliances/appliance.ts'
import { appliances } from '../appliances/appliances.ts'
import { laterProducts, newAppliances, PAIRING, widgetTexts } from '../appliances/laterProducts.ts'
import { models } from '../appliances/models.ts'
import type { Family } from '../families/family.ts'
import { families } from '../families/index.ts'
import { homes } from '../homes.ts'
import { plain, type Resource } from '../http.ts'
import { LONG_TIME_TEXT, shares } from '../shares.ts'
import type { World } from '../world.ts'

const { androidAppID, iosAppID } = settings.quenmar
const COUNTRIES = { zh: 'CN', en: 'US' }
const MANY_TIMES = 99

/** A serial number in Base64, as some labels have it; spaces bring it to a length that ends in "==". */
const inBase64 = ({ sno }: Appliance) =>
  Buffer.from(sno.padEnd(sno.length + ((4 - (sno.length % 3)) % 3))).toString('base64')

/** An invitation to another home and the neighbour's shared appliance, for the family's first person. */
function offers(world: World, { town, people: [{ uid }, { uid: partner }] }: Family) {
  // The second person of the family must own a home; otherwise there is no `id` to invite to.
  const theirs = homes(world)
    .of(partner)
    .find(({ owner }) => owner === partner)!
  // Looks in the family's own town for an appliance that has an owner but doesn't list the first
  // person as a user. If there is none, the share is still offered, with an empty list.
  const appliance = [...appliances(world).all.values()].find(
    ({ owner, users, town: place }) => place === town && owner && !users.has(uid),
  )
  const share = {
    from: appliance?.owner ?? '',
    appliances: appliance ? [appliance] : [],
    roleType: 2 as const,
    expiresTime: LONG_TIME_TEXT,
    endTime: LONG_TIME_TEXT,
    numberLimit: MANY_TIMES,
  }
  return {
    invitation: homes(world).invite(theirs.id, { ends: Number.POSITIVE_INFINITY, left: MANY_TIMES }),
    shareId: shares(world).offer(share).code,
  }
}

const offersTo = (world: World, family: Family) =>
  world.slice(`offers to ${family.town}`, () => offers(world, family))

/** A virtual appliance: it exists from the moment in which its code is scanned, in the cloud only. */
const virtual = ({ language }: Family, number: number) => ({
  mac: `A4C13800${language === 'zh' ? 'D' : 'F'}0${String(number).padStart(2, '0')}`,
  did: `sbxVirtual${language}${String(number).padStart(10, '0')}`,
  token: `${language}-${number}`,
})

/** QR codes of every kind that the app reads, with titles. `origin` is the sandbox's address for the app. */
export function qrCodes(world: World, family: Family, origin: string): [title: string, text: string][] {
  const { invitation, shareId } = offersTo(world, family)
  // Compares the model objects themselves, not their keys. The family's town must have each model
  // that is asked for below, or reading its `sno` or `mac` throws.
  const applianceOf = (model: object) =>
    [...appliances(world).all.values()].find((one) => one.town === family.town && one.model === model)!
  const site = 'https://app.example.com/'
  return [
    ['Label of the wearable pump', inBase64(applianceOf(models.pumpWearable))],
    ['Label of the formula maker N64', `${site}?deviceId=${applianceOf(models.makerN64).sno}`],
    ['Label of the 75 series pump', `004${applianceOf(models.pump75).mac}`],
    ['Box of a sterilizer', `${site}?type=config&pk=${models.steriliserH86.productKey}`],
    ['Leaflet of a pump', `TAVEMI:${models.pump75.productKey}`],
    ['Into the other home', `homeShare:${invitation}?${COUNTRIES[family.language]}`],
    ['The neighbour lends a pump', `${origin}/aep/app/${iosAppID}/shareDevice/index.html?shareId=${shareId}`],
    ...laterProducts.map(({ model }, i): [string, string] => {
      // The position in `laterProducts` becomes the number in the token, so reordering that list
      // makes an existing code stand for another product. In Chinese, number 0 gives the token
      // "zh-0" and the `mac` "A4C13800D000".
      const { mac, did, token } = virtual(family, i)
      return [`New product: ${model.name.en}`, `SSBT://${model.productKey},${did},${mac},,${token}`]
    }),
    ...newAppliances(family.language).map(({ model, mac }): [string, string] =>
      model.ways?.includes('cellular')
        ? [
            `Label: ${model.name.en}`,
            `${site}?deviceId=${appliances(world).find(model.productKey, mac)?.sno}`,
          ]
        : [`Box: ${model.name.en}`, `${site}?type=config&pk=${model.productKey}`],
    ),
    ['Of no use to the app', site],
  ]
}

export const scannedCodes: Resource = (app, world) => {
  app.get('/sandbox/qr', (c) => {
    const picture = encodeQR(c.req.query('text') ?? '', 'gif', { scale: 8, border: 4 })
    return c.body(Buffer.from(picture), 200, { 'content-type': 'image/gif' })
  })

  app.get('/v1/products/configs/token/:token', (c) => {
    // Reverses the token from `virtual`: "en-2" is the English family and the third later product.
    // An unknown language, or a number that is missing or too high, finds nothing and is answered
    // with 400.
    const [language, number] = c.req.param('token').split('-')
    const family = families.find((one) => one.language === language)
    const product = laterProducts[Number(number)]
    if (!family || !product) return plain(c, { error_message: 'token invalid' }, 400)
    const { model, record, pairing } = product
    const { mac, did } = virtual(family, Number(number))
    const all = appliances(world())
    // A second scan derives the same `mac` and finds the appliance from the first, so no duplicate
    // is added.
    const known =
      all.find(model.productKey, mac) ?? all.add({ mac, did, model, town: family.town, reachable: false })
    // Joins only while nobody owns it, so scanning again leaves an existing owner in place.
    if (!known.owner) all.join(known, 'cloud')

    const { origin } = new URL(c.req.url)
    // Builds pairs of language and texts for `Object.fromEntries`. The pairing text is left out
    // altogether if the product has none.
    const texts = (['zh', 'en'] as const).map((key) => [
      key,
      { PL_PRODUCT_NAME: model.name[key], ...widgetTexts[key], ...(pairing && { [PAIRING]: pairing[key] }) },
    ])
    // The fields after `record` replace any of the same name in it. `{origin}` is replaced in the
    // finished text, which reaches it at any depth of the record.
    const product_config = JSON.stringify({
      ...record,
      productKey: model.productKey,
      name: model.name.zh,
      language: Object.fromEntries(texts),
    }).replaceAll('{origin}', origin)
    // Both apps get the same configuration. It is already JSON text, so the reader has to parse it
    // a second time.
    return plain(c, { data: [androidAppID, iosAppID].map((app_id) => ({ app_id, product_config })) })
  })
}
