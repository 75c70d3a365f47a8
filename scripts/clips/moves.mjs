/** All clips last as long. */
export const SECONDS = 3

const steps = (given) => {
  const whole = [...given]
  if (whole[0][0] > 0) whole.unshift([0, whole[0][1]])
  if (whole.at(-1)[0] < 1) whole.push([1, whole.at(-1)[1]])
  const list = (at) => whole.map((step) => step[at]).join(';')
  const splines = Array(whole.length - 1)
    .fill('.4 0 .2 1')
    .join(';')
  return `values="${list(1)}" keyTimes="${list(0)}" calcMode="spline" keySplines="${splines}" dur="${SECONDS}s" fill="freeze"`
}

/** Brings a shape from one state to the next: [part of the clip's time, state] … */
const change = (attribute, ...states) => `<animate attributeName="${attribute}" ${steps(states)}/>`
const shift = (type, ...states) =>
  `<animateTransform attributeName="transform" type="${type}" ${steps(states)}/>`

export const moved = (shape, ...states) => `<g>${shift('translate', ...states)}${shape}</g>`
export const turned = (shape, ...states) => `<g>${shift('rotate', ...states)}${shape}</g>`
export const scaled = (shape, ...states) => `<g>${shift('scale', ...states)}${shape}</g>`
export const faded = (shape, ...states) => `<g opacity="0">${change('opacity', ...states)}${shape}</g>`

const round = (values, seconds, ahead) =>
  `values="${values}" dur="${seconds}s" begin="-${ahead * seconds}s" repeatCount="indefinite"`

/** What goes on and on; the time of a round divides the clip's. It may be a part of a round ahead. */
export const pulse = (attribute, values, seconds, ahead = 0) =>
  `<animate attributeName="${attribute}" ${round(values, seconds, ahead)}/>`
export const flow = (shape, values, seconds, { type = 'translate', ahead = 0 } = {}) =>
  `<g><animateTransform attributeName="transform" type="${type}" ${round(values, seconds, ahead)}/>${shape}</g>`

export const at = (x, y, shape, scale = 1) =>
  `<g transform="translate(${x} ${y}) scale(${scale})">${shape}</g>`
export const use = (name, more = '') => `<use href="#${name}" ${more}/>`
export const all = (...shapes) => shapes.join('')
