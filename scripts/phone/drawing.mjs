// Turns a simulated phone's screen into an HTML page, with each view where the phone lays it out.
import { pathToFileURL } from 'node:url'
import { assetFile } from './assets.mjs'
import { isInput, isText, isWindow, opacityOf, roomIn } from './layout.mjs'

/**
 * Ampersands are replaced first; otherwise the one in a freshly written entity would be escaped a
 * second time.
 */
const escaped = (text) => String(text).replaceAll('&', '&amp;').replaceAll('<', '&lt;')
/**
 * Numbers are points and become pixels. Strings such as "50%" pass as they are, and so does
 * undefined, which cssOf then drops.
 */
const px = (value) => (typeof value === 'number' ? `${value}px` : value)

/** React Native gives colours to native views as numbers: opacity, red, green, blue. */
function colourOf(value) {
  // Colours given as words pass unchanged, and so does undefined, so that a view without a colour
  // gets no rule.
  if (typeof value !== 'number') return value
  // Takes the four bytes from the highest down: 0xff000000 gives 255, 0, 0, 0 and so
  // rgba(0,0,0,1). The same colour as a negative number, -16777216, has the same bytes.
  const [alpha, ...rgb] = [24, 16, 8, 0].map((bits) => (value >>> bits) & 255)
  return `rgba(${rgb},${alpha / 255})`
}

/**
 * Leaves out missing and empty values but keeps 0, which `z-index` needs. Double quotes become
 * single ones because the result stands within a style attribute in double quotes.
 */
const cssOf = (rules) =>
  Object.entries(rules)
    .filter(([, value]) => value != null && value !== '')
    .map(([name, value]) => `${name}:${value}`)
    .join(';')
    .replaceAll('"', "'")

const CORNERS = {
  TopLeft: 'top-left',
  TopRight: 'top-right',
  BottomLeft: 'bottom-left',
  BottomRight: 'bottom-right',
}

/**
 * Accepts no transform, one step or a list, and keeps the order of the steps, on which the result
 * depends. Only translations get a unit: translateX 10 becomes translateX(10px), while scale 2
 * stays scale(2).
 */
const turned = (transform) =>
  [transform ?? []]
    .flat()
    .flatMap((step) => Object.entries(step))
    .map(([name, value]) =>
      name === 'matrix' ? `matrix3d(${value})` : `${name}(${/translate/.test(name) ? px(value) : value})`,
    )
    .join(' ')

/**
 * The rules that views of every kind share. The `z-index` is always written: on an absolutely
 * placed element it starts a stacking context, so a child's number counts only among its siblings.
 */
function boxOf(view) {
  const { props } = view
  const rules = {
    background: colourOf(props.backgroundColor),
    'border-radius': px(props.borderRadius),
    overflow: /hidden|scroll/.test(props.overflow) ? 'hidden' : undefined,
    opacity: opacityOf(view),
    'z-index': props.zIndex ?? 0,
    transform: turned(props.transform),
  }
  // These come after `border-radius`, so a corner's own radius wins in CSS. A corner without one
  // gives undefined, which is dropped, and the general radius stays.
  for (const [corner, name] of Object.entries(CORNERS)) {
    rules[`border-${name}-radius`] = px(props[`border${corner}Radius`])
  }
  // A side's own width goes before the general one, even if it is 0: with borderWidth 1 and
  // borderBottomWidth 0, three sides get a line.
  for (const side of ['Top', 'Right', 'Bottom', 'Left']) {
    const width = props[`border${side}Width`] ?? props.borderWidth
    const colour = props[`border${side}Color`] ?? props.borderColor ?? 0xff000000
    if (width)
      rules[`border-${side.toLowerCase()}`] = `${width}px ${props.borderStyle ?? 'solid'} ${colourOf(colour)}`
  }
  return rules
}

const FITS = { contain: 'contain', stretch: 'fill', center: 'none' }

function picture({ props }) {
  // The source may be one object, a list or missing. Of a list the first counts; a missing one
  // ends as an empty address.
  const { uri = '' } = [props.source ?? props.src ?? []].flat()[0] ?? {}
  const file = assetFile(uri)
  const address = file ? pathToFileURL(file) : uri
  const fit = FITS[props.resizeMode] ?? 'cover'
  const whole = 'width:100%;height:100%'
  // What a browser can't load from here, such as an empty address or another scheme, shows as a
  // pale blue box of the same size.
  if (!/^(file|https?|data):/.test(address)) return `<div style="${whole};background:#0af2"></div>`
  if (props.tintColor == null) return `<img src="${address}" style="${whole};object-fit:${fit}">`
  // A tinted picture only lends its shape: it masks a box filled with the tint. Masks don't know
  // the word `fill`, hence the two percentages.
  const mask = `url(${address}) center/${fit === 'fill' ? '100% 100%' : fit} no-repeat`
  return `<div style="${whole};background:${colourOf(props.tintColor)};mask:${mask}"></div>`
}

