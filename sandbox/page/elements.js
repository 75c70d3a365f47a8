/**
 * Builds and refreshes the page's elements without a framework. Buttons, fields and folded parts
 * are made through `element`, whose children may be nodes or strings; strings are added as text,
 * not read as HTML. `list` compares entries by their JSON, so it needs plain data whose every
 * relevant change shows there.
 */
export const place = (id) => document.getElementById(id)

export function element(tag, className, ...children) {
  const node = document.createElement(tag)
  if (className) node.className = className
  node.append(...children)
  return node
}

export const folded = (title, ...children) =>
  element('details', '', element('summary', '', title), ...children)

export const press = (label, act, className = '') =>
  Object.assign(element('button', className, label), { onclick: act })

export const text = (content) =>
  Object.assign(element('p', '', content), { style: 'white-space: pre-wrap; overflow-wrap: anywhere' })

export const select = (ariaLabel, choices, chosen, choose) => {
  const options = choices.map(([value, label]) => new Option(label, value, false, value === chosen))
  const node = element('select', '', ...options)
  return Object.assign(node, { ariaLabel, onchange: () => choose(node.value) })
}

export const input = (type, value, ariaLabel) =>
  Object.assign(element('input'), { type, ariaLabel, [type === 'checkbox' ? 'checked' : 'value']: value })

export function ticked(box, label) {
  box.style.cssText = 'width: 20px; min-height: 20px; flex: none'
  const node = element('label', 'row', box, label)
  node.style.alignItems = 'center'
  return node
}

/**
 * Redraws a list. An entry that hasn't changed keeps its element: so a button stays under the pointer, unfolded parts
 * stay open, and only new entries are animated.
 */
export function list(parent, entries, draw) {
  // A child that `list` didn't draw has no `drawnFrom`, matches no entry and is removed below.
  const former = new Map([...parent.children].map((node) => [node.drawnFrom, node]))
  const nodes = entries.map((entry) => {
    const drawnFrom = JSON.stringify(entry)
    return former.get(drawnFrom) ?? Object.assign(draw(entry), { drawnFrom })
  })
  for (const node of [...parent.children]) if (!nodes.includes(node)) node.remove()
  nodes.forEach((node, i) => {
    // Outdated nodes are already gone, so going from a, b, c to b, c moves nothing. Only new or
    // reordered nodes are inserted.
    if (parent.children[i] !== node) parent.insertBefore(node, parent.children[i] ?? null)
  })
}
