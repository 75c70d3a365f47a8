// Replaces react-native-web's StyleSheet (metro.config.js). The original inserts the CSS rules of all styles when their
// module runs; here a style gets its rules when it is first drawn. That saves two thirds of the rules, and a twentieth
// of the processor's work, before the first page is shown.
type Styles = Record<string, object | null | undefined>

// With `/index.js` for the same reason as in browserText.ts.
const Original = require('react-native-web/dist/exports/StyleSheet/index.js').default

/** Styles without CSS rules so far. */
const waiting = new WeakSet<object>()

function prepare(style: unknown) {
  if (Array.isArray(style)) style.forEach(prepare)
  else if (style && waiting.delete(style as object)) Original.create({ style })
}

function resolve(styles: unknown, options?: object) {
  prepare(styles)
  return Original(styles, options)
}

function create(styles: Styles) {
  for (const [name, style] of Object.entries(styles)) {
    // Base styles of react-native-web, which get a CSS class that is made from this name.
    if (name.includes('$raw')) Original.create({ [name]: style })
    else if (style) waiting.add(style)
  }
  return styles
}

export default Object.assign(resolve, Original, { create })
