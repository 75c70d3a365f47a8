import { transformFileSync } from '@babel/core'
import { optionText } from './chartPage'

const caller = {
  name: 'metro',
  bundler: 'metro',
  platform: 'android',
  engine: 'hermes',
  isDev: false,
} as any

/** Whatever one of them may ask for. */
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

/** Phones keep the source of a function only when it asks for it, and it must not need anything around it. */
test.each(['SmartFeeding/charts', 'BabyGrowthRecord/chart', 'AnnualReport/charts'])(
  'what writes on the charts of %s works in the page of a phone',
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
      const alone = new Function(`return ${optionText(formatter)}`)()
      expect(() => alone(given, name.startsWith('tip') ? [{ value: [0, 1] }] : 0)).not.toThrow()
    }
  },
)
