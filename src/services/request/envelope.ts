import { getAppIDInfo } from '@/config/templateAccess'

/** What the brand backend wants around every body. */
export const envelope = (data: unknown) =>
  JSON.stringify({ appKey: getAppIDInfo().appId, data, version: '1.0' })

export const identityHeaders = (): Record<string, string> => ({
  'Content-Type': 'application/json',
  Version: '1.0',
  'X-Quenmar-Application-Id': getAppIDInfo().appId,
})
