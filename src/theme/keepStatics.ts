const REACT_OWN = ['$$typeof', 'type', 'compare', 'render', 'displayName', 'defaultProps', 'contextType']

/** Gives a wrapper the class-level members of the screen in it, such as its header options. */
export function keepStatics<W extends object>(wrapper: W, component: object): W {
  for (const [name, value] of Object.entries(component)) {
    if (!REACT_OWN.includes(name)) Object.assign(wrapper, { [name]: value })
  }
  return wrapper
}
