// Finds keys that the code looks up and that have no English text, and placeholders that only a translation knows.
// `node scripts/check-texts.mjs ja` prints what Japanese still lacks, with the English and Chinese texts.
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { root } from './lib.mjs'

const folder = join(root, 'src/config/i18n/texts')
const read = (language) => JSON.parse(readFileSync(join(folder, `${language}.json`), 'utf8'))
const languages = readdirSync(folder)
  .filter((name) => name.endsWith('.json'))
  .map((name) => name.slice(0, -5))
const en = read('en')
const zh = read('zh')

const missing = (language) => {
  const texts = read(language)
  return Object.keys(en).filter((key) => !texts[key])
}

const [asked] = process.argv.slice(2)
if (asked) {
  const rows = missing(asked).map((key) => [key, { en: en[key], zh: zh[key] ?? key }])
  console.log(JSON.stringify(Object.fromEntries(rows), null, 2))
  process.exit(0)
}

/** The first argument of a call that begins at `start`, as source text. */
function firstArgument(source, start) {
  let depth = 0
  let quote = ''
  for (let at = start; at < source.length; at++) {
    const char = source[at]
    if (quote) {
      if (char === '\\') at++
      else if (char === quote) quote = ''
    } else if (`'"\``.includes(char)) quote = char
    else if ('([{'.includes(char)) depth++
    else if (')]}'.includes(char) && depth-- === 0) return source.slice(start, at)
    else if (char === ',' && depth === 0) return source.slice(start, at)
  }
  return ''
}

/** Whatever the argument may come to: each text in it, and for a built key its fixed beginning. */
function* keysIn(argument) {
  // Texts that something is compared with are no keys.
  const values = argument.replace(/[=!]==?\s*(['"]).*?\1/g, '')
  for (const [, single, double, template] of values.matchAll(
    /'((?:\\.|[^'\\])*)'|"((?:\\.|[^"\\])*)"|`([^`]*)`/g,
  )) {
    const text = single ?? double ?? template
    const open = template?.indexOf('${') ?? -1
    yield open < 0 ? { key: text.replace(/\\(.)/g, '$1') } : { beginning: text.slice(0, open) }
  }
}

/** Where keys stand: a table's `label: 'KEY'` is one, too. */
const LOOKED_UP = /\b(?:translate\(|(?:title|text|label|message)Key[:=]\s*|label:\s*(?=['"]))/g

const faults = []
const src = join(root, 'src')
for (const name of readdirSync(src, { recursive: true })) {
  if (!/\.tsx?$/.test(name) || /\.test\.tsx?$/.test(name)) continue
  const source = readFileSync(join(src, name), 'utf8')
  for (const call of source.matchAll(LOOKED_UP)) {
    const line = source.slice(0, call.index).split('\n').length
    for (const { key, beginning } of keysIn(firstArgument(source, call.index + call[0].length))) {
      const known = beginning ? Object.keys(en).some((other) => other.startsWith(beginning)) : en[key ?? '']
      if (key === '' || beginning === '' || known) continue
      faults.push(`src/${name}:${line}: en.json has no text for ${key ?? `${beginning}…`}`)
    }
  }
}

const placeholders = (text = '') => text.match(/\{\{\w+\}\}/g) ?? []
for (const language of languages) {
  for (const [key, text] of Object.entries(read(language))) {
    const given = [en[key], zh[key], key].flatMap(placeholders)
    const strange = placeholders(text).find((name) => !given.includes(name))
    if (!(key in en)) faults.push(`${language}.json: ${key} has no English text`)
    else if (strange) faults.push(`${language}.json: nobody fills ${strange} in ${key}`)
  }
}

for (const fault of faults) console.error(fault)
const behind = languages.map((language) => [language, missing(language).length]).filter(([, count]) => count)
// A Chinese phrase is its own Chinese text.
const open = behind
  .filter(([language]) => language !== 'zh')
  .map(([language, count]) => `${language} ${count}`)
if (open.length) console.log(`Texts still to be translated: ${open.join(', ')}`)
process.exit(faults.length ? 1 : 0)
