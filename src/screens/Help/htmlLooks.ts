/*
 * Translates element names, Quill's classes and `style` attributes into text styles of React
 * Native. `lookOfRun` gives what one element adds, and `readHtml` lays that over the look of the
 * surrounding elements. `alignOf` and `lookOfTag` concern whole paragraphs instead: their
 * alignment, line height and margins.
 */
import type { TextStyle } from 'react-native'

/** The styles that an element adds to those of the text around it. */
export type Look = Pick<
  TextStyle,
  'fontSize' | 'lineHeight' | 'fontWeight' | 'fontStyle' | 'textDecorationLine' | 'color' | 'backgroundColor'
>

const bold: Look = { fontWeight: '600' }
const struck: Look = { textDecorationLine: 'line-through' }
const slanted: Look = { fontStyle: 'italic' }
const under: Look = { textDecorationLine: 'underline' }

const BY_TAG: Record<string, Look | undefined> = {
  strong: bold,
  b: bold,
  th: bold,
  em: slanted,
  i: slanted,
  u: under,
  a: under,
  s: struck,
  del: struck,
  strike: struck,
  h1: { ...bold, fontSize: 24 },
  h2: { ...bold, fontSize: 20 },
  h3: { ...bold, fontSize: 17 },
  h4: bold,
  h5: bold,
  h6: bold,
}

/** Classes of Quill, the editor in which the answers are written. */
const BY_CLASS: Record<string, Look | undefined> = {
  'ql-size-small': { fontSize: 12 },
  'ql-size-normal': { fontSize: 14 },
  'ql-size-large': { fontSize: 20 },
  'ql-size-huge': { fontSize: 28, lineHeight: 35 },
}

/** Inline elements; all others begin a new line. */
export const INLINE = new Set(
  'a abbr b big cite code del em font i ins kbd label mark q s small span strike strong sub sup u'.split(' '),
)

/**
 * Matches the whole value: a hash with hex digits, an rgb or hsl function, or a single word.
 * `rgb(1, 2, 3)` passes, `url(x)` doesn't.
 */
const COLOUR = /^(#[\da-f]{3,8}|(rgb|hsl)a?\([\d\s.,%/]+\)|[a-z]+)$/i

function readStyle(style = '') {
  const found: Record<string, string> = {}
  for (const entry of style.split(';')) {
    const colon = entry.indexOf(':')
    // Only the first colon separates, so later ones stay in the value, and entries without a name
    // are skipped. `Color: RED` is stored as `color` with the value `RED`; a repeated property
    // keeps its last value.
    if (colon > 0) found[entry.slice(0, colon).trim().toLowerCase()] = entry.slice(colon + 1).trim()
  }
  return found
}
const colourOf = (text = '') => (COLOUR.test(text) ? text : undefined)

/** The text styles of an element, by its name, classes and `style` attribute. */
export function lookOfRun(name: string, { class: classes = '', style }: Record<string, string>): Look {
  // In the result below, later entries win: the tag comes first, then the classes, then the
  // `style` attribute. An h1 with `ql-size-huge` gets size 28 instead of 24 but stays bold.
  const { color, 'background-color': background } = readStyle(style)
  return {
    ...BY_TAG[name],
    ...Object.assign({}, ...classes.split(/\s+/).map((one) => BY_CLASS[one])),
    ...(colourOf(color) && { color }),
    ...(colourOf(background) && { backgroundColor: background }),
  }
}

const ALIGNED = ['right', 'center', 'justify'] as const

export function alignOf({ class: classes = '', style }: Record<string, string>) {
  // Quill's class takes precedence over `text-align`. A value that isn't in `ALIGNED` gives
  // undefined, and `readHtml` then keeps the alignment from around the element.
  const wanted = /ql-align-(\w+)/.exec(classes)?.[1] ?? readStyle(style)['text-align']
  return ALIGNED.find((one) => one === wanted)
}

/** Line height and margins of paragraphs, by element. */
const heading = { lineHeight: 30, marginTop: 5, marginBottom: 5 }
const PARAGRAPHS: Record<
  string,
  { lineHeight: number; marginTop?: number; marginBottom?: number } | undefined
> = {
  p: { lineHeight: 20, marginTop: 5 },
  li: { lineHeight: 20, marginBottom: 10 },
  pre: { lineHeight: 20, marginTop: 5 },
  ...Object.fromEntries(['h1', 'h2', 'h3', 'h4', 'h5', 'h6'].map((name) => [name, heading])),
}
/**
 * `readHtml` also uses this to decide which elements give a paragraph its tag: a `div` has no
 * entry, so its text keeps the tag from around it.
 */
export const lookOfTag = (name: string) => PARAGRAPHS[name]
