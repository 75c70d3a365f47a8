import values from '../../settings/sandbox.json'
import { sandboxOrigin } from '../platform/origin'

type BuildSettings = typeof values

const origin = sandboxOrigin(values.sandboxHost)
const host = origin.replace(/^https?:\/\//, '')

/** The server that stands for all others while the app is built and tried. */
export const sandbox = { host, origin }

/** "{origin}" and "{host}" in a setting stand for the server that the page came from, or for the sandbox's. */
function withOrigin<T>(value: T): T {
  if (typeof value === 'string') {
    return (
      value.includes('{') ? value.replaceAll('{origin}', origin).replaceAll('{host}', host) : value
    ) as T
  }
  if (Array.isArray(value)) return value.map(withOrigin) as T
  if (value && typeof value === 'object') {
    return Object.fromEntries(Object.entries(value).map(([key, entry]) => [key, withOrigin(entry)])) as T
  }
  return value
}

/** What a deployment gives to a build: ids, secrets, keys and server addresses. Only read. */
export const settings: BuildSettings = withOrigin(values)
