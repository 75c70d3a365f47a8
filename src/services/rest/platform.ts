/*
 * Builds the platform requests for terms, app upgrades, devices, groups and sharing. Most of them
 * go through `get` or `send`, which set the method and turn a body into JSON text; the upgrade
 * check and the time-zone form make their own request. Some answers pass through a reader made
 * with `record`, which settles their fields. The others are handed on as the request gives them,
 * so their callers have to check the shape themselves.
 */
import { settings } from '@/config/settings'
import { locale } from '@/platform/locale'
import { ports } from '../ports'
import { fepApiRequest, openApiRequest } from '../request/openApi'
import { pathSegment as at } from '../request/path'
import { filled, flag, listOf, number, or, type ReadAs, readData, record, text } from '../request/readers'
import type { OpenApiResponse } from '../request/types'

interface DeviceKey {
  did: string
  productKey: string
}

const send = (method: 'POST' | 'PUT' | 'DELETE', path: string, body?: unknown, auth = true) =>
  openApiRequest(path, { method, body: body === undefined ? undefined : JSON.stringify(body) }, auth)

const get = (path: string) => openApiRequest(path, { method: 'GET' })

// Terms of use
const termsPage = (kind: string) => `${settings.termsPages}${settings.quenmar.androidAppID}_${kind}_1.html`
/**
 * Both addresses are put together once, when the module loads, so a later change of the settings
 * doesn't reach them. This one ends in "_2_1.html", the privacy page in "_1_1.html".
 */
export const userLicenseUrl = termsPage('2')
export const privateLicenseUrl = termsPage('1')

/**
 * `need_to_sign` is an optional field of the reader: an answer without it still succeeds, and
 * callers must allow for undefined.
 */
export const checkNewLicense = ({ language }: { language: string }) =>
  get(`app/users/terms?locate=${at(language)}`).then(readData(record({}, { need_to_sign: flag })))

/** Without type and version it confirms the current terms. */
export const confirmLicense = ({
  terms_type,
  version,
  language,
}: {
  /**
   * JSON.stringify leaves out undefined fields, so without type and version the body holds `terms:
   * [{}]`, a list with one empty entry and not an empty list.
   */
  terms_type?: string
  version?: string
  language: string
}) => send('PUT', 'app/users/terms', { locate: language, terms: [{ terms_type, version }] })

/**
 * Makes no request; it only wraps a fixed address in the form of an answer. "agreement" gives the
 * user licence, and every other type gives the privacy page.
 */
export const getLicense = async ({ type }: { type: string; language?: string }) => ({
  success: true,
  data: { terms_url: type === 'agreement' ? userLicenseUrl : privateLicenseUrl },
})

// Newer versions of the app
export type AppUpgradeRecord = ReadAs<typeof appUpgrade>
/** Without `popup_frequency` the server leaves open how often the window may come up; 0 is at every check. */
const appUpgrade = record(
  {},
  {
    version: text,
    force_update: flag,
    download_url: text,
    upgrade_tips: text,
    popup: flag,
    popup_frequency: number,
  },
)

/** The newest version in the store that the app came from; status 404 when there is none. */
export const checkAppUpgrade = (platform: string) =>
  fepApiRequest(
    `app/upgrade/check?${new URLSearchParams({ platform, lang: ports.languageKey() })}`,
    { method: 'GET' },
    false,
  ).then(readData(appUpgrade))

// Devices
const provision = ({ did, productKey }: DeviceKey) =>
  `v2/provisions/products/${at(productKey)}/devices/${at(did)}`

/** The name of the device's Wi-Fi, or the codes of its mobile network. */
export const getDeviceHardInfo = ({ did }: { did: string }) =>
  get(`api/otav41_information/${at(did)}`).then(
    readData(record({}, { sta_name: text, mcc: text, mnc: text })),
  )

/** `timezone_id` is the id of a city in the time-zone table, "-1" when none is set. An unknown device has no data. */
export const getDeviceTimeZone = (device: DeviceKey) =>
  get(provision(device)).then(readData(or(record({}, { timezone_id: text }), null)))

/**
 * Goes round `send`, which would turn the form into JSON text. `timezone_id` is split off first,
 * so that what remains is the key from which `provision` builds the same path that
 * getDeviceTimeZone reads.
 */
