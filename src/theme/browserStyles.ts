// Stands in for the screen kit's own file in browsers, as browserText.ts does.
type Styles = Record<string, object | null | undefined>

// By its file: the bundler has one answer for a name, and everybody else's is this module.
const Original = require('react-native-web/dist/exports/StyleSheet/index.js').default

const waiting = new WeakSet<object>()

function prepare(style: unknown) {
  if (Array.isArray(style)) style.forEach(prepare)
  else if (style && waiting.delete(style as object)) Original.create({ style })
}

function resolve(styles: unknown, options?: object) {
  prepare(styles)
  return Original(styles, options)
}

/** A start draws a fourth of the styles that its files name: each becomes a rule of the page when it is first drawn. */
function create(styles: Styles) {
  for (const [name, style] of Object.entries(styles)) {
    // The kit's own base styles are known by their names.
    if (name.includes('$raw')) Original.create({ [name]: style })
    else if (style) waiting.add(style)
  }
  return styles
}

export default Object.assign(resolve, Original, { create })
