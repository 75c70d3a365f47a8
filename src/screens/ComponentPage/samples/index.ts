import type { ComponentType } from 'react'
import * as buttons from './buttons'
import * as colours from './colours'
import * as fonts from './fonts'
import * as icons from './icons'
import * as inputs from './inputs'
import * as largeTitle from './largeTitle'
import * as small from './small'

/** One file a group of components; each exports its `title` and a `Sample`. */
export const samples: { title: string; Sample: ComponentType }[] = [
  colours,
  fonts,
  buttons,
  inputs,
  icons,
  small,
  largeTitle,
]
