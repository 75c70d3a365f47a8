import { getAppIDInfo } from '@/config/templateAccess'

/** Wraps the data of a request as the brand's backend wants it. */
export const envelope = (data: unknown) =>
  JSON.stringify({ appKey: getAppIDInfo().appId, data, version: '1.0' })

export const identityHeaders = (): Record<string, string> => ({
  'Content-Type': 'application/json',
  Version: '1.0',
  'X-Quenmar-Application-Id': getAppIDInfo().appId,
})
