/*
 * Sends a scanned QR content or share id to the server, for the current home in the case of a QR
 * content. A refusal ends in `fail`. Success starts reloading the home and the device list, then
 * calls `success` without waiting for them.
 */
import { translate } from '@/config/i18n/translate'
import { BOUND_ELSEWHERE } from '@/services/onboarding/refusals'
import { bindQrcodeDevice } from '@/services/rest/device'
import { StatisticsUtil } from '@/services/statistics'
import { type Refusals, showRefusal, Toast, whileLoading } from '@/services/toast'
import type { Scan } from './qrDispatcher'

const REFUSALS: Refusals = { ...BOUND_ELSEWHERE, 2000046: 'DEVICE_NOT_SUPPORT_QRCODE_BIND' }

/** Adds the appliance of a QR code to the current home. */
export async function bindByCode(content: string, { stores, success, fail }: Scan) {
  const { homes, deviceList } = stores
  const answer = await whileLoading(
    bindQrcodeDevice({ homeId: homes.current, content }),
    translate('LOADING'),
  )
  if (!answer.success) {
    showRefusal(answer, 'BIND_FAIL', REFUSALS)
    return fail?.()
  }
  Toast.success(translate('BIND_SUCCEED'))
  // Neither reload is awaited, so `success` may run while the stores still hold the old list.
  void deviceList.getDeviceList(true)
  void homes.initUserHomeInfo()
  void StatisticsUtil.postCalculateEvent({ id: 'AddDeviceTypeCount', extra: { type: 'ScanQRCode' } })
  success?.()
}

/**
 * Shows no message of its own, unlike `bindByCode`.
 */
export async function acceptShare(shareId: string, { stores, success, fail }: Scan) {
  const { success: isShared } = await stores.deviceShare.acceptShare(shareId)
  if (!isShared) return fail?.()
  void stores.homes.initUserHomeInfo()
  void stores.deviceList.getDeviceList(true)
  success?.()
}
