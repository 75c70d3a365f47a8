/*
 * Passes values down the React tree by name: `Provider` puts its properties, except `children`,
 * into a context, and a component wrapped by `inject` gets the named ones as properties.
 */
import { type ComponentType, createContext, createElement, type ReactNode, useContext } from 'react'
import { keepStatics } from '@/theme/keepStatics'

/** What a panel gives its own components. The app's stores are not among it. */
const Given = createContext<Record<string, unknown>>({})

/**
 * Providers can be nested: the inner one keeps the outer values and replaces those of the same
 * name.
 */
export function Provider({ children, ...given }: { children?: ReactNode; [name: string]: unknown }) {
  return createElement(Given, { value: { ...useContext(Given), ...given } }, children)
}

export const inject =
  (...names: string[]) =>
  <P extends object>(Component: ComponentType<P>): ComponentType<any> => {
    function Injected(props: P) {
      const given = useContext(Given)
      const found = Object.fromEntries(names.map((name) => [name, given[name]]))
      // The component's own properties come last, so they win over given ones.
      return createElement(Component, { ...found, ...props })
    }
    return keepStatics(Injected, Component)
  }
