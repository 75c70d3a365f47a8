import { readFileSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chosenSettings, firstFault } from '../../settings/check'

const sample = { id: 'abc', port: 1, servers: { cn: 'a' }, products: [{ key: 'k' }] }

test.each([
  ['a complete file', { ...sample, products: [] }, ''],
  ['a missing setting', { ...sample, servers: {} }, 'The setting "servers.cn" is missing.'],
  ['a mistyped name', { ...sample, prot: 1 }, 'The setting "prot" is not known; is it mistyped?'],
  ['a wrong kind', { ...sample, port: '1' }, 'The setting "port" must be a number, but it is a text.'],
  [
    'a fault inside a list',
    { ...sample, products: [{ key: '' }] },
    'The setting "products[0].key" is empty.',
  ],
])('%s is told', (_name, given, sentence) => {
  expect(firstFault(sample, given, '')).toBe(sentence)
})

test('a release that trusts panels signed by the sandbox is not built', () => {
  const sandbox = JSON.parse(readFileSync('settings/sandbox.json', 'utf8'))
  const file = join(tmpdir(), `settings-${process.pid}.json`)
  const build = (keys: string[]) => {
    writeFileSync(file, JSON.stringify({ ...sandbox, production: true, panels: { ...sandbox.panels, keys } }))
    return chosenSettings(file)
  }
  expect(() => build(['own', ...sandbox.panels.keys])).toThrow('panels.keys')
  expect(build(['own'])).toBe(file)
})