export const setDeviceTimeZone = ({ timezone_id, ...device }: DeviceKey & { timezone_id: string }) => {
  const body = new FormData()
  body.append('timezone_id', timezone_id)
  return openApiRequest(provision(device), {
    method: 'PUT',
    headers: { 'Content-Type': 'multipart/form-data' },
    body,
  })
}

/** Gives a device the phone's time zone. */
export async function autoSetDeviceTimeZone(
  device: DeviceKey,
): Promise<OpenApiResponse | { success: false; message: string }> {
  // Imported here, so that the app's start doesn't load the table of cities.
  const { getCityItemWithName } = await import('@/config/reference/timeZones')
  // The phone's zone is looked up by name in the table of cities. If the table has no match,
  // nothing is sent to the device and the caller gets a failure with a message instead of an
  // exception.
  const city = getCityItemWithName(locale.current().timeZone)
  return city
    ? setDeviceTimeZone({ ...device, timezone_id: city.cityId })
    : { success: false, message: 'not found city' }
}

/**
 * An entry without a filled `product_key` is left out of the list. `did` and `mac` are optional,
 * so even an entry that stays may lack them.
 */
const subDevice = record({ product_key: filled }, { mac: text, did: text, name: text, is_online: flag })
export const fetchSubDevices = (did: string, skip = 0, limit = 20) =>
  get(`app/devices/${at(did)}/slave?skip=${skip}&limit=${limit}`).then(
    readData(record({ objects: listOf(subDevice) }, { meta: record({}, { total: number }) })),
  )
export const deviceLatestData = (did: string) => get(`app/devdata/${at(did)}/latest?show_expected_status=1`)
export const fetchDeviceList = (skip = 0, limit = 200) => get(`app/bindings?limit=${limit}&skip=${skip}`)
export const bindDeviceByQRCode = ({ qrContent }: { qrContent: string }) =>
  send('POST', 'app/bind_latest', { qr_content: qrContent })
/**
 * Posts to the same path as bindDeviceByQRCode, but with `set_owner: 0`, a field which that one
 * leaves out. It also takes the bare string instead of an object, so the two can't simply be
 * swapped.
 */
export const bindQrcodeDevice = (qrContent: string) =>
  send('POST', 'app/bind_latest', { qr_content: qrContent, set_owner: 0 })
/**
 * `data` is the whole body and isn't wrapped in another object, so callers must pass it in the
 * form that the server expects.
 */
export const controlDevice = ({ did, data }: { did: string; data: object }) =>
  send('POST', `app/control/${at(did)}`, data)
export const queryDataPoint = ({ productKey }: { productKey: string }) =>
  get(`app/datapoint?product_key=${at(productKey)}`)

// Groups
export const createGroup = ({ productKey, groupName }: { productKey: string; groupName: string }) =>
  send('POST', 'app/group', { product_key: productKey, group_name: groupName })
export const getGroups = () => get('app/group')

// Sharing
export const shareDevice = ({ body }: { body: object }) => send('POST', 'app/sharing', body)
/**
 * Without a query the path has no question mark; `{ a: '1' }` gives "app/sharing?a=1".
 * URLSearchParams does the escaping, so values must be passed unescaped.
 */
export const getShareUsers = (query?: Record<string, string>) =>
  get(`app/sharing${query ? `?${new URLSearchParams(query)}` : ''}`)
export const cancelShareDevice = ({ shareId }: { shareId: string }) =>
  send('DELETE', `app/sharing/${at(shareId)}`)
export const replyShareOffer = ({ shareId, status }: { shareId: string; status: number }) =>
  send('PUT', `app/sharing/${at(shareId)}?status=${status}`)
/**
 * The alias is free text inside a query, so it has to be escaped: "A&B" goes out as "A%26B".
 * Unescaped, the "&" would end the alias after "A".
 */
export const setUserAlias = ({ shareId, userAlias }: { shareId: string; userAlias: string }) =>
  send('PUT', `app/sharing/${at(shareId)}/alias?user_alias=${encodeURIComponent(userAlias)}`)
export const sharingCode = ({ code }: { code: string }) => send('POST', `app/sharing/code/${at(code)}`)

/**
 * The one use of `send` with `auth` set to false, since somebody who has forgotten the password
 * can't sign in first.
 */
export const forgotPassword = (body: object) => send('POST', 'app/reset_password', body, false)
export const textAnalyze = (body: object) => send('POST', 'voice/v1/text_analyze', body)
