// The screen of a simulated phone: plain nodes that can be read, pressed and typed into.
import { contentOf, isText, isWindow, layOut } from './layout.mjs'
import { typefaces } from './typefaces.mjs'

const TEXT = /^(RCT(Text|Paragraph|SelectableText|VirtualText)|RNSVG(T?Span|Text))$/

export class Screen {
  roots = new Map()
  drawnAt = 0
  /** The fonts that the app has loaded: the address of each one's file, by its name. */
  faces = new Map()
  /** Measures texts (typefaces.mjs). */
  sizes
  /** The scroll offset of each view, by its tag. */
  #scrolled = new Map()
  /** The last result of `layOut`; undefined once a view has changed. */
  #places
  /** The last layout that each `onLayout` was called with, by the view's tag. */
  #reportedPlaces = new Map()
  #layoutTimer
  #handler
  #phone

  constructor({ system, size: window, letterSize }) {
    const android = system === 'android'
    this.sizes = typefaces(this.faces, { android, letterSize })
    const measure = (node, room) => this.sizes[isText(node.name) ? 'text' : 'typed'](node, room)
    this.#phone = { android, window, measure }
  }

  /** React Native's interface to native views, `nativeFabricUIManager`. */
  manager() {
    const withProps = (node, props) => ({ ...node, props: { ...node.props, ...props } })
    return {
      createNode: (tag, name, _, props, handle) => ({ tag, name, props: props ?? {}, handle, children: [] }),
      cloneNode: (node) => ({ ...node }),
      cloneNodeWithNewChildren: (node, children = []) => ({ ...node, children: [...children] }),
      cloneNodeWithNewProps: withProps,
      cloneNodeWithNewChildrenAndProps(node, ...given) {
        const props = given.find((value) => !Array.isArray(value))
        return { ...withProps(node, props), children: [...(given.find(Array.isArray) ?? [])] }
      },
      createChildSet: () => [],
      appendChild: (parent, child) => void parent.children.push(child),
      appendChildToSet: (set, child) => void set.push(child),
      completeRoot: (root, nodes) => {
        this.roots.set(root, nodes)
        this.drawnAt = Date.now()
        this.#places = undefined
        this.#layoutTimer ??= setTimeout(() => this.#callOnLayout())
      },
      registerEventHandler: (handler) => {
        this.#handler = handler
      },
      setIsJSResponder() {},
      setNativeProps() {},
      dispatchCommand: (node, command, [x, y] = []) => {
        if (command === 'scrollTo') this.#scroll(node.tag, { x, y })
        if (command === 'scrollToEnd') this.#scroll(node.tag, { x: 0, y: Number.POSITIVE_INFINITY })
      },
      sendAccessibilityEvent() {},
    }
  }

  /** Where the view with a tag lies (layout.mjs), if it is still there. */
  placeOf(tag) {
    this.#places ??= layOut([...this.roots.values()].flat(), this.#phone, this.#scrolled)
    return this.#places.get(tag)
  }

  /** Calls `onLayout` of the views that are new or have moved. */
  #callOnLayout() {
    this.#layoutTimer = undefined
    for (const node of this.nodes()) {
      const place = node.props.onLayout && this.placeOf(node.tag)
      if (!place) continue
      const { left: x, top: y, width, height } = place
      const layout = `${[x, y, width, height]}`
      if (this.#reportedPlaces.get(node.tag) === layout) continue
      this.#reportedPlaces.set(node.tag, layout)
      this.send(node, 'topLayout', { layout: { x, y, width, height } })
    }
  }

  #scroll(tag, { x, y }) {
    const node = [...this.nodes()].find((one) => one.tag === tag)
    const view = this.placeOf(tag)
    const content = node && this.placeOf(contentOf(node)?.tag)
    if (!content) return
    const most = { x: Math.max(0, content.width - view.width), y: Math.max(0, content.height - view.height) }
    const contentOffset = { x: Math.min(x, most.x), y: Math.min(y, most.y) }
    this.#scrolled.set(tag, contentOffset)
    this.#places = undefined
    const [contentSize, layoutMeasurement] = [content, view].map(({ width, height }) => ({ width, height }))
    setTimeout(() =>
      this.send(node, 'topScroll', { contentOffset, contentSize, layoutMeasurement, zoomScale: 1 }),
    )
  }

  send(node, event, details) {
    this.#handler(node.handle, event, { target: node.tag, ...details })
  }

  *nodes(from = [...this.roots.values()].flat(), parent = undefined) {
    for (const node of from) {
      node.parent = parent
      yield node
      yield* this.nodes(node.children, node)
    }
  }

  text(node) {
    return node.name === 'RCTRawText'
      ? node.props.text
      : node.children.map((child) => this.text(child)).join('')
  }

  texts() {
    const whole = [...this.nodes()].filter(({ name, parent }) => TEXT.test(name) && !TEXT.test(parent?.name))
    return whole.map((node) => this.text(node)).filter((text) => text.trim())
  }

  /** Texts outside of a `Text` component, which crash the app on a phone. */
  strayTexts() {
    const stray = [...this.nodes()].filter(
      ({ name, parent }) => name === 'RCTRawText' && !TEXT.test(parent?.name),
    )
    return stray.map(({ props, parent }) => `${JSON.stringify(props.text)} in ${parent?.name}`)
  }

  /** The last view with that test ID or text: it lies above the others. */
  find(name) {
    return [...this.nodes()].findLast((node) =>
      TEXT.test(node.name) ? this.text(node) === name : node.props.testID === name,
    )
  }

  #need(name) {
    const node = this.find(name)
    if (!node) throw new Error(`There is no "${name}" on the screen`)
    return node
  }

  /** Presses what can be pressed at or around a view, as a screen reader does. */
  press(name) {
    let node = this.#need(name)
    while (node && !node.handle.memoizedProps?.onClick) node = node.parent
    if (!node) throw new Error(`"${name}" can't be pressed`)
    this.send(node, 'topClick')
  }

  /** Closes dialogs by pressing the first button in each: the backdrop, or the answer "no". */
  closeWindows() {
    for (const window of [...this.nodes()].filter(({ name }) => isWindow(name))) {
      const first = [...this.nodes(window.children, window)].find(
        ({ handle }) => handle.memoizedProps?.onClick,
      )
      if (first) this.send(first, 'topClick')
    }
  }

  type(name, text) {
    this.send(this.#need(name), 'topChange', { text, eventCount: text.length })
  }
}
