// How large texts get on a phone, measured with the typefaces that the app has loaded.
import * as fontkit from 'fontkit'
import { assetFile } from './assets.mjs'

const CHINESE = /[\u2e80-\u9fff\uac00-\ud7af\uf900-\ufaff\uff00-\uffef]/
const NEVER_FIRST = /[、。，．：；？！）》」』】”’,.:;?!)%]/

/** Letters that a font lacks come from the system's own, which isn't here: their widths are guessed. */
function guessedWidth(letter) {
  if (CHINESE.test(letter)) return 1
  if (/\p{Mark}/u.test(letter)) return 0
  return /\p{Extended_Pictographic}/u.test(letter) ? 1.2 : 0.56
}

/** The measures of a font at a size of one point. */
function open(file) {
  const font = fontkit.openSync(file)
  const { unitsPerEm: em, ascent, descent, bbox } = font
  const widths = new Map()
  return {
    height: (ascent - descent) / em,
    /** What Android adds above the first line and below the last one, unless `includeFontPadding` is false. */
    above: (bbox.maxY - ascent) / em,
    below: (descent - bbox.minY) / em,
    width(letter) {
      const code = letter.codePointAt(0)
      if (!widths.has(letter)) {
        const isThere = font.hasGlyphForCodePoint(code)
        widths.set(letter, isThere ? font.glyphForCodePoint(code).advanceWidth / em : guessedWidth(letter))
      }
      return widths.get(letter)
    },
  }
}

const opened = new Map()
const PLAIN = 'src_assets_fonts_hansans_regular'

const sum = (numbers) => numbers.reduce((total, number) => total + number, 0)
const largest = (letters, measure) => Math.max(0, ...letters.map((letter) => letter[measure]))

/** The last letter after which a line can be broken when `next` has no room in it; -1 when there is none. */
function lastBreak(line, next) {
  return line.findLastIndex(({ letter }, at) => {
    const after = line[at + 1]?.letter ?? next
    return (/[ -]/.test(letter) || CHINESE.test(letter + after)) && !NEVER_FIRST.test(after)
  })
}

function linesOf(letters, room) {
  const lines = [[]]
  let width = 0
  for (const next of letters) {
    if (next.letter === '\n') {
      lines.push([])
      width = 0
      continue
    }
    const line = lines.at(-1)
    if (line.length && width + next.width > room + 0.01 && next.letter !== ' ') {
      const end = lastBreak(line, next.letter)
      lines.push(end < 0 ? [] : line.splice(end + 1))
      width = sum(lines.at(-1).map((letter) => letter.width))
    }
    lines.at(-1).push(next)
    width += next.width
  }
  return lines
}

/** Blanks at the end of a line take no room. */
const widthOf = (line) =>
  sum(line.slice(0, line.findLastIndex(({ letter }) => letter !== ' ') + 1).map(({ width }) => width))

function fit(letters, { room = Number.POSITIVE_INFINITY, most, isPadded }) {
  const all = linesOf(letters, room)
  const lines = most ? all.slice(0, most) : all
  const padding = isPadded ? largest(lines[0], 'above') + largest(lines.at(-1), 'below') : 0
  return {
    lines: lines.map((line) => line.map(({ letter }) => letter).join('')),
    isCut: all.length > lines.length,
    width: Math.max(...lines.map(widthOf)),
    height: padding + sum(lines.map((line) => largest(line.length ? line : letters.slice(0, 1), 'height'))),
  }
}

/** Measures texts. `loaded` has the address of each typeface that the app has loaded, by its name. */
export function typefaces(loaded, { android, letterSize }) {
  const faceOf = (name) => {
    const file = assetFile(loaded.get(name) ?? PLAIN)
    if (!opened.has(file)) opened.set(file, open(file))
    return opened.get(file)
  }

  /** All letters in a text, nested ones included, each with its size; a view within the text counts as one letter. */
  function lettersOf({ name, props, children }, style, times) {
    if (name === 'RCTRawText') {
      const { fontSize = 14, lineHeight, fontFamily, letterSpacing = 0 } = style
      const face = faceOf(fontFamily)
      const size = fontSize * times
      const height = lineHeight
        ? { height: lineHeight * times, above: 0, below: 0 }
        : { height: face.height * size, above: face.above * size, below: face.below * size }
      return Array.from(props.text ?? '', (letter) => ({
        letter,
        width: face.width(letter) * size + letterSpacing,
        ...height,
      }))
    }
    if (!/Text/.test(name)) {
      return [{ letter: '\ufffc', width: props.width, height: props.height, above: 0, below: 0 }]
    }
    const own = Object.fromEntries(Object.entries(props).filter(([, value]) => value != null))
    return children.flatMap((child) => lettersOf(child, { ...style, ...own }, times))
  }

  function measure(view, most, room) {
    const { allowFontScaling, includeFontPadding } = view.props
    const letters = lettersOf(view, {}, allowFontScaling === false ? 1 : letterSize)
    return fit(letters, { room, most, isPadded: android && includeFontPadding !== false })
  }

  return {
    /** Measures a text; `room` is the width that it has. */
    text: (view, room) => measure(view, view.props.numberOfLines, room),
    /** Measures a field's text, or its placeholder when it is empty. */
    typed(view, room) {
      const { text, placeholder, multiline } = view.props
      const children = [{ name: 'RCTRawText', props: { text: text || placeholder || ' ' } }]
      return measure({ ...view, children }, multiline ? undefined : 1, room)
    },
  }
}
