import { type ComponentType, createContext, createElement, useContext } from 'react'
import { type RootStores, stores } from './registry'

/** The store registry. Some stores are only created when they are first read. */
export const StoresContext = createContext<RootStores>(stores)

export const useStores = () => useContext(StoresContext)

/** Gives a component the named stores as properties; its static members stay reachable. */
export const inject =
  (...names: string[]) =>
  <P extends object>(component: ComponentType<P>): ComponentType<any> => {
    const Injected = (props: P) => {
      const all = useStores() as unknown as Record<string, unknown>
      const given = Object.fromEntries(names.map((name) => [name, all[name]]))
      return createElement(component, { ...given, ...props })
    }
    return Object.assign(Injected, component, {
      displayName: `inject(${component.displayName ?? component.name})`,
    })
  }
