/** Browsers need no root view for gestures, so that the library is only loaded with pages that use it. */
export { View as GestureRoot } from 'react-native'

/** Distance in points from which a press counts as a drag. */
const DRAG = 10

let pressed = { clientX: 0, clientY: 0 }
window.addEventListener('pointerdown', (event) => (pressed = event), true)

/** Browsers also send a click at the end of a drag with the mouse. The keyboard's clicks have a `detail` of 0. */
function dropClickOfDrag(event: MouseEvent) {
  const way = Math.hypot(event.clientX - pressed.clientX, event.clientY - pressed.clientY)
  if (!event.detail || way <= DRAG) return
  event.stopPropagation()
  event.preventDefault()
}
window.addEventListener('click', dropClickOfDrag, true)
