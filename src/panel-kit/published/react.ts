import type { ReactNode } from 'react'

const React: typeof import('react') = require('react')

/**
 * The `defaultProps` of a function component. Panels use them, but React only supports them for classes by now. Those
 * of a component in `memo` are combined with the memo's own.
 */
function defaultsOf(type: any): object | undefined {
  if (!type || type.prototype?.isReactComponent) return undefined
  return type.type ? { ...defaultsOf(type.type), ...type.defaultProps } : type.defaultProps
}

function createElement(type: any, props?: object | null, ...children: ReactNode[]) {
  const defaultProps = defaultsOf(type)
  if (!defaultProps) return React.createElement(type, props, ...children)
  const defined = Object.entries(props ?? {}).filter(([, value]) => value !== undefined)
  return React.createElement(type, { ...defaultProps, ...Object.fromEntries(defined) }, ...children)
}

export const react = { ...React, createElement }
