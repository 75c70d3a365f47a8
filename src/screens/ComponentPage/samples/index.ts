import type { ComponentType } from 'react'
import * as babies from './babies'
import * as buttons from './buttons'
import * as cards from './cards'
import * as charts from './charts'
import * as colours from './colours'
import * as connection from './connection'
import * as deviceVideos from './deviceVideos'
import * as fonts from './fonts'
import * as help from './help'
import * as icons from './icons'
import * as inputs from './inputs'
import * as largeTitle from './largeTitle'
import * as lists from './lists'
import * as nearbyDevices from './nearbyDevices'
import * as overlays from './overlays'
import * as panelForms from './panelForms'
import * as panelKit from './panelKit'
import * as pickers from './pickers'
import * as small from './small'
import * as tabs from './tabs'

/** One file for each group of components, which exports its `title` and a `Sample`. */
export const samples: { title: string; Sample: ComponentType }[] = [
  colours,
  fonts,
  buttons,
  inputs,
  cards,
  icons,
  small,
  pickers,
  tabs,
  lists,
  largeTitle,
  nearbyDevices,
  overlays,
  connection,
  charts,
  babies,
  panelForms,
  deviceVideos,
  help,
  panelKit,
]
