import { globals } from '@/config/globals'
import { debugLog } from '../debugLog'
import { ServiceManager } from '../serviceManager'
import { IdleTimeout } from './IdleTimeout'
import { inSession } from './inSession'
import { toResult } from './result'
import type { RequestResult } from './types'

/** Milliseconds without progress after which an upload is given up. */
const IDLE_LIMIT = 20_000

/** Sends a form with one file to the upload service. Never throws. */
export const uploadFile = (body: FormData, auth = true) => inSession(upload(body, auth))

/**
 * Sends the form without a time limit, as long as it makes progress. Only XMLHttpRequest reports the progress of an
 * upload.
 */
async function post(url: string, body: FormData, headers: Record<string, string>) {
  const timeout = new IdleTimeout(IDLE_LIMIT)
  const request = new XMLHttpRequest()
  try {
    const sent = new Promise((resolve, reject) => {
      request.onload = resolve
      request.onerror = reject
    })
    request.upload.onprogress = () => timeout.restart()
    request.open('POST', url)
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value)
    request.send(body)
    await Promise.race([sent, timeout.expired])
    if (request.status < 200 || request.status > 299) throw new Error(`HTTP ${request.status}`)
    return JSON.parse(request.responseText)
  } finally {
    timeout.end()
    request.abort()
  }
}

async function upload(body: FormData, auth: boolean): Promise<RequestResult<unknown>> {
  const { token } = globals
  try {
    const url = await ServiceManager.uploadApiUrl()
    debugLog.log(`aep request ${url}`, { method: 'POST' })
    const data = await post(url, body, auth && token ? { Authorization: token } : {})
    const result = toResult({ success: true, data })
    if (result.success) debugLog.success(`aep result success ${url}`)
    else debugLog.log(`aep result error ${url}`, { code: result.code, message: result.message })
    return result
  } catch (err) {
    return toResult({ success: false, err })
  }
}
