// What looking up texts, countries and time zones costs, before the first screen and on every render.
import '../browserModules.mjs'
import { show } from '../measure.mjs'

/** Times a single run, as at the start of the app. */
async function showOnce(name, work) {
  const begin = performance.now()
  await work()
  show(name, performance.now() - begin, 'ms')
}

/** Shows the mean time of many runs, after a warm-up. */
function showMean(name, work, times = 1_000_000) {
  for (let i = 0; i < times / 10; i++) work(i)
  const begin = performance.now()
  for (let i = 0; i < times; i++) work(i)
  show(name, ((performance.now() - begin) * 1e6) / times, 'ns')
}

const { loadLanguage, setLocale, translate } = await import('../../../src/config/i18n/translate.ts')
await showOnce('load the Chinese texts', () => loadLanguage('zh'))
setLocale('zh')
showMean('translate', () => translate('CANCEL'))
showMean('translate with a placeholder', (i) => translate('DEVICES_NUM', { num: i }))
showMean('translate, English in place of Chinese', () => translate('NOWHERE'))

const countries = await import('../../../src/config/reference/countries.ts')
await showOnce('first look at the Chinese countries', () => countries.getCountryForCode('zh', 'CN'))
showMean('find a country by its code', () => countries.getCountryForCode('zh', 'ZM'), 100_000)
const zones = await import('../../../src/config/reference/timeZones.ts')
await showOnce('first look at the time zones', () => zones.getCityItem(13)?.cityName.zh)
