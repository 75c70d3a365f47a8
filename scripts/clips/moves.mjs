/** Length of a clip whose frame names no other one. */
export const SECONDS = 3

const steps = (given, seconds) => {
  const whole = [...given]
  if (whole[0][0] > 0) whole.unshift([0, whole[0][1]])
  if (whole.at(-1)[0] < 1) whole.push([1, whole.at(-1)[1]])
  const list = (at) => whole.map((step) => step[at]).join(';')
  const splines = whole
    .slice(1)
    .map((step) => step[2] ?? '.4 0 .2 1')
    .join(';')
  return `values="${list(1)}" keyTimes="${list(0)}" calcMode="spline" keySplines="${splines}" dur="${seconds}s" fill="freeze"`
}

/** Animations of a shape in a clip of so many seconds. Each state is [part of that time, value, easing]. */
export function lasting(seconds) {
  const change = (attribute, ...states) => `<animate attributeName="${attribute}" ${steps(states, seconds)}/>`
  const shift =
    (type) =>
    (shape, ...states) =>
      `<g><animateTransform attributeName="transform" type="${type}" ${steps(states, seconds)}/>${shape}</g>`
  const faded = (shape, ...states) => `<g opacity="0">${change('opacity', ...states)}${shape}</g>`
  return {
    moved: shift('translate'),
    turned: shift('rotate'),
    scaled: shift('scale'),
    leant: shift('skewY'),
    faded,
  }
}
export const { moved, turned, scaled, faded } = lasting(SECONDS)

const round = (values, seconds, ahead) =>
  `values="${values}" dur="${seconds}s" begin="-${ahead * seconds}s" repeatCount="indefinite"`

/**
 * An endless animation. Its `seconds` divide the clip's length, so that it loops; `ahead` is the part of a round at
 * which it begins.
 */
export const pulse = (attribute, values, seconds, ahead = 0) =>
  `<animate attributeName="${attribute}" ${round(values, seconds, ahead)}/>`
export const flow = (shape, values, seconds, { type = 'translate', ahead = 0 } = {}) =>
  `<g><animateTransform attributeName="transform" type="${type}" ${round(values, seconds, ahead)}/>${shape}</g>`

export const at = (x, y, shape, scale = 1) =>
  `<g transform="translate(${x} ${y}) scale(${scale})">${shape}</g>`
export const use = (name, more = '') => `<use href="#${name}" ${more}/>`
export const all = (...shapes) => shapes.join('')