/**
 * First the SVG element, then the props that it takes over under the same names. Elements not
 * listed here are drawn as their children alone.
 */
const SHAPES = {
  RNSVGPath: ['path', 'd'],
  RNSVGCircle: ['circle', 'cx', 'cy', 'r'],
  RNSVGEllipse: ['ellipse', 'cx', 'cy', 'rx', 'ry'],
  RNSVGRect: ['rect', 'x', 'y', 'width', 'height', 'rx'],
  RNSVGLine: ['line', 'x1', 'y1', 'x2', 'y2'],
  RNSVGGroup: ['g'],
}

function svgOf({ name, props, children }) {
  if (name === 'RNSVGDefs') return ''
  const inner = children.map(svgOf).join('')
  if (!SHAPES[name]) return inner
  const [shape, ...places] = SHAPES[name]
  const paint = (word) => {
    const value = props[word]
    // Null for a word in `propList` means no paint. Otherwise the attribute is left out, and SVG
    // inherits it from the group around.
    if (value == null) return props.propList?.includes(word) ? 'none' : undefined
    if (typeof value !== 'object') return colourOf(value)
    // `currentColor` takes the colour that htmlOf sets on the svg element. Paints without a
    // payload of their own, such as references to gradients, become grey.
    return value.type === 2 ? 'currentColor' : (colourOf(value.payload) ?? 'grey')
  }
  // Line caps arrive as positions in the list: 1 is round. Whatever is missing stays null or
  // undefined and is filtered out below, so SVG's own defaults hold.
  const given = {
    ...Object.fromEntries(places.map((place) => [place, props[place]])),
    fill: paint('fill'),
    stroke: paint('stroke'),
    'fill-opacity': props.fillOpacity,
    'stroke-width': props.strokeWidth,
    'stroke-linecap': ['butt', 'round', 'square'][props.strokeLinecap],
    opacity: props.opacity,
    transform: props.matrix && `matrix(${[...props.matrix].join(' ')})`,
  }
  const words = Object.entries(given).filter(([, value]) => value != null)
  return `<${shape} ${words.map(([word, value]) => `${word}="${value}"`).join(' ')}>${inner}</${shape}>`
}

const letters = (style) => ({
  'font-family': `'${style.fontFamily}',sans-serif`,
  'font-size': px(style.fontSize ?? 14),
  color: colourOf(style.color ?? 0xff000000),
  'letter-spacing': px(style.letterSpacing),
  'text-decoration': style.textDecorationLine,
})

/** The texts within a text, each in its own font. */
function pieces(node, outer) {
  if (node.name === 'RCTRawText') return escaped(node.props.text)
  // The inner text starts from the style around it: within a text of size 20, one that sets only a
  // colour is drawn in that colour at size 20.
  const style = { ...outer, ...node.props }
  const inner = node.children.map((child) => pieces(child, style)).join('')
  return `<span style="${cssOf(letters(style))}">${inner}</span>`
}

const STRIPES = 'repeating-linear-gradient(45deg,#eee 0 10px,#ddd 0 20px)'

