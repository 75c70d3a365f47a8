import { Platform } from 'react-native'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { IProduct } from '@/config/products/types'
import { getAppIDInfo } from '@/config/templateAccess'
import { BOUND_ELSEWHERE } from '@/services/onboarding/refusals'
import { fetchJson, HttpError } from '@/services/request/fetchJson'
import { leavesItsPath, pathSegment } from '@/services/request/path'
import { filled, listOf, record } from '@/services/request/readers'
import { ServiceManager } from '@/services/serviceManager'
import { StatisticsUtil } from '@/services/statistics'
import { type Refusals, showRefusal, Toast, whileLoading } from '@/services/toast'
import { isInOwnHome } from './ownHome'
import type { Scan } from './qrDispatcher'

const REFUSALS: Refusals = { ...BOUND_ELSEWHERE, 1000002: 'PRODUCT_NOT_EXIST' }
const EXPIRED = 400
/** Milliseconds until the device SDK knows a new appliance. */
const SDK_DELAY = 2000

const entries = listOf(record({ app_id: filled, product_config: filled }))

/** The records of a product that isn't published yet, one for each app that it belongs to. */
export async function getProductConfigs({ platform = 'ios', code = '' }) {
  const path = `v1/products/configs/token/${pathSegment(code)}?platform=${platform}`
  if (leavesItsPath(path)) return { code: 0, success: false as const }
  const answer = await fetchJson((await ServiceManager.getOpenApiUrl()) + path)
  if (answer.success) return { ...answer.data, success: true as const }
  const { err } = answer
  return { code: err instanceof HttpError ? err.response.status : 0, success: false as const }
}

/** The product of a code, or the key of an error text. Another product's record would overwrite that product. */
async function findProduct(productKey: string, code: string): Promise<IProduct | TextKey> {
  const answer = await getProductConfigs({ platform: Platform.OS === 'ios' ? 'ios' : 'android', code })
  if (!answer.success) return answer.code === EXPIRED ? 'VIRTUAL_DEVICE_QRCODE_EXT' : 'FAILED_TO_PARSE_QRCODE'
  const found = entries(answer.data)
  if (!found?.length) return 'NO_RELATIONSHIP_APP'
  const { appId } = getAppIDInfo()
  const own = found.filter(({ app_id }) => app_id === appId).at(-1)
  if (!own) return 'PRODUCT_RELATIONSHIP_APP_ERROR'
  try {
    const product = JSON.parse(own.product_config)
    return product?.productKey === productKey ? product : 'FAILED_TO_PARSE_QRCODE'
  } catch {
    return 'FAILED_TO_PARSE_QRCODE'
  }
}

/** Adds an unpublished product to the app, and a virtual appliance of it to the home. */
export async function addVirtualDevice(text: string, scan: Scan) {
  const [productKey, did, mac = '', , code] = text.replace('SSBT://', '').split(',')
  const device = { mac: mac.toUpperCase(), productKey, did }
  if (!(await whileLoading(add(device, code, scan), translate('LOADING')))) return
  setTimeout(() => void scan.stores.homes.goToDevicePage(device, {}), SDK_DELAY)
}

async function add(device: { mac: string; productKey: string; did?: string }, code: string, scan: Scan) {
  const { quenmarSdk, rooms, homes, deviceList } = scan.stores
  const product = await findProduct(device.productKey, code)
  if (typeof product === 'string') return void Toast.error(translate(product))
  await quenmarSdk.addProduct(product)
  const extra = { from: scan.from, function: 'AddVirtualDevice' }
  void StatisticsUtil.postCalculateEvent({ id: 'ScanQRCodeCount', extra })
  if (!(await isInOwnHome(scan))) return
  // `newDevice` appends the end of the MAC to the name.
  const answer = await rooms.newDevice({ device: { ...device, name: 'Dev' } })
  await homes.initUserHomeInfo()
  await deviceList.getDeviceList(true)
  if (answer.success) Toast.success(translate('BIND_SUCCEED'))
  else showRefusal(answer, 'CONFIRM_USE_GENERATED_APP', REFUSALS)
  return answer.success
}
