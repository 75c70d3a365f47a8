import { transformFileSync } from '@babel/core'
import { optionText } from './chartPage'

const caller = {
  name: 'metro',
  bundler: 'metro',
  platform: 'android',
  engine: 'hermes',
  isDev: false,
} as any

/** Arguments for all formatters: each uses some of them. */
const given = {
  type: 0,
  days: [],
  name: String,
  amount: String,
  language: 'en',
  what: 'milk',
  unit: 'ml',
  total: 'T',
  left: 'L',
  right: 'R',
  min: 0,
  max: 1,
}

/** Hermes only keeps a function's source with 'show source', and nothing of its module exists in the chart's page. */
test.each(['SmartFeeding/charts', 'BabyGrowthRecord/chart', 'AnnualReport/charts'])(
  'the chart formatters of %s work in the web page that phones show',
  (folder) => {
    const file = require.resolve(`../../screens/${folder}/formatters`)
    const { code } = transformFileSync(file, { caller, envName: 'production' })!
    const onPhone: Record<string, unknown> = {}
    new Function('exports', 'require', code!)(onPhone, require)
    for (const [name, formatter] of Object.entries(onPhone)) {
      const source = String(formatter)
      expect([name, source]).toEqual([
        name,
        expect.stringMatching(/^function \w+\([^)]*\) ?\{\s*['"]show source['"]/),
      ])
      const functionInPage = new Function(`return ${optionText(formatter)}`)()
      expect(() => functionInPage(given, name.startsWith('tip') ? [{ value: [0, 1] }] : 0)).not.toThrow()
    }
  },
)
