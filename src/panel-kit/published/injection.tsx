import { observer } from 'mobx-react'
import { type ComponentType, createContext, createElement, type ReactNode, useContext } from 'react'
import { keepStatics } from '@/theme/keepStatics'

type Given = Record<string, unknown>

/** What a panel gives its own components. The app's stores are not among it. */
export const MobXProviderContext = createContext<Given>({})

export function Provider({ children, ...given }: { children?: ReactNode; [name: string]: unknown }) {
  const value = { ...useContext(MobXProviderContext), ...given }
  return createElement(MobXProviderContext, { value }, children)
}

type Choose = (given: Given, props: any) => object | undefined

const byNames =
  (names: string[]): Choose =>
  (given, props) =>
    Object.fromEntries(names.filter((name) => !(name in props)).map((name) => [name, given[name]]))

/** Hands a component what is given by these names, or what a function makes of everything that is given. */
export const inject =
  (...wanted: string[] | [Choose]) =>
  <P extends object>(Component: ComponentType<P>): ComponentType<any> => {
    const own = typeof wanted[0] === 'function' && wanted[0]
    const choose = own || byNames(wanted as string[])
    const Injected = (props: P) =>
      createElement(Component, { ...props, ...choose(useContext(MobXProviderContext), props) })
    // What the function reads may change.
    return keepStatics(own ? observer(Injected) : Injected, Component)
  }
