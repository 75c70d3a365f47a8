import values from '../../settings/sandbox.json'
import { sandboxOrigin } from '../platform/origin'

type BuildSettings = typeof values

const origin = sandboxOrigin(values.sandboxHost)
const host = origin.replace(/^https?:\/\//, '')

/** The server that stands for all others while the app is built and tried. */
export const sandbox = { host, origin }

/**
 * What a deployment gives to a build: ids, secrets, keys and server addresses. Only read. "{origin}" and "{host}" stand
 * for the server that the page came from, or for the sandbox's.
 */
export const settings: BuildSettings = JSON.parse(
  JSON.stringify(values).replaceAll('{origin}', origin).replaceAll('{host}', host),
)
