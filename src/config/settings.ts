import values from '../../settings/sandbox.json'
import { sandboxOrigin } from '../platform/origin'

type BuildSettings = typeof values

const origin = sandboxOrigin(values.sandboxHost)
const host = origin.replace(/^https?:\/\//, '')

/** The server that simulates all others during development and tests. */
export const sandbox = { host, origin }

/**
 * The settings of this build: ids, secrets, keys and server addresses. "{origin}" and "{host}" are replaced by those of
 * the server that the page came from, or by the sandbox's.
 */
export const settings: BuildSettings = JSON.parse(
  JSON.stringify(values).replaceAll('{origin}', origin).replaceAll('{host}', host),
)
