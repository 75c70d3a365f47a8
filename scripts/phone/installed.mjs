// What the installed packages bring to a phone, read from their own native sources.
import { readdirSync, readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { bin, root, run } from '../lib.mjs'

const require = createRequire(import.meta.url)
const packages = join(root, 'node_modules')
const reactNative = join(packages, 'react-native')

/** Folders that hold nothing for a build of today: other systems, tests, examples, the former architecture. */
const ASIDE =
  /^(node_modules|build|prebuilds|windows|macos|harmony|tests?|Tests|__tests__|__mocks__|androidTest|paper|oldarch|Benchmarks|FBReactNativeSpec)$/

export function* filesIn(folder, ending, skip = '') {
  for (const entry of readdirSync(folder, { withFileTypes: true })) {
    const path = join(folder, entry.name)
    if (entry.isDirectory()) {
      if (!ASIDE.test(entry.name) && entry.name !== skip) yield* filesIn(path, ending, skip)
    } else if (ending.test(entry.name)) yield path
  }
}

export const NATIVE = { android: /\.(kt|java)$/, ios: /\.(swift|mm?|h|hpp)$/ }

/** The packages that a build links, each with the folder of its native sources. */
export async function linked(system) {
  const ask = async (command, platform) => {
    const { code, output } = await run(bin('expo-modules-autolinking'), [command, '--json', '-p', platform])
    if (code !== 0) throw new Error(`The native packages can't be listed:\n${output}`)
    return JSON.parse(output.slice(output.indexOf('{')))
  }
  const apple = system === 'ios'
  const [expo, others] = await Promise.all([
    ask('resolve', apple ? 'apple' : system),
    ask('react-native-config', system),
  ])
  const found = new Map()
  for (const { packageName, projects, pods } of expo.modules) {
    found.set(packageName, { name: packageName, folder: apple ? pods[0].podspecDir : projects[0].sourceDir })
  }
  for (const { name, root: folder, platforms } of Object.values(others.dependencies)) {
    if (!found.has(name)) {
      found.set(name, { name, root: folder, folder: apple ? folder : platforms[system].sourceDir })
    }
  }
  return [...found.values()]
}

const texts = (folder, ending, skip) =>
  Array.from(filesIn(folder, ending, skip), (file) => readFileSync(file, 'utf8'))

/** React Native's kind of modules: their methods stand in specifications that the native side is generated from. */
export function reactModules(system, links) {
  const { FlowParser } = require('@react-native/codegen/lib/parsers/flow/parser.js')
  const { TypeScriptParser } = require('@react-native/codegen/lib/parsers/typescript/parser.js')
  const core = [
    'ReactCommon',
    ...(system === 'ios' ? ['React', 'Libraries'] : ['ReactAndroid/src/main/java']),
  ]
  const ending = /\.(kt|java|mm?|h)$/
  const homes = [
    {
      scripts: ['src/private', 'Libraries'].map((name) => join(reactNative, name)),
      native: core.map((name) => join(reactNative, name)),
    },
    ...links.filter((link) => link.root).map((link) => ({ scripts: [link.root], native: [link.folder] })),
  ]
  const modules = {}
  for (const { scripts, native } of homes) {
    const text = native
      .flatMap((folder) => texts(folder, ending, system === 'ios' ? 'android' : ''))
      .join('\n')
    const built = new Set(text.match(/\bNative\w+?Spec(?=JSI\b|\b)|(?<=@implementation RCT)\w+/g))
    for (const file of scripts.flatMap((folder) => [
      ...filesIn(folder, /^Native\w+(?<!\.d)\.(js|tsx?)$/, 'lib'),
    ])) {
      if (!readFileSync(file, 'utf8').includes(' extends TurboModule')) continue
      const parser = file.endsWith('.js') ? new FlowParser() : new TypeScriptParser()
      for (const [name, module] of Object.entries(parser.parseFile(file).modules)) {
        if (module.type !== 'NativeModule') continue
        if (![`${name}Spec`, `${name}CxxSpec`, module.moduleName].some((made) => built.has(made))) continue
        const functions = module.spec.methods.map((method) => {
          const type = method.typeAnnotation.typeAnnotation ?? method.typeAnnotation
          return [method.name, type.returnTypeAnnotation.type.startsWith('Promise') ? 'async' : 'sync']
        })
        modules[module.moduleName] = { functions: Object.fromEntries(functions) }
      }
    }
  }
  return modules
}

/** The functions that a definition in Kotlin or Swift offers. */
function functionsOf(text) {
  const named = /\b(?:Static)?(Async)?Function(?:<[^(]*>)?\(\s*"(\w+)"/g
  const marked = /@JS\b(?:\(.*?\))?((?:\s+(?:@\S+|[a-z]+))*?)\s+func?\s+(\w+)/g
  const isAsync = (sign, name) => sign === 'Async' || /suspend/.test(sign) || name.endsWith('Async')
  const found = [...text.matchAll(named), ...text.matchAll(marked)]
  return Object.fromEntries(found.map(([, sign, name]) => [name, isAsync(sign, name) ? 'async' : 'sync']))
}

function endOfBlock(text, start) {
  let depth = 0
  for (let at = start; at < text.length; at++) {
    if (text[at] === '{') depth++
    else if (text[at] === '}' && --depth === 0) return at + 1
  }
  return text.length
}

/** The classes and views of a definition, and what is left without them. */
function apart(text) {
  const classes = {}
  let rest = ''
  let last = 0
  for (const match of text.matchAll(/\b(Class|View)(?:<.*?>)?\((?:"(\w+)"|(\w+)).*?\)\s*\{/g)) {
    if (match.index < last) continue
    const end = endOfBlock(text, match.index + match[0].length - 1)
    if (match[1] === 'Class') classes[match[2] ?? match[3]] = functionsOf(text.slice(match.index, end))
    rest += text.slice(last, match.index)
    last = end
  }
  return { classes, rest: rest + text.slice(last) }
}

function nameOf(text) {
  const literal = text.match(/(?:@ExpoModule|(?<!\.)\bName)\("(\w+)"/)?.[1]
  if (literal) return literal
  const constant = text.match(/(?<!\.)\bName\((?:\w+\.)?(\w+)\)/)?.[1]
  return text.match(constant ? new RegExp(`\\b${constant}\\s*=\\s*"(\\w+)"`) : /\bclass (\w+)/)?.[1]
}

/** Expo's kind of modules, each with its functions and classes. */
export function expoModules(system, links) {
  const modules = {}
  for (const { folder, root: others } of links) {
    if (others) continue
    for (const text of texts(folder, NATIVE[system], system === 'ios' ? 'android' : '')) {
      if (!/^@ExpoModule\("|\bdefinition\(\)\s*(=|:|->)\s*ModuleDefinition\b/m.test(text)) continue
      const { classes, rest } = apart(text)
      modules[nameOf(text)] = { functions: functionsOf(rest), classes }
    }
  }
  return modules
}
