/*
 * Recognises printed labels, looks for the labelled appliance over Bluetooth, and can bind one
 * that its owner shares without a password. The scanned label is kept in `labelled`, which
 * `setInputDevice` must fill before `searchBleDevice` or `checkDevicePassword` runs; without it
 * both return at once. Each takes its own reference before waiting, because the shared one may be
 * cleared or replaced meanwhile.
 */
import { when } from 'mobx'
import { globals, isLoggedIn } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { productCodes } from '@/config/products/keyTables'
import { phoneSwitches } from '@/platform/phoneSwitches'
import { onAccountReset } from '@/services/account/accountData'
import { isSameDevice } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { BOUND_ELSEWHERE } from '@/services/onboarding/refusals'
import { goToConfig } from '@/services/onboarding/routing'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { bindDeviceByShare, getDeviceLastestStatus } from '@/services/rest/device'
import { type Refusals, showRefusal, Toast, whileLoading } from '@/services/toast'
import type { RootStores } from '../registry'
import { isInOwnHome } from './ownHome'
import type { Scan } from './qrDispatcher'

interface LabelledDevice {
  isVaild: boolean
  productKey: string
  mac: string
}

const SHORTEST_MAC = 12
const SEARCH_TIMEOUT = 10_000
const ALREADY_OWNED = 2000053
const REFUSALS: Refusals = { ...BOUND_ELSEWHERE, 1000002: 'PRODUCT_NOT_EXIST', 2000070: 'DEVICE_NO_OWNER' }

/** Reads a label that consists of a number for the product, and the MAC. */
export function isPKAndMacCode(text: string): LabelledDevice {
  // With the number "003", "003A4C13800D0AB" leaves 12 characters and is valid; one character
  // fewer is not. Without a known number the MAC stays empty, which makes the label invalid as
  // well.
  const code = Object.keys(productCodes).find((one) => text.startsWith(one))
  const mac = code ? text.slice(code.length) : ''
  return { isVaild: mac.length >= SHORTEST_MAC, productKey: code ? productCodes[code] : '', mac }
}

/** The appliance whose label was scanned last. */
let labelled: LabelledDevice | undefined

export const getInputDevice = () => labelled
export const setInputDevice = (device: LabelledDevice) => {
  labelled = device
}
export const clearInputDevice = () => {
  labelled = undefined
}
// A label must not outlive the account under which it was scanned.
onAccountReset(clearInputDevice)

async function canSearch() {
  if (!(await PermissionUtil.hasBlePermission()).permission) return false
  // A switch that can't be read counts as off, so the user is asked to turn Bluetooth on. A
  // refused permission returns above without this message.
  if ((await phoneSwitches.bluetooth().catch(() => undefined)) === 'on') return true
  Toast.info(translate('OPEN_BLUETOOTH_TIPS'))
  return false
}

/**
 * Without a login any match will do; otherwise the product must be a BLE one or the appliance
 * report a `bleWorkStatus` of 1.
 */
const canBeAdded = ({ productKey, bleWorkStatus }: DeviceRecord) =>
  !isLoggedIn() || isBLE(getItemForPk(productKey)) || bleWorkStatus === 1

async function findNearby(wanted: LabelledDevice, { deviceList }: RootStores) {
  const find = () =>
    deviceList.sdkBleDevices.find((device) => isSameDevice(device, wanted) && canBeAdded(device))
  void deviceList.getSDKDevices()
  // `when` runs `find` again whenever the observed list changes, and rejects after the timeout.
  // That rejection is swallowed, as the last `find` gives the result either way: an appliance or
  // undefined.
  await when(() => !!find(), { timeout: SEARCH_TIMEOUT }).catch(() => {})
  return find()
}

const beginSetup = ({ productKey }: DeviceRecord) => {
  const item = getItemForPk(productKey)
  if (item) void goToConfig({ item })
}
const tellMissing = () => Toast.info(translate('NO_DEVICE_FOUND'))

/** Looks over Bluetooth for the appliance whose label was scanned. */
export async function searchBleDevice({
  stores,
  onBleFound = beginSetup,
  onBleFail = tellMissing,
}: Pick<Scan, 'stores' | 'onBleFound' | 'onBleFail'>) {
  const wanted = labelled
  if (!wanted || !(await stores.homes.ownsHome())) return
  if (stores.deviceList.data.some((entry) => isSameDevice(entry, wanted))) {
    clearInputDevice()
    return Toast.info(translate('ALREADY_BIND_THIS_DEVICE'))
  }
  if (!(await canSearch())) return
  const { session } = globals
  const found = await whileLoading(findNearby(wanted, stores))
  // The session changed during the search, so its result belongs to nobody now and no callback
  // runs.
  if (session !== globals.session) return
  if (found) onBleFound(found)
  else onBleFail(wanted)
  // Compares the objects themselves, so a label scanned during the search is kept. Clearing comes
  // last, which lets the callbacks still read the label.
  if (labelled === wanted) clearInputDevice()
}

interface Binding {
  stores: RootStores
  productKey: string
  mac: string
  successFunc?: () => void
  errorFunc?: () => void
}

/** Adds an appliance whose owner allows access to everybody who has its label. */
export async function bindDeviceByPkAndMac({ stores, productKey, mac, successFunc, errorFunc }: Binding) {
  const { homes, deviceList } = stores
  // `isInOwnHome` calls `errorFunc` itself when it refuses, so it isn't called again here.
  if (!(await isInOwnHome({ stores, fail: errorFunc }))) return
  // Reloads after a refusal too, and under the same loading sign, so the callbacks run only once
  // both reloads have ended.
  const bind = async () => {
    const answer = await bindDeviceByShare({ mac, productKey })
    await homes.initUserHomeInfo()
    await deviceList.getDeviceList(true)
    return answer
  }
  const answer = await whileLoading(bind())
  clearInputDevice()
  if (answer.success) {
    Toast.success(translate('BIND_SUCCEED'))
    return successFunc?.()
  }
  // The code may arrive as a string, which would never equal the number.
  if (Number(answer.code) === ALREADY_OWNED) Toast.info(translate('ALREADY_BIND_THIS_DEVICE'))
  else showRefusal(answer, 'BIND_FAIL', REFUSALS)
  errorFunc?.()
}

/** Adds the scanned appliance if its owner has set no password. */
export async function checkDevicePassword(stores: RootStores) {
  // Kept here, since a search that ends meanwhile clears `labelled`.
  const device = labelled
  if (!device) return
  const answer = await whileLoading(getDeviceLastestStatus(device))
  const { sharePasswordEnable, sharePassword } = answer.data ?? {}
  // A missing flag is no permission, hence the strict comparison with false.
  if (answer.success && sharePasswordEnable === false && sharePassword !== undefined) {
    void bindDeviceByPkAndMac({ stores, ...device })
  } else showRefusal(answer, 'BIND_FAIL')
}
