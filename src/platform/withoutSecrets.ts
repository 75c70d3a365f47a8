const NAMES =
  'token|password|passwd|pwd|passphrase|psk|secret|authorization|credential|api-?key|captcha|verif\\w*code'
const SECRET = new RegExp(NAMES, 'i')
const HIDDEN = '***'

// "wifiPassword":"…" in JSON, also inside of JSON texts, where quotes are escaped; token=… in addresses, Authorization: … in headers.
const IN_JSON = new RegExp(`(\\\\*")([^"\\\\]*(?:${NAMES})[^"\\\\]*)\\1(\\s*:\\s*)\\1.*?\\1`, 'gi')
const IN_TEXT = new RegExp(`([\\w-]*(?:${NAMES})[\\w-]*(?:=|:\\s*))[^&\\s"'#]+`, 'gi')

const inText = (text: string) =>
  text.replace(IN_JSON, `$1$2$1$3$1${HIDDEN}$1`).replace(IN_TEXT, `$1${HIDDEN}`)

/** For logs and reports: whatever bears the name of a secret loses its value. */
export function withoutSecrets(value: unknown): string {
  if (typeof value === 'string') return inText(value)
  try {
    const hide = (name: string, entry: unknown) => {
      if (entry instanceof Error) return { name: entry.name, message: entry.message }
      return SECRET.test(name) && entry !== null && typeof entry !== 'boolean' ? HIDDEN : entry
    }
    return inText(JSON.stringify(value, hide) ?? '')
  } catch {
    return String(value)
  }
}
