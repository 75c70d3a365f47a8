import type { ReactNode } from 'react'

const React: typeof import('react') = require('react')

/** Panels also give function components `defaultProps`, which React by now reads of classes alone. */
function createElement(type: any, given?: object | null, ...children: ReactNode[]) {
  const { defaultProps } = type ?? {}
  if (!defaultProps || type.prototype?.isReactComponent) return React.createElement(type, given, ...children)
  const wanted = Object.entries(given ?? {}).filter(([, value]) => value !== undefined)
  return React.createElement(type, { ...defaultProps, ...Object.fromEntries(wanted) }, ...children)
}

export const react = { ...React, createElement }
