// npm run bench: numbers to compare, no test; a quarter of an hour. `npm run bench -- texts home` runs only those parts.
import { existsSync, readFileSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { cache } from '../lib.mjs'

const PARTS =
  'texts appliances panel home adding records scenes growth notices people my assistant report community'.split(
    ' ',
  )

const show = (name, value, unit) => console.log(`${name.padEnd(48)} ${value.toFixed(2).padStart(9)} ${unit}`)

const wanted = process.argv.slice(2)
const unknown = wanted.find((name) => !PARTS.includes(name))
if (unknown) {
  console.log(`There is no part "${unknown}"; there are ${PARTS.join(', ')}.`)
  process.exit(2)
}
for (const part of wanted.length ? wanted : PARTS) {
  const { bench } = await import(`./${part}.mjs`)
  await bench(show)
}

// What a browser reads before the first screen; overlays, languages and large tables follow in files of their own.
const page = join(cache, 'web/index.html')
if (existsSync(page)) {
  const files = [...readFileSync(page, 'utf8').matchAll(/src="([^"]+\.js)"/g)]
  const bytes = files.reduce((sum, [, file]) => sum + statSync(join(cache, 'web', file)).size, 0)
  show('first files of the browser version', bytes / 1024, 'KB')
}
