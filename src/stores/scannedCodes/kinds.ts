/*
 * Finds out what a scanned text is and runs the action for it. `handleCode` tries the table from
 * the top; the first row whose `read` finds something ends the search, and its `run` gets just
 * that part. Rows for owners first have to pass `isInOwnHome`. A text that fits no row is reported
 * as invalid.
 */
import { translate } from '@/config/i18n/translate'
import { StatisticsUtil } from '@/services/statistics'
import { Toast } from '@/services/toast'
import { acceptShare, bindByCode } from './bindByCode'
import { joinHome } from './joinHome'
import { isPKAndMacCode, searchBleDevice, setInputDevice } from './labelledDevice'
import { isInOwnHome } from './ownHome'
import type { Scan } from './qrDispatcher'
import { parseDeviceShareId } from './shareLinks'
import { startProduct } from './startProduct'
import { addVirtualDevice } from './virtualDevice'

type Found = string | null | undefined

interface QrCodeKind {
  /** The part of a text that `run` needs; null or undefined for a text of another kind. */
  read(text: string): Found | Promise<Found>
  /** Its name in the usage statistics. */
  event?: string
  /** Whether only the owner of the current home may use it. */
  isOwners?: boolean
  run(found: string, scan: Scan): unknown
}

/**
 * `whole` hands on the entire text, `after` only what follows the first mark: "002TAVEMI:abc"
 * gives "abc" for "TAVEMI:".
 */
const whole = (mark: string) => (text: string) => (text.includes(mark) ? text : undefined)
const after = (mark: string) => (text: string) =>
  text.includes(mark) ? text.slice(text.indexOf(mark) + mark.length) : undefined

const tellInvalid = () => Toast.error(translate('INVALID_QRCODE'))
const tellUnpublished = () => Toast.info(translate('CHECK_PRODUCT_IS_IN_APP'))

/** The kinds of codes. The first one that fits is used. */
const kinds: QrCodeKind[] = [
  { read: whole('=='), event: 'AddDevice', isOwners: true, run: bindByCode },
  { read: whole('homeShare:'), event: 'AddHome', run: joinHome },
  {
    read: after('?deviceId='),
    event: 'AddDevice',
    isOwners: true,
    run: (id, scan) => bindByCode(`sno#${id}`, scan),
  },
  { read: whole('SSBT://'), run: addVirtualDevice },
  {
    read: after('?type=config&pk='),
    event: 'ProductConfig',
    isOwners: true,
    run: (productKey, scan) => startProduct(productKey, scan, tellUnpublished),
  },
  { read: after('TAVEMI:'), run: (productKey, scan) => startProduct(productKey, scan, tellInvalid) },
  {
    read: (text) => (isPKAndMacCode(text).isVaild ? text : undefined),
    run: (text, scan) => {
      // Has to come first, since `searchBleDevice` takes the appliance from there and not from an
      // argument.
      setInputDevice(isPKAndMacCode(text))
      return searchBleDevice(scan)
    },
  },
  { read: parseDeviceShareId, event: 'acceptDeviceShare', isOwners: true, run: acceptShare },
]

export async function handleCode(text: string, scan: Scan) {
  for (const { read, event, isOwners, run } of kinds) {
    const found = await read(text)
    // An empty string counts as found, so a mark at the very end of a text still selects its row.
    if (found === undefined || found === null) continue
    const extra = { from: scan.from, function: event }
    // Counted before ownership is checked, so refused scans are included.
    if (event) void StatisticsUtil.postCalculateEvent({ id: 'ScanQRCodeCount', extra })
    if (!isOwners || (await isInOwnHome(scan))) await run(found, scan)
    return
  }
  tellInvalid()
}
