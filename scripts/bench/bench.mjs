// npm run bench: what the parts that run before the first screen, or on every render, cost. Numbers to compare, no test.
import { existsSync, readFileSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { cache } from '../lib.mjs'
import './source-loader.mjs'

globalThis.location ??= new URL('http://localhost/')

const show = (name, value, unit) => console.log(`${name.padEnd(48)} ${value.toFixed(2).padStart(9)} ${unit}`)

/** Once, as at the start of the app. */
async function once(name, work) {
  const begin = performance.now()
  const result = await work()
  show(name, performance.now() - begin, 'ms')
  return result
}

/** The mean of many runs, after a warm-up. */
function often(name, work, times = 1_000_000) {
  for (let i = 0; i < times / 10; i++) work(i)
  const begin = performance.now()
  for (let i = 0; i < times; i++) work(i)
  show(name, ((performance.now() - begin) * 1e6) / times, 'ns')
}

const { loadLanguage, setLocale, translate } = await import('../../src/config/i18n/translate.ts')
await once('load the Chinese texts', () => loadLanguage('zh'))
setLocale('zh')
often('translate', () => translate('CANCEL'))
often('translate with a placeholder', (i) => translate('DEVICES_NUM', { num: i }))
often('translate, English in place of Chinese', () => translate('NOWHERE'))

const countries = await import('../../src/config/reference/countries.ts')
await once('first look at the Chinese countries', () => countries.getCountryForCode('zh', 'CN'))
often('find a country by its code', () => countries.getCountryForCode('zh', 'ZM'), 100_000)
const zones = await import('../../src/config/reference/timeZones.ts')
await once('first look at the time zones', () => zones.getCityItem(13)?.cityName.zh)

const { benchAppliances } = await import('./appliances.mjs')
await benchAppliances(show)
const { benchPanel } = await import('./panel.mjs')
await benchPanel(show)
const { benchHome } = await import('./home.mjs')
await benchHome(show)
const { benchAdding } = await import('./adding.mjs')
await benchAdding(show)
const { benchRecords } = await import('./records.mjs')
await benchRecords(show)
const { benchScenes } = await import('./scenes.mjs')
await benchScenes(show)
const { benchGrowth } = await import('./growth.mjs')
await benchGrowth(show)
const { benchNotices } = await import('./notices.mjs')
await benchNotices(show)
const { benchPeople } = await import('./people.mjs')
await benchPeople(show)
const { benchMy } = await import('./my.mjs')
await benchMy(show)
const { benchAssistant } = await import('./assistant.mjs')
await benchAssistant(show)
const { benchReport } = await import('./report.mjs')
await benchReport(show)
const { benchCommunity } = await import('./community.mjs')
await benchCommunity(show)

// What a browser reads before the first screen; overlays, languages and large tables follow in files of their own.
const page = join(cache, 'web/index.html')
if (existsSync(page)) {
  const files = [...readFileSync(page, 'utf8').matchAll(/src="([^"]+\.js)"/g)]
  const bytes = files.reduce((sum, [, file]) => sum + statSync(join(cache, 'web', file)).size, 0)
  show('first files of the browser version', bytes / 1024, 'KB')
}
