/*
 * Checks the gate that settings pass before a build: the sentences for single faults, the further
 * conditions for a release, and the copy that Metro bundles. The tests alter the committed sandbox
 * settings and write the result to one temporary file, which later steps overwrite, so an
 * expectation has to follow directly on its write.
 */
import { readFileSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, relative, resolve } from 'node:path'
import { checkRelease, chosenSettings, firstFault } from '../../settings/check'

/**
 * The pattern that gives names and kinds; the values themselves don't matter. An empty list is
 * accepted for `products`, as the first case shows.
 */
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
])('%s is reported', (_name, given, sentence) => {
  expect(firstFault(sample, given, '')).toBe(sentence)
})

const sandbox = readFileSync('settings/sandbox.json', 'utf8')
/**
 * The process id keeps test processes that run side by side from overwriting each other's file.
 */
const file = join(tmpdir(), `settings-${process.pid}.json`)

test('a release that trusts panels signed by the sandbox is not built', () => {
  const given = JSON.parse(sandbox)
  const build = (keys: string[]) => {
    writeFileSync(file, JSON.stringify({ ...given, production: true, panels: { ...given.panels, keys } }))
    return chosenSettings(file)
  }
  expect(() => build(['own', ...given.panels.keys])).toThrow('panels.keys')
  expect(build(['own'])).toBe(file)
})

test('a release that would talk to the sandbox by mistake, or whose crash reports would get lost, is not built', () => {
  expect(() => checkRelease('android', '')).toThrow('APP_SETTINGS')
  expect(() => checkRelease('android', 'settings/sandbox.json')).not.toThrow()
  // With the production flag set and the sandbox's key replaced, the unfilled `{stamp}` is what
  // stops the release.
  const copy = sandbox.replace('"production": false', '"production": true').replace('"6+q0', '"own')
  writeFileSync(file, copy)
  expect(() => checkRelease('web', file)).toThrow('{stamp}')
  const release = copy.replaceAll('{stamp}', '1700000000')
  writeFileSync(file, release)
  // The same file is refused for "ios" but accepted for "web", where `{origin}` and `{host}` may
  // stay in place.
  expect(() => checkRelease('ios', file)).toThrow('give the servers by name')
  expect(() => checkRelease('web', file)).not.toThrow()
  const complete = release.replaceAll(/\{(origin|host)\}/g, 'api.example.com')
  writeFileSync(file, complete)
  expect(() => checkRelease('ios', file)).not.toThrow()
  writeFileSync(file, complete.replace('http://sandbox@', 'http://'))
  expect(() => checkRelease('ios', file)).toThrow('crashReporterAddress')
})

test('settings outside of the project are copied into it for Metro, with the addresses of the present panels', () => {
  writeFileSync(file, sandbox)
  // Set before metro.config is loaded, so the path is there even if it is read while loading.
  process.env.APP_SETTINGS = file
  const { resolver } = require('../../metro.config')
  const committed = { type: 'sourceFile', filePath: resolve('settings/sandbox.json') }
  const { filePath } = resolver.resolveRequest({ resolveRequest: () => committed }, '', 'android')
  expect(relative('.', filePath)).not.toMatch(/^\.\./)
  const { products, ...others } = JSON.parse(readFileSync(filePath, 'utf8'))
  // The committed file is the subject here, so each setting in the copy must equal its committed
  // value. `products` is left out because its download address gets a stamp of ten digits.
  expect(JSON.parse(sandbox)).toMatchObject(others)
  expect(products.pumpR86.templateDownloadUrl).toMatch(/6453w\.\d{10}\.zip$/)
})
