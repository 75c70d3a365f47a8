/**
 * Short helpers to find and build page elements; `get` expects the id to exist, as it doesn't
 * check.
 */
export const get = (id: string) => document.getElementById(id)!

/** An element with its properties and what is in it. */
export function make<Name extends keyof HTMLElementTagNameMap>(
  name: Name,
  properties: Partial<HTMLElementTagNameMap[Name]> = {},
  ...content: (Node | string)[]
) {
  const element = document.createElement(name)
  // Sets properties, not attributes, hence names such as `className` and `onclick`.
  Object.assign(element, properties)
  element.append(...content)
  return element
}

export const button = (textContent: string, onclick: () => unknown, className = '') =>
  make('button', { type: 'button', textContent, onclick, className })
