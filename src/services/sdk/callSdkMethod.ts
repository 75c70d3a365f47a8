import { globals } from '@/config/globals'
import { deviceSdk } from '@/platform/deviceSdk'
import { debugLog } from '../debugLog'
import type { SdkResult } from '../device/types'
import { handleTokenInvalid } from '../request/tokenInvalid'

export type LoggedModule = 'RNQenDeviceManagerModule' | 'RNQenUserManagerModule'

/** Wi-Fi passwords go to the SDK under these names, and nowhere else. */
const loggable = ({ password, key, ...rest }: Record<string, unknown> = {}) => rest

/**
 * Calls a method of a native module by name, with log entries, and ends the session when the SDK says that it is
 * over. Never rejects: a failure resolves with the SDK's error record, a call that can't be made with no success.
 */
export function callSdkMethod<T = any>(
  moduleName: LoggedModule,
  methodName: string,
  args?: Record<string, any>,
): Promise<SdkResult<T>> {
  const { token } = globals
  debugLog.log(`sdk request ${methodName}`, loggable(args))
  return new Promise((resolve) => {
    try {
      deviceSdk.module(moduleName).call(methodName, args, (error, result) => {
        if (error) {
          if (error.error) handleTokenInvalid(error.error, token)
          resolve(error)
          debugLog.log(`sdk result error ${methodName}`, { error, result })
          return
        }
        resolve(result)
        debugLog.success(`sdk result success ${methodName}`, { error, result })
      })
    } catch (error) {
      debugLog.debug(`${methodName} error: ${error}`)
      resolve({ success: false })
    }
  })
}
