// Finds the native modules of the installed packages, with their functions, by reading their native sources.
import { readdirSync, readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { bin, root, run } from '../lib.mjs'

const require = createRequire(import.meta.url)
const reactNative = join(root, 'node_modules/react-native')

/** Folders that aren't part of a build: other systems, tests, React Native's former architecture, generated files. */
const ASIDE =
  /^(node_modules|build|prebuilds|windows|macos|harmony|tests?|Tests|__tests__|androidTest|paper|oldarch|Benchmarks|FBReactNativeSpec)$/

export function* filesIn(folder, ending) {
  for (const entry of readdirSync(folder, { withFileTypes: true })) {
    const path = join(folder, entry.name)
    if (entry.isFile() && ending.test(entry.name)) yield path
    else if (entry.isDirectory() && !ASIDE.test(entry.name)) yield* filesIn(path, ending)
  }
}

const SOURCES = { android: /\.(kt|java|h)$/, ios: /\.(swift|mm?|h)$/ }
const textsIn = (folder, ending) => Array.from(filesIn(folder, ending), (file) => readFileSync(file, 'utf8'))

/**
 * The packages that a build links, with the folders of their native sources. Only React Native's modules have a `root`;
 * the others are Expo modules.
 */
export async function linkedPackages(system) {
  const ask = async (command, platform) => {
    const { code, output } = await run(bin('expo-modules-autolinking'), [command, '--json', '-p', platform])
    if (code !== 0) throw new Error(`The native packages can't be listed:\n${output}`)
    return JSON.parse(output.slice(output.indexOf('{')))
  }
  const apple = system === 'ios'
  const [{ modules }, { dependencies }] = await Promise.all([
    ask('resolve', apple ? 'apple' : system),
    ask('react-native-config', system),
  ])
  const expo = modules.map(({ projects, pods }) => ({
    folder: apple ? pods[0].podspecDir : projects[0].sourceDir,
  }))
  // A package of React Native's kind may have a part for Expo beside it, without modules of its own.
  const isExpo = (name) =>
    modules.some(
      ({ packageName, projects }) =>
        packageName === name && !projects?.every(({ modules }) => modules.length === 0),
    )
  const others = Object.values(dependencies).filter(({ name }) => !isExpo(name))
  return [
    ...expo,
    ...others.map(({ root, platforms }) => ({ root, folder: apple ? root : platforms[system].sourceDir })),
  ]
}

/** React Native's TurboModules, with their functions as the specs declare them from which native code is generated. */
export function reactModules(system, links) {
  const { FlowParser } = require('@react-native/codegen/lib/parsers/flow/parser.js')
  const { TypeScriptParser } = require('@react-native/codegen/lib/parsers/typescript/parser.js')
  const native = [
    'ReactCommon',
    ...(system === 'ios' ? ['React', 'Libraries'] : ['ReactAndroid/src/main/java']),
  ]
  const core = { scripts: ['src/private', 'Libraries'], native }
  const modules = {}
  for (const { root: home = reactNative, scripts = [''], native = [''] } of [
    core,
    ...links.filter((link) => link.root),
  ]) {
    const text = native.flatMap((name) => textsIn(join(home, name), SOURCES[system])).join('\n')
    const built = new Set(text.match(/\bNative\w+?Spec(?=JSI\b|\b)|(?<=@implementation RCT)\w+/g))
    for (const file of scripts.flatMap((name) => [...filesIn(join(home, name), /^Native\w+\.(js|tsx?)$/)])) {
      if (!readFileSync(file, 'utf8').includes(' extends TurboModule')) continue
      const parser = file.endsWith('.js') ? new FlowParser() : new TypeScriptParser()
      for (const [name, { moduleName, spec }] of Object.entries(parser.parseFile(file).modules)) {
        if (![`${name}Spec`, `${name}CxxSpec`, moduleName].some((made) => built.has(made))) continue
        const functions = spec.methods.map((method) => {
          const type = method.typeAnnotation.typeAnnotation ?? method.typeAnnotation
          return [method.name, type.returnTypeAnnotation.type.startsWith('Promise') ? 'async' : 'sync']
        })
        modules[moduleName] = { functions: Object.fromEntries(functions) }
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

function nameOf(text) {
  const [, literal, constant] =
    text.match(/(?:@ExpoModule|(?<!\.)\bName)\((?:"(\w+)"|(?:\w+\.)?(\w+)\))/) ?? []
  return (
    literal ?? text.match(constant ? new RegExp(`\\b${constant}\\s*=\\s*"(\\w+)"`) : /\bclass (\w+)/)?.[1]
  )
}

/** Expo modules, each with its functions and classes. */
export function expoModules(system, links) {
  const modules = {}
  for (const text of links
    .filter((link) => !link.root)
    .flatMap(({ folder }) => textsIn(folder, SOURCES[system]))) {
    if (!/^@ExpoModule\("|\bdefinition\(\)\s*(=|:|->)\s*ModuleDefinition\b/m.test(text)) continue
    const classes = {}
    const rest = text.replace(
      /^( +)(Class|View)\b.*?\("?(\w+)[\s\S]*?^\1\}/gm,
      (block, _indent, kind, name) => {
        if (kind === 'Class') classes[name] = functionsOf(block)
        return ''
      },
    )
    modules[nameOf(text)] = { functions: functionsOf(rest), classes }
  }
  return modules
}
