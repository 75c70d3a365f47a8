// Replaces react-native-web's createDOMProps (metro.config.js), for people who use the keyboard or a screen reader.

// With `/index.js` for the same reason as in browserText.ts.
const Original = require('react-native-web/dist/modules/createDOMProps/index.js').default

/** Roles that the space bar has to press, too: react-native-web only does that for buttons. */
const CHOICES = ['checkbox', 'menuitem', 'option', 'radio', 'switch', 'tab']

const pressedBySpace = (onKeyDown?: (event: KeyboardEvent) => void) => (event: KeyboardEvent) => {
  onKeyDown?.(event)
  if (event.key !== ' ' || event.repeat) return
  // Otherwise the browser scrolls the page.
  event.preventDefault()
  ;(event.currentTarget as HTMLElement).click()
}

/** The attributes of an element. */
export default function createProps(...given: unknown[]) {
  const props = Original(...given)
  // What is hidden from screen readers can't be focused either.
  if (props['aria-hidden']) props.inert = true
  // Phones have selected buttons, browsers have pressed ones.
  if (props.role === 'button' && 'aria-selected' in props) {
    props['aria-pressed'] = props['aria-selected']
    delete props['aria-selected']
  }
  if (CHOICES.includes(props.role) && props.onClick) props.onKeyDown = pressedBySpace(props.onKeyDown)
  return props
}
