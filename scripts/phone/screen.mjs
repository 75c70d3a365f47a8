// What a phone would draw, kept as plain nodes that can be read, pressed and typed into.
const TEXT = /^(RCT(Text|Paragraph|SelectableText|VirtualText)|RNSVG(T?Span|Text))$/

export class Screen {
  roots = new Map()
  drawnAt = 0
  #placed = new Set()
  #handler
  #size

  constructor(size) {
    this.#size = size
  }

  /** The interface by which React draws on a phone. */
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
        setTimeout(() => this.#place())
      },
      registerEventHandler: (handler) => {
        this.#handler = handler
      },
      setIsJSResponder() {},
      setNativeProps() {},
      dispatchCommand() {},
      sendAccessibilityEvent() {},
    }
  }

  /** Tells each new view where it lies, as far as somebody wants to know. */
  #place() {
    const { width, height } = this.#size
    for (const node of this.nodes()) {
      if (!node.props.onLayout || this.#placed.has(node.tag)) continue
      this.#placed.add(node.tag)
      this.send(node, 'topLayout', { layout: { x: 0, y: 0, width, height } })
    }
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

  texts(isWanted = () => true) {
    const whole = [...this.nodes()].filter(({ name, parent }) => TEXT.test(name) && !TEXT.test(parent?.name))
    return whole
      .filter(isWanted)
      .map((node) => this.text(node))
      .filter((text) => text.trim())
  }

  /** Text that isn't within a text ends the app on a phone. */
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

  type(name, text) {
    this.send(this.#need(name), 'topChange', { text, eventCount: text.length })
  }
}
