// Stands in for the screen kit's own file in browsers, as browserText.ts does.

// By its file: the bundler has one answer for a name, and everybody else's is this module.
const Original = require('react-native-web/dist/modules/createDOMProps/index.js').default

/** The attributes of an element. */
export default function createProps(...given: unknown[]) {
  const props = Original(...given)
  // What nobody hears is out of the keyboard's reach, too.
  if (props['aria-hidden']) props.inert = true
  // Phones have selected buttons, browsers have pressed ones.
  if (props.role === 'button' && 'aria-selected' in props) {
    props['aria-pressed'] = props['aria-selected']
    delete props['aria-selected']
  }
  return props
}
