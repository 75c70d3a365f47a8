import { SECRET_NAMES } from '../withoutSecrets'

/** Replaces the flag "i" of a regular expression: Sentry's SDK gives only the source, without flags, to native code. */
const inBothCases = (source: string) =>
  source.replace(/\\?[a-z]/g, (part) => (part.length > 1 ? part : `[${part}${part.toUpperCase()}]`))

/**
 * Matches a text that contains a secret's name and value. `[\s\S]*` stands at both ends, since on Android the
 * expression has to match the whole text.
 */
export const SECRET_IN_TEXT = new RegExp(
  // In "BadTokenException: …" no secret follows, only the exception's message.
  `[\\s\\S]*(?:${inBothCases(SECRET_NAMES)})(?!\\w*(?:Exception|Error):)[\\w-]{0,40}["']?\\s*[=:][\\s\\S]*`,
)
