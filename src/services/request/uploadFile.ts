import { globals } from '@/config/globals'
import { debugLog } from '../debugLog'
import { ServiceManager } from '../serviceManager'
import { fetchJson } from './fetchJson'
import { inSession } from './inSession'
import { toResult } from './result'
import type { RequestResult } from './types'

/** Sends a form with one file to the upload service. Never throws. */
export const uploadFile = (body: FormData, auth = true) => inSession(upload(body, auth))

async function upload(body: FormData, auth: boolean): Promise<RequestResult<unknown>> {
  const { token } = globals
  try {
    const url = await ServiceManager.uploadApiUrl()
    const headers: Record<string, string> = { 'Content-Type': 'multipart/form-data' }
    if (auth && token) headers.Authorization = token
    debugLog.log(`aep request ${url}`, { method: 'POST' })
    const result = toResult(await fetchJson(url, { method: 'POST', body, headers, timeout: 20_000 }))
    if (result.success) debugLog.success(`aep result success ${url}`)
    else debugLog.log(`aep result error ${url}`, { code: result.code, message: result.message })
    return result
  } catch (err) {
    return toResult({ success: false, err })
  }
}
