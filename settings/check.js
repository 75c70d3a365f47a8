const fs = require('node:fs')
const path = require('node:path')

const committed = path.join(__dirname, 'sandbox.json')
/** Phones would report no crashes to an address of another form, and wouldn't say so. */
const DSN = /^https?:\/\/\w+@[^/]+\/(.+\/)?\d+$/

const kind = (value) => (Array.isArray(value) ? 'a list' : value === null ? 'null' : KINDS[typeof value])
const KINDS = { string: 'a text', number: 'a number', boolean: 'true or false', object: 'a group' }

/** The first thing wrong with `given` compared with the sandbox's own file, as a sentence; '' when it fits. */
function firstFault(sample, given, name) {
  if (given === undefined) return `The setting "${name}" is missing.`
  if (kind(given) !== kind(sample)) {
    return `The setting "${name}" must be ${kind(sample)}, but it is ${kind(given)}.`
  }
  if (Array.isArray(sample)) {
    return given.map((entry, i) => firstFault(sample[0], entry, `${name}[${i}]`)).find(Boolean) ?? ''
  }
  if (typeof sample === 'object') {
    const at = (key) => (name ? `${name}.${key}` : key)
    const unknown = Object.keys(given).find((key) => !(key in sample))
    if (unknown) return `The setting "${at(unknown)}" is not known; is it mistyped?`
    return (
      Object.keys(sample)
        .map((key) => firstFault(sample[key], given[key], at(key)))
        .find(Boolean) ?? ''
    )
  }
  return sample !== '' && given === '' ? `The setting "${name}" is empty.` : ''
}

/** A release must not trust the sandbox's key: it is public, so anybody can sign panels with it. */
function trustsSandbox({ production, panels }) {
  const { keys } = JSON.parse(fs.readFileSync(committed, 'utf8')).panels
  return production && panels.keys.some((key) => keys.includes(key))
}

/** The settings file of this build, checked; stops the build with a sentence that names the faulty setting. */
function chosenSettings(file = process.env.APP_SETTINGS) {
  if (!file) return committed
  const chosen = path.resolve(file)
  let given
  try {
    given = JSON.parse(fs.readFileSync(chosen, 'utf8'))
  } catch (error) {
    throw new Error(`The settings file ${file} can't be read: ${error.message}`)
  }
  const fault = firstFault(JSON.parse(fs.readFileSync(committed, 'utf8')), given, '')
  if (fault) throw new Error(`${fault} (settings file ${file})`)
  if (trustsSandbox(given)) {
    throw new Error(
      `The setting "panels.keys" holds the sandbox's key, which a release may not trust. (${file})`,
    )
  }
  return chosen
}

/** Stops a release that would talk to the sandbox without anybody having said so. */
function checkRelease(platform, file = process.env.APP_SETTINGS) {
  if (!file) {
    throw new Error('A release needs its settings: let APP_SETTINGS name their file (docs/release.md).')
  }
  const given = fs.readFileSync(chosenSettings(file), 'utf8')
  if (!JSON.parse(given).production) return
  if (given.includes('{stamp}')) {
    throw new Error(
      `"{stamp}" stands for panels of the sandbox: give the release's own by address. (${file})`,
    )
  }
  if (platform !== 'web' && /\{(origin|host)\}/.test(given)) {
    throw new Error(`A phone can't fill in "{origin}" and "{host}": give the servers by name. (${file})`)
  }
  if (!DSN.test(JSON.parse(given).crashReporterAddress)) {
    throw new Error(`The setting "crashReporterAddress" must read https://KEY@HOST/NUMBER. (${file})`)
  }
}

module.exports = { checkRelease, chosenSettings, firstFault }
