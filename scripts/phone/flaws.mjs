// Finds texts that are cut on a phone, and buttons that can't be pressed there.
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { root } from '../lib.mjs'
import { contentOf, doesScroll, isInput, isText, isWindow, opacityOf, roomIn } from './layout.mjs'

/** Points by which rounding may move an edge. */
const SLACK = 1.5

const textsOf = (language) =>
  JSON.parse(readFileSync(join(root, `src/config/i18n/texts/${language}.json`), 'utf8'))
const own = new Set(['zh', 'en', 'de'].flatMap((language) => Object.entries(textsOf(language)).flat()))
/** Texts with placeholders, such as "Welcome, {{name}}". */
const patterns = [...own]
  .filter((text) => /[^{}]{5}/.test(text.replace(/\{\{.*?\}\}/g, '{}')) && text.includes('{{'))
  .map(
    (text) =>
      new RegExp(
        `^${text
          .split(/\{\{.*?\}\}/)
          .map(RegExp.escape)
          .join('.*')}$`,
      ),
  )
/** The app's own texts have to fit. What people have written may be cut. */
const isOwn = (text) => own.has(text) || patterns.some((pattern) => pattern.test(text))

/** The visible views, each with those around it, the nearest first. */
function* inSight(views, around = []) {
  for (const view of views) {
    const { display, zIndex } = view.props
    // React Navigation keeps the other tabs mounted behind the chosen one.
    if (display === 'none' || opacityOf(view) === 0 || zIndex < 0) continue
    yield [view, around]
    // Of a stack's pages, react-native-screens shows only the last active one.
    const pages = view.children.filter(({ name }) => name === 'RNSScreen')
    const top = pages.findLast(({ props }) => props.activityState === 2)
    const children = view.children.filter((child) => child === top || !pages.includes(child))
    yield* inSight(children, isWindow(view.name) ? [] : [view, ...around])
  }
}

function edgeBeyond(place, room) {
  // A view wholly outside is there on purpose: the next page of a pager, or one that only a picture is taken of.
  if (place.x + place.width <= room.x || place.x >= room.x + room.width) return undefined
  if (place.x < room.x - SLACK) return 'left'
  if (place.y < room.y - SLACK) return 'top'
  if (place.x + place.width > room.x + room.width + SLACK) return 'right'
  if (place.y + place.height > room.y + room.height + SLACK) return 'bottom'
}

function flawOfText(view, around, { screen, size }) {
  const place = screen.placeOf(view.tag)
  const room = roomIn(place)
  if (room.width < 1 || room.height < 1) return 'has no room'
  const text = screen.sizes.text(view, room.width + 0.5)
  if (text.isCut && isOwn(screen.text(view))) return 'is cut'
  if (text.height > place.height + SLACK)
    return `is ${Math.round(text.height - place.height)} points too high`
  const scrolls = around.findIndex(doesScroll)
  const frames = around
    .slice(0, scrolls < 0 ? undefined : scrolls)
    .filter(({ props }) => props.overflow === 'hidden')
  const rooms = frames.map(({ tag }) => screen.placeOf(tag))
  if (scrolls < 0) rooms.push({ x: 0, y: 0, ...size })
  const edge = rooms.map((room) => edgeBeyond(place, room)).find(Boolean)
  return edge && `is cut at the ${edge}`
}

/** A placeholder that is too long: unlike typed text it can't be scrolled. */
function flawOfField(view, { screen }) {
  const { placeholder, text, multiline } = view.props
  if (text || multiline || !isOwn(placeholder)) return undefined
  const { width } = roomIn(screen.placeOf(view.tag))
  const missing = screen.sizes.typed(view).width - width
  return missing > SLACK && `is cut: ${JSON.stringify(placeholder)} lacks ${Math.round(missing)} points`
}

function flawOfButton(view, around, { screen, size, bars }) {
  const place = screen.placeOf(view.tag)
  // The backdrop of a dialog, which closes it.
  if (place.height > size.height / 2) return undefined
  let top = place.y
  let bottom = place.y + place.height
  for (const scroller of around.filter(doesScroll)) {
    const room = screen.placeOf(scroller.tag)
    const content = screen.placeOf(contentOf(scroller)?.tag)
    if (!content) continue
    top += Math.max(0, room.y - content.y)
    bottom -= Math.max(0, content.y + content.height - room.y - room.height)
  }
  if (top < bars.top - SLACK) return 'lies under the bar at the top'
  if (bottom > size.height - bars.bottom + SLACK) return 'lies under the bar at the bottom'
}

/** On iPhones React Native's Switch stands at the left of a column, unless its style has another `alignSelf`. */
const flawOfSwitch = ({ props }) => props.alignSelf === 'flex-start' && 'stands at the left'

export function flawsOf(phone) {
  const { screen } = phone
  const found = new Set()
  for (const [view, around] of inSight([...screen.roots.values()].flat())) {
    if (!screen.placeOf(view.tag)) continue
    const text = screen.text(view).trim()
    const name = JSON.stringify(text.slice(0, 40) || view.props.accessibilityLabel)
    const isButton = view.handle.memoizedProps?.onClick
    const flaw =
      (isText(view.name) && text && flawOfText(view, around, phone)) ||
      (isInput(view.name) && flawOfField(view, phone)) ||
      (/Switch$/.test(view.name) && flawOfSwitch(view)) ||
      (isButton && flawOfButton(view, around, phone))
    if (flaw) found.add(`${name} ${flaw}`)
  }
  return found
}
