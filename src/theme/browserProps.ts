// Stands in for the screen kit's own file in browsers, as browserText.ts does.

// By its file: the bundler has one answer for a name, and everybody else's is this module.
const Original = require('react-native-web/dist/modules/createDOMProps/index.js').default

/** What the keyboard chooses. The kit itself hears the space bar on buttons alone. */
const CHOICES = ['checkbox', 'menuitem', 'option', 'radio', 'switch', 'tab']

const pressedBySpace = (onKeyDown?: (event: KeyboardEvent) => void) => (event: KeyboardEvent) => {
  onKeyDown?.(event)
  if (event.key !== ' ' || event.repeat) return
  // A page would scroll.
  event.preventDefault()
  ;(event.currentTarget as HTMLElement).click()
}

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
  if (CHOICES.includes(props.role) && props.onClick) props.onKeyDown = pressedBySpace(props.onKeyDown)
  return props
}
