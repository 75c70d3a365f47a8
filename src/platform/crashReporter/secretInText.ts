import { NAMES } from '../withoutSecrets'

/** Finds each letter in both cases: expressions lose their flags on the way to native code. */
const inBothCases = (source: string) =>
  source.replace(/\\?[a-z]/g, (part) => (part.length > 1 ? part : `[${part}${part.toUpperCase()}]`))

/** A text that names a secret with its value. It begins and ends with anything, since Android compares whole texts. */
export const SECRET_IN_TEXT = new RegExp(
  // "BadTokenException: …" only names the kind of an exception.
  `[\\s\\S]*(?:${inBothCases(NAMES)})(?!\\w*(?:Exception|Error):)[\\w-]{0,40}["']?\\s*[=:][\\s\\S]*`,
)
