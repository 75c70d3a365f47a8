// Finds texts of other languages without an English one, keys without a Chinese text, and placeholders that only a
// translation has. That every key in the code has an English text is checked by its type, `TextKey`.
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

/** Texts such as "{{title}}" have no words, so most languages can use the English one. */
const hasWords = (text) => text.replace(/\{\{\w+\}\}/g, '').trim() !== ''

const missing = (language) => {
  const texts = read(language)
  return Object.keys(en).filter((key) => !texts[key] && hasWords(en[key]))
}

const [wantedLanguage] = process.argv.slice(2)
if (wantedLanguage) {
  const rows = missing(wantedLanguage).map((key) => [key, { en: en[key], zh: zh[key] ?? key }])
  console.log(JSON.stringify(Object.fromEntries(rows), null, 2))
  process.exit(0)
}

const faults = []
const placeholders = (text = '') => text.match(/\{\{\w+\}\}/g) ?? []
for (const language of languages) {
  for (const [key, text] of Object.entries(read(language))) {
    const given = [en[key], zh[key], key].flatMap(placeholders)
    const strange = placeholders(text).find((name) => !given.includes(name))
    if (!(key in en)) faults.push(`${language}.json: ${key} has no English text`)
    else if (strange) faults.push(`${language}.json: ${key} has an unknown placeholder, ${strange}`)
  }
}

// A Chinese phrase is its own Chinese text, and a brand's name is the same in all languages.
const isOwnText = (key) => /\p{Script=Han}/u.test(key) || en[key] === key
for (const key of missing('zh')) if (!isOwnText(key)) faults.push(`zh.json: ${key} has no Chinese text`)

for (const fault of faults) console.error(fault)
const behind = languages.map((language) => [language, missing(language).length]).filter(([, count]) => count)
const open = behind
  .filter(([language]) => language !== 'zh')
  .map(([language, count]) => `${language} ${count}`)
if (open.length)
  console.log(
    `Texts still to be translated: ${open.join(', ')}. To see those of ja: node scripts/check-texts.mjs ja`,
  )
process.exit(faults.length ? 1 : 0)
