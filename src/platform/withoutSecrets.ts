/** Parts of names that mark a value as secret, as the source of a regular expression. */
export const SECRET_NAMES =
  'token|password|passwd|pwd|passphrase|psk|secret|authorization|credential|api-?key|captcha|verif\\w{0,20}code'
const SECRET = new RegExp(SECRET_NAMES, 'i')
const HIDDEN = '***'

// The name of a secret up to its value: "wifiPassword": in JSON, token= in addresses, Authorization: in headers.
// All repetitions are bounded or unambiguous, so that the search takes linear time.
const NAME_BEFORE_VALUE = new RegExp(
  `(?:${SECRET_NAMES})(?:[^"'\\\\=:&]{0,40}\\\\*(["'])\\s*:|[\\w-]{0,40}\\s*[=:])\\s*(?:(?:Bearer|Basic)\\s+)?`,
  'gi',
)
const QUOTE = /(\\*)(["'])/y
const NUMBER = /[-+.\w]*\d[-+.\w]*/y
// The end of a value without quotes. A quote in the middle of a word belongs to the value.
const WORD_END = /[\s&#]|\\{0,8}["'](?![^\s,;:)}\]\\])|$/g

function find(pattern: RegExp, text: string, from: number) {
  pattern.lastIndex = from
  return pattern.exec(text)
}

/** In nested JSON texts the quotes around a value have 1, 3, 7 … backslashes; quotes inside the value have more. */
function quotedEnd(text: string, from: number, quote: string, depth: number) {
  for (let at = text.indexOf(quote, from); at >= 0; at = text.indexOf(quote, at + 1)) {
    let slashes = 0
    while (at - slashes > from && text[at - slashes - 1] === '\\') slashes++
    if ((slashes + 1) % (2 * (depth + 1))) return at - Math.min(slashes, depth)
  }
  return text.length
}

function hideInText(text: string) {
  let result = ''
  let from = 0
  for (let name = find(NAME_BEFORE_VALUE, text, 0); name; name = find(NAME_BEFORE_VALUE, text, from)) {
    const begin = name.index + name[0].length
    const [opening = '', slashes = '', quote] = find(QUOTE, text, begin) ?? []
    const value = begin + opening.length
    let end = value
    if (quote) end = quotedEnd(text, value, quote, slashes.length)
    else if (name[1]) end += find(NUMBER, text, value)?.[0].length ?? 0
    else end = find(WORD_END, text, value)!.index
    result += text.slice(from, value) + (end > value ? HIDDEN : '')
    from = end
  }
  return result + text.slice(from)
}

/** For logs and reports: replaces the values of all names that look like secrets. */
export function withoutSecrets(value: unknown): string {
  if (typeof value === 'string') return hideInText(value)
  try {
    const hide = (name: string, entry: unknown) => {
      if (entry instanceof Error) return { name: entry.name, message: entry.message }
      return SECRET.test(name) && entry !== null && typeof entry !== 'boolean' ? HIDDEN : entry
    }
    return hideInText(JSON.stringify(value, hide) ?? '')
  } catch {
    return String(value)
  }
}
