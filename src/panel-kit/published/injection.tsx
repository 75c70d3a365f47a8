import { observer } from 'mobx-react'
import { type ComponentType, createContext, createElement, type ReactNode, useContext } from 'react'
import { keepStatics } from '@/theme/keepStatics'

type Provided = Record<string, unknown>

/** Values that a panel provides to its own components. The app's stores aren't among them. */
export const MobXProviderContext = createContext<Provided>({})

export function Provider({ children, ...provided }: { children?: ReactNode; [name: string]: unknown }) {
  const value = { ...useContext(MobXProviderContext), ...provided }
  return createElement(MobXProviderContext, { value }, children)
}

type Choose = (provided: Provided, props: any) => object | undefined

const byNames =
  (names: string[]): Choose =>
  (provided, props) =>
    Object.fromEntries(names.filter((name) => !(name in props)).map((name) => [name, provided[name]]))

/** The former `inject` of mobx-react: gives a component provided values by name, or those that a function picks. */
export const inject =
  (...wanted: string[] | [Choose]) =>
  <P extends object>(Component: ComponentType<P>): ComponentType<any> => {
    const chooser = typeof wanted[0] === 'function' && wanted[0]
    const choose = chooser || byNames(wanted as string[])
    const Injected = (props: P) =>
      createElement(Component, { ...props, ...choose(useContext(MobXProviderContext), props) })
    // Renders again when observables change that the function reads.
    return keepStatics(chooser ? observer(Injected) : Injected, Component)
  }
