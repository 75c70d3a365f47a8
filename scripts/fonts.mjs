// Cuts the app's fonts to the characters that people read and type here; the system's font draws the rest.
// Needed only after a change in this file: node scripts/fonts.mjs
import { copyFileSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import subsetFont from 'subset-font'
import { cache, root, run } from './lib.mjs'

const HAN = 'node-source-han-sans-sc'
const LATIN = '@expo-google-fonts/montserrat'
const VERSIONS = { [HAN]: '1.1.0-2.001R', [LATIN]: '0.4.2' }

const HAN_FACES = ['ExtraLight', 'Light', 'Normal', 'Regular', 'Medium', 'Bold', 'Heavy']
const LATIN_FACES = [
  '100Thin',
  '200ExtraLight',
  '300Light',
  '400Regular',
  '500Medium',
  '600SemiBold',
  '700Bold',
  '800ExtraBold',
  '900Black',
]

const range = (from, to) => String.fromCodePoint(...Array.from({ length: to - from + 1 }, (_, i) => from + i))

/** The signs (rows 1 to 9) and the 6,763 characters (rows 16 to 87) of the Chinese standard GB 2312. */
function commonChinese() {
  const decoder = new TextDecoder('gb18030')
  let text = ''
  for (let row = 1; row <= 87; row++) {
    if (row > 9 && row < 16) continue
    for (let cell = 1; cell <= 94; cell++) text += decoder.decode(new Uint8Array([0xa0 + row, 0xa0 + cell]))
  }
  return text.replace(/[\ue000-\uf8ff\ufffd]/g, '')
}

// Frequent in children's names, but missing in the standard.
const NAMES =
  '玥喆堃昇炘甯祎珺翀璟垚犇晞昉暐芃玙珩珮瑀翊旻昕昱煊煜燊珞瑄璐璇瑨芊芮茜莀菡萱蔓蕙薇蓁玘祺禛禧稹霏霈韡頔颢'
const WESTERN = range(0x20, 0x24f) + range(0x370, 0x52f) + range(0x1e00, 0x1eff) + range(0x2000, 0x22ff)

/** The licence keeps the name "Source" for the uncut font; a name of equal length leaves every offset right. */
function rename(font) {
  const replace = (from, to, encode) => {
    for (let at = font.indexOf(encode(from)); at >= 0; at = font.indexOf(encode(from), at))
      encode(to).copy(font, at)
  }
  const latin1 = (text) => Buffer.from(text, 'latin1')
  const utf16 = (text) => Buffer.from(text, 'utf16le').swap16()
  for (const encode of [latin1, utf16]) {
    replace('Source Han', 'Tavemi Han', encode)
    replace('SourceHan', 'TavemiHan', encode)
  }
  // Writing the font again corrects its checksums.
  return subsetFont(font, null, { targetFormat: 'sfnt', keepAllGlyphs: true, noLayoutClosure: true })
}

const workshop = join(cache, 'fonts')
const target = join(root, 'src/assets/fonts')
const from = (name, ...path) => join(workshop, 'node_modules', name, ...path)

mkdirSync(workshop, { recursive: true })
mkdirSync(target, { recursive: true })
const packages = Object.entries(VERSIONS).map(([name, version]) => `${name}@${version}`)
const fetched = await run('npm', ['install', '--prefix', workshop, '--no-audit', '--no-fund', ...packages])
if (fetched.code !== 0) throw new Error(fetched.output)

const options = {
  targetFormat: 'sfnt',
  noLayoutClosure: true,
  keepFeatures: ['kern', 'mark', 'ccmp'],
  noHinting: true,
}
// In these fonts such signs are as wide as a Chinese character, which tears European words apart ("isn’t"): the
// system's font has narrow ones.
const WIDE = /[‘’“”…]/g
const chinese = (WESTERN + commonChinese() + NAMES).replace(WIDE, '')
for (const face of HAN_FACES) {
  const cut = await subsetFont(readFileSync(from(HAN, `SourceHanSansSC-${face}.otf`)), chinese, options)
  writeFileSync(join(target, `HanSans-${face}.otf`), await rename(cut))
}
for (const face of LATIN_FACES) {
  const whole = readFileSync(from(LATIN, face, `Montserrat_${face}.ttf`))
  writeFileSync(join(target, `Montserrat-${face.slice(3)}.ttf`), await subsetFont(whole, WESTERN, options))
}
copyFileSync(from(HAN, 'LICENSE'), join(target, 'HanSans-LICENSE.txt'))
copyFileSync(from(LATIN, 'LICENSE_FONT'), join(target, 'Montserrat-LICENSE.txt'))
