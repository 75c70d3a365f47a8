const REACT_OWN = ['$$typeof', 'type', 'compare', 'render', 'displayName', 'defaultProps', 'contextType']

/** Copies the static members of a component, such as `navigationOptions`, to its wrapper. */
export function keepStatics<W extends object>(wrapper: W, component: object): W {
  for (const [name, value] of Object.entries(component)) {
    if (!REACT_OWN.includes(name)) Object.assign(wrapper, { [name]: value })
  }
  return wrapper
}
