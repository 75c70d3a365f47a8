// Finds imports of the packages' native sources that lead nowhere: each of them would stop a phone build.
import { readFileSync } from 'node:fs'
import { basename, join, relative } from 'node:path'
import { root } from '../lib.mjs'
import { filesIn } from './installed.mjs'

const reactNative = join(root, 'node_modules/react-native')
const read = (file) => readFileSync(file, 'utf8')
const places = (found) =>
  Array.from(found, ([name, file]) => `${relative(root, file)} imports ${name}, which is not installed`)

const DECLARED =
  /\b(?:class|interface|object|fun(?! interface)|val|var|typealias|enum(?! class))\s+(?:<[^>]*>\s*)?(?:[\w.]+(?:<[^>]*>)?\??\.)?`?(\w+)/g
/** Names that are generated during the build. */
const GENERATED = /^(R|BuildConfig|Native\w+Spec|\w+Manager(Interface|Delegate))$/

/** Kotlin and Java: a name below a package that some installed source declares has to be declared there, too. */
export function missingOnAndroid(links) {
  const sources = (folder) => [...filesIn(folder, /\.(kt|java)$/)]
  const linkedFiles = links.flatMap((link) => sources(link.root ?? link.folder))
  const names = new Map()
  const texts = new Map()
  for (const file of [...sources(join(reactNative, 'ReactAndroid/src/main/java')), ...linkedFiles]) {
    const text = read(file)
    texts.set(file, text)
    const home = text.match(/^package ([\w.]+)/m)?.[1]
    if (!names.has(home)) names.set(home, new Set())
    // Java sees a Kotlin file's top-level declarations as members of a class, such as `UtilKt`.
    names.get(home).add(`${basename(file, '.kt')}Kt`)
    for (const [, name] of text.matchAll(DECLARED)) names.get(home).add(name)
  }
  const isMissing = (path) => {
    const parts = path.split('.')
    for (let length = parts.length - 1; length > 1; length--) {
      const home = names.get(parts.slice(0, length).join('.'))
      if (home) return !home.has(parts[length]) && !parts.some((part) => GENERATED.test(part))
    }
    return false
  }
  const found = new Map()
  for (const file of linkedFiles) {
    for (const [, path] of texts.get(file).matchAll(/^import (?:static )?([\w.]+)(?!\S*\*)/gm)) {
      if (isMissing(path)) found.set(path, file)
    }
  }
  return places(found)
}

/** The headers that a source includes in every build. Those that depend on other conditions are left out. */
function* headersOf(text) {
  const open = []
  for (const [, word, rest] of text.matchAll(
    /^[ \t]*#[ \t]*(if\w*|elif|else|endif|import|include)\b(.*)/gm,
  )) {
    if (word.startsWith('if')) {
      const isGiven = /RCT_NEW_ARCH_ENABLED|__cplusplus/.test(rest)
      const isGuard = word === 'ifndef' && !isGiven
      open.push({ isGiven, isMet: isGuard || (isGiven && word !== 'ifndef' && !rest.includes('!')) })
    } else if (word === 'endif') open.pop()
    else if (word.startsWith('el'))
      open.push({ ...open.at(-1), isMet: open.at(-1).isGiven && !open.pop().isMet })
    else if (open.every(({ isMet }) => isMet) && rest.includes('<')) yield rest.match(/<(.+?)>/)[1]
  }
}

/** Objective-C and C++: the headers of React Native and of linked packages have to be there. */
export function missingOnIos(links) {
  const ending = /\.(h|hpp|mm?|cpp)$/
  const linkedFiles = links.flatMap(({ folder }) => [...filesIn(folder, ending)])
  const core = ['React', 'ReactCommon', 'ReactApple', 'ReactAndroid/src/main/jni', 'Libraries'].flatMap(
    (name) => [...filesIn(join(reactNative, name), /\.(h|hpp)$/)],
  )
  const names = new Set([...core, ...linkedFiles].map((file) => basename(file)))
  const hasHeader = (name) => names.has(basename(name))
  const includedBy = new Map()
  for (const file of linkedFiles) {
    for (const name of headersOf(read(file))) includedBy.set(name, file)
  }
  // A package's umbrella header, such as <Name/Name.h>, is generated during the build. Owners without any header here,
  // such as the system, have theirs elsewhere.
  const ownerOf = (name) => name.split('/')[0]
  const owners = new Set(
    [...includedBy.keys()].filter((name) => name.includes('/') && hasHeader(name)).map(ownerOf),
  )
  const isGenerated = (name) => /^(\w+)\/\1\.h$/.test(name)
  return places(
    [...includedBy].filter(([name]) => owners.has(ownerOf(name)) && !hasHeader(name) && !isGenerated(name)),
  )
}
