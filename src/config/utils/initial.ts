/** For each of LETTERS the first common character, in dictionary order, whose pinyin begins with it. */
const FIRSTS = '阿八擦搭妸发旮哈几咔垃妈拏噢妑七然仨他挖夕丫匝'
const LETTERS = 'ABCDEFGHJKLMNOPQRSTWXYZ'

let pinyinOrder: Intl.Collator | undefined

/** The letter under which a name is listed: its initial, for Chinese names that of the pinyin; "#" for others. */
export function FirstPinyin(name: string) {
  const first = [...name.trim().normalize('NFD')][0] ?? ''
  if (/[a-z]/i.test(first)) return first.toUpperCase()
  if (!/[\u3400-\u9fff]/.test(first)) return '#'
  pinyinOrder ??= new Intl.Collator('zh-u-co-pinyin')
  const { compare } = pinyinOrder
  const next = [...FIRSTS].findIndex((start) => compare(first, start) < 0)
  return LETTERS.at(next > 0 ? next - 1 : next) ?? '#'
}
