/*
 * Sends requests to the platform's services and gives back status and body, turning a failure on
 * the way into a result rather than a rejection. Each exported function binds an address and a set
 * of headers to the shared `sendRequest`, which checks the path, lets `build` complete the
 * request, sends it and reads the body. `inSession` then takes the promise of that result. Token,
 * app id and address are looked up for each request, so a renewed token is used from the next one
 * on.
 */
import { Platform } from 'react-native'
import { globals } from '@/config/globals'
import { settings } from '@/config/settings'
import { getAppIDInfo } from '@/config/templateAccess'
import { getTemplateConfig } from '@/config/templateConfig'
import { debugLog } from '../debugLog'
import { ServiceManager } from '../serviceManager'
import { curlLine, send } from './fetchJson'
import { inSession } from './inSession'
import { leavesItsPath } from './path'
import type { OpenApiResponse, RequestOptions } from './types'

type Build = (path: string, options: RequestOptions, auth: boolean) => Promise<[string, RequestOptions]>

/** The platform's services differ only in address and headers, which `build` adds. */
const builder =
  (build: Build) =>
  (path: string, options: RequestOptions = {}, auth = true) =>
    inSession(sendRequest(build, path, options, auth))

async function sendRequest(
  build: Build,
  path: string,
  options: RequestOptions,
  auth: boolean,
): Promise<OpenApiResponse<unknown>> {
  try {
    // This comes before `build`, so a path such as "app/sharing/../users" fails before an address
    // is looked up or anything is sent.
    if (leavesItsPath(path)) throw new Error('The path leads out of the service')
    const [url, request] = await build(path, options, auth)
    return await send(url, request, async (response) => {
      // Read as text since a body can be read only once and need not be JSON: an empty 204 gives
      // `data: ''`.
      const text = await response.text()
      const { status, ok: success } = response
      if (success) debugLog.success(`openApi result ${url}`, { status })
      else debugLog.log(`openApi result ${url}`, { status })
      return { data: parse(text), status, success }
    })
  } catch (err) {
    // Code 0 marks a request that got no usable answer. A 404 ends above instead, with its
    // `status` and body but no `code`.
    return { code: 0, data: { err }, success: false }
  }
}

function parse(text: string) {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

const JSON_TYPE = { 'Content-Type': 'application/json' }

const namedBuilder = (base: () => Promise<string>, appId: () => string) =>
  builder(async (path, options, auth) => {
    // Later entries win, so a caller's own headers replace these. With `auth` but nobody logged
    // in, the token header is sent empty.
    const headers: Record<string, string> = {
      ...JSON_TYPE,
      ...(options.notAppId ? {} : { 'X-Quenmar-Application-Id': appId() }),
      ...(auth ? { 'X-Quenmar-User-token': globals.token ?? '' } : {}),
      ...options.headers,
    }
    debugLog.log(`openApi request ${path}`, { method: options.method })
    const url = (await base()) + path
    debugLog.log(curlLine(url, options.method, headers, ['Content-Type', 'X-Quenmar-Application-Id']))
    // `headers` must follow the spread, or the caller's headers alone would replace the merged
    // ones.
    return [url, { ...options, headers }]
  })

export const openApiRequest = namedBuilder(
  () => ServiceManager.getOpenApiUrl(),
  () => getAppIDInfo().appId,
)
/** The platform's service for the app itself. Browsers use the id of the Android app there. */
export const fepApiRequest = namedBuilder(
  () => ServiceManager.getFepUrl(),
  () => {
    const { iosAppID, androidAppID } = getTemplateConfig().quenmar
    return Platform.OS === 'ios' ? iosAppID : androidAppID
  },
)

const keyedBuilder = (base: () => Promise<string>) =>
  builder(async (path, options, auth) => {
    const headers: Record<string, string> = {
      ...JSON_TYPE,
      'X-Quenmar-Application-Id': getAppIDInfo().appId,
      'X-Quenmar-Api-Key': settings.platformApiKey,
      ...(auth ? { Authorization: globals.token ?? '' } : {}),
      ...options.headers,
    }
    const url = (await base()) + path
    debugLog.log(`openApi request ${url}`, { method: options.method })
    return [url, { ...options, headers }]
  })

export const oAuthApiRequest = keyedBuilder(() => ServiceManager.getOAuthUrl())
/** The platform's gateway. */
export const openApiRequest2 = keyedBuilder(() => ServiceManager.getGatewayURl())