/** The HTML page for a `Screen`. Gradients within SVGs are grey there; web pages, videos and cameras are striped. */
export function htmlOf(screen, { width, height }) {
  // The browser needs the app's own fonts for its lines to match the measured ones. Each loaded
  // font has to be among the asset files, as pathToFileURL needs a path.
  const faces = [...screen.faces].map(
    ([name, address]) => `@font-face{font-family:'${name}';src:url(${pathToFileURL(assetFile(address))})}`,
  )

  /** Modals, drawn last: they lie over everything else. */
  const windows = new Set()
  // Places count from the screen's corner, CSS from the inside of the parent's border; `x` and `y`
  // are that inner corner. For a parent at 20 with a border of 2, a child at 30 gets left 8px.
  function view(node, x, y) {
    const place = screen.placeOf(node.tag)
    const { name, props } = node
    if (!place || props.display === 'none') return ''
    // The first visit only notes the window and draws nothing; the loop at the end calls again and
    // then draws it.
    if (isWindow(name) && !windows.has(node)) {
      windows.add(node)
      return ''
    }
    const rules = {
      position: 'absolute',
      'box-sizing': 'border-box',
      left: px(place.x - x),
      top: px(place.y - y),
      width: px(place.width),
      height: px(place.height),
      ...boxOf(node),
    }
    if (props.backgroundImage?.length) rules.background = linear(props.backgroundImage[0])
    let inner = ''
    if (isText(name)) {
      // Phones may end the lines of a text elsewhere than this browser: it gets each line as measured.
      const { lines } = screen.sizes.text(node, roomIn(place).width + 0.5)
      // Only a text without nested ones gets the measured lines, and `pre` keeps the browser from
      // breaking them again. With nested texts each piece keeps its font and the browser breaks
      // the lines.
      const isPlain = node.children.every((child) => child.name === 'RCTRawText')
      Object.assign(rules, letters(props), {
        padding: place.padding.map(px).join(' '),
        'text-align': props.textAlign,
        'line-height': px(props.lineHeight) ?? 1.45,
        'white-space': isPlain ? 'pre' : 'pre-wrap',
      })
      inner = isPlain
        ? escaped(lines.join('\n'))
        : node.children.map((child) => pieces(child, props)).join('')
    } else if (isInput(name)) {
      // An empty text counts as none, here as for the content below, so the placeholder appears in
      // its own colour.
      const color = props.text ? props.color : props.placeholderTextColor
      Object.assign(rules, letters({ ...props, color }), {
        padding: place.padding.map(px).join(' '),
        display: 'flex',
        overflow: 'hidden',
        'white-space': props.multiline ? 'pre-wrap' : 'pre',
        'align-items': props.multiline ? 'start' : 'center',
        'justify-content': { right: 'end', center: 'center' }[props.textAlign],
      })
      inner = escaped(props.text || props.placeholder || '')
    } else if (name === 'RCTImageView') inner = picture(node)
    else if (name.startsWith('RNSVGSvgView')) {
      // Without a view box, one unit of the drawing is one point of the view.
      const { minX = 0, minY = 0, vbWidth = place.width, vbHeight = place.height } = props
      const color = colourOf(props.color ?? props.tintColor ?? 0xff000000)
      const frame = [minX, minY, vbWidth, vbHeight].join(' ')
      inner = `<svg width="100%" height="100%" color="${color}" viewBox="${frame}">${node.children.map(svgOf).join('')}</svg>`
    } else {
      if (/Switch/.test(name)) {
        Object.assign(rules, {
          background: props.on || props.value ? '#4c8' : '#ccc',
          'border-radius': '20px',
        })
      }
      if (/LinearGradient/.test(name)) rules.background = gradient(props)
      // Their content comes from native code that doesn't run here.
      if (/WebView|Video|Camera/.test(name)) rules.background = STRIPES
      const border = (side) => props[`border${side}Width`] ?? props.borderWidth ?? 0
      inner = node.children
        .map((child) => view(child, place.x + border('Left'), place.y + border('Top')))
        .join('')
    }
    return `<div title="${name}" style="${cssOf(rules)}">${inner}</div>`
  }

  const views = [...screen.roots.values()].flat().map((node) => view(node, 0, 0))
  // A loop over a Set also reaches members added meanwhile, so a modal within a modal is drawn
  // too, after the outer one.
  for (const window of windows) views.push(view(window, 0, 0))
  return `<!doctype html><meta charset="utf-8"><style>${faces.join('')}
    body{margin:0;position:relative;width:${width}px;height:${height}px;overflow:hidden;background:#fff;text-rendering:geometricPrecision}</style>${views.join('')}`
}

const linear = ({ direction, colorStops }) =>
  `linear-gradient(${direction.value}deg,${colorStops.map(({ color }) => colourOf(color))})`

function gradient({ colors, locations, startPoint: [x1, y1] = [0.5, 0], endPoint: [x2, y2] = [0.5, 1] }) {
  // atan2 counts from the right, CSS from the top, hence 90 more. The default from [0.5, 0] to
  // [0.5, 1] gives 90 + 90 = 180 degrees: downwards.
  const angle = (Math.atan2(y2 - y1, x2 - x1) * 180) / Math.PI + 90
  // Locations are fractions: 0.25 becomes 25%. Without them the browser spreads the colours
  // evenly.
  const steps = colors.map(
    (colour, index) => `${colourOf(colour)} ${locations ? `${locations[index] * 100}%` : ''}`,
  )
  return `linear-gradient(${angle}deg,${steps})`
}
