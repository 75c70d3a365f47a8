// Places views as a phone does, with Yoga, React Native's layout engine.
import Yoga from 'yoga-layout'

export const isText = (name) => /^RCT(Text|Paragraph|SelectableText)$/.test(name)
export const isInput = (name) => /TextInput/.test(name)
/** Modals: drawn over the whole phone, wherever they stand in the page. */
export const isWindow = (name) => /ModalHostView|FullWindowOverlay/.test(name)

export const doesScroll = ({ name }) => /ScrollView/.test(name)
/** The content view of a ScrollView; on iPhones the RefreshControl comes before it. */
export const contentOf = ({ children }) => children.at(-1)

/** Reanimated's own JavaScript runtime doesn't run here: a view that it would fade in counts as visible. */
const isReanimated = ({ handle }) =>
  [handle.return, handle.return?.return]
    .flatMap((part) => [part?.memoizedProps?.style].flat(Number.POSITIVE_INFINITY))
    .some((style) => style?.viewDescriptors)
export const opacityOf = (view) =>
  view.props.opacity === 0 && isReanimated(view) ? undefined : view.props.opacity

const SIDES = ['All', 'Horizontal', 'Vertical', 'Left', 'Top', 'Right', 'Bottom', 'Start', 'End'].map(
  (side) => [side === 'All' ? '' : side, Yoga[`EDGE_${side.toUpperCase()}`]],
)
const PADDED = [Yoga.EDGE_TOP, Yoga.EDGE_RIGHT, Yoga.EDGE_BOTTOM, Yoga.EDGE_LEFT]
/** Yoga has a number for each word, such as ALIGN_FLEX_START. */
const WORDS = {
  flexDirection: 'FLEX_DIRECTION',
  justifyContent: 'JUSTIFY',
  alignItems: 'ALIGN',
  alignSelf: 'ALIGN',
  alignContent: 'ALIGN',
  flexWrap: 'WRAP',
  positionType: 'POSITION_TYPE',
  overflow: 'OVERFLOW',
  display: 'DISPLAY',
}
const SIZES = ['width', 'height', 'minWidth', 'minHeight', 'maxWidth', 'maxHeight', 'flexBasis']
const NUMBERS = ['flex', 'flexGrow', 'flexShrink', 'aspectRatio']
const GAPS = { gap: Yoga.GUTTER_ALL, rowGap: Yoga.GUTTER_ROW, columnGap: Yoga.GUTTER_COLUMN }
/** The sizes of native controls. */
const CONTROLS = {
  AndroidSwitch: { width: 47, height: 27 },
  RCTSwitch: { width: 51, height: 31 },
  AndroidProgressBar: { width: 20, height: 20 },
}
/** Android's own padding of a TextInput, for each side where none of these styles is set. */
const FIELD_PADDING = {
  paddingLeft: [4, 'paddingHorizontal', 'padding'],
  paddingRight: [4, 'paddingHorizontal', 'padding'],
  paddingTop: [10, 'paddingVertical', 'padding'],
  paddingBottom: [11, 'paddingVertical', 'padding'],
}

const setterOf = (name) => `set${name[0].toUpperCase()}${name.slice(1)}`

/** Pixels per point. */
const SCALE = 3
const config = Yoga.Config.create()
config.setUseWebDefaults(false)
config.setPointScaleFactor(SCALE)
config.setErrata(Yoga.ERRATA_ALL)

function applyStyle(box, style) {
  const words = { ...style, positionType: style.position }
  for (const [name, kind] of Object.entries(WORDS)) {
    const value = Yoga[`${kind}_${String(words[name]).replaceAll('-', '_').toUpperCase()}`]
    if (value !== undefined) box[setterOf(name)](value)
  }
  for (const name of [...SIZES, ...NUMBERS]) if (style[name] != null) box[setterOf(name)](style[name])
  for (const [name, gutter] of Object.entries(GAPS)) if (style[name] != null) box.setGap(gutter, style[name])
  for (const [side, edge] of SIDES) {
    const place = style[side ? side.toLowerCase() : 'inset']
    // Some native views have a boolean prop of that name, which is no position.
    if (place != null && place !== true) box.setPosition(edge, place)
    for (const name of ['margin', 'padding']) {
      if (style[name + side] != null) box[setterOf(name)](edge, style[name + side])
    }
    if (style[`border${side}Width`] != null) box.setBorder(edge, style[`border${side}Width`])
  }
}

function within(mode, given, wanted) {
  if (mode === Yoga.MEASURE_MODE_EXACTLY) return given
  return mode === Yoga.MEASURE_MODE_AT_MOST ? Math.min(given, wanted) : wanted
}

/** `phone.measure` says how large a text or field gets in a width. */
function make(node, phone, boxes) {
  const { name, props, children } = node
  const box = Yoga.Node.create(config)
  boxes.set(node, box)
  const isField = isInput(name)
  if (isField && phone.android) {
    for (const [side, [value, ...names]] of Object.entries(FIELD_PADDING)) {
      if ([side, ...names].every((name) => props[name] == null)) applyStyle(box, { [side]: value })
    }
  }
  applyStyle(box, props)
  if (isWindow(name)) applyStyle(box, { position: 'absolute', left: 0, top: 0, ...phone.window })
  const control = CONTROLS[name]
  if (isText(name) || isField || control) {
    box.setMeasureFunc((width, widthMode, height, heightMode) => {
      const room = widthMode === Yoga.MEASURE_MODE_UNDEFINED ? undefined : width
      const own = control ?? phone.measure(node, room)
      return {
        width: within(widthMode, width, Math.ceil(own.width * SCALE) / SCALE),
        height: within(heightMode, height, own.height),
      }
    })
  } else {
    const views = children.filter((child) => child.name !== 'RCTRawText')
    for (const [index, view] of views.entries()) box.insertChild(make(view, phone, boxes), index)
  }
  return box
}

/**
 * Where every view lies, by its tag: `x` and `y` on the screen, `left` and `top` within the view around it, and its
 * padding from the top on clockwise. `scrolled` says how far which view has been scrolled.
 */
export function layOut(views, phone, scrolled) {
  const boxes = new Map()
  const places = new Map()
  const root = Yoga.Node.create(config)
  applyStyle(root, phone.window)
  for (const [index, view] of views.entries()) root.insertChild(make(view, phone, boxes), index)
  root.calculateLayout(undefined, undefined, Yoga.DIRECTION_LTR)
  const read = (node, x, y) => {
    const box = boxes.get(node)
    if (!box) return
    const { left, top, width, height } = box.getComputedLayout()
    const place = isWindow(node.name) ? { x: 0, y: 0 } : { x: x + left, y: y + top }
    const padding = PADDED.map((edge) => box.getComputedPadding(edge))
    places.set(node.tag, { ...place, left, top, width, height, padding })
    const from = scrolled.get(node.tag) ?? { x: 0, y: 0 }
    for (const child of node.children) read(child, place.x - from.x, place.y - from.y)
  }
  for (const view of views) read(view, 0, 0)
  root.freeRecursive()
  return places
}

/** The size of a view without its padding. */
export function roomIn({ width, height, padding: [top, right, bottom, left] }) {
  return { width: width - left - right, height: height - top - bottom }
}
