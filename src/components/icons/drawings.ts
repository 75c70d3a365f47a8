/*
 * Merges the drawings of the imported groups into one object, whose keys give the type of the
 * valid names. Where two groups share a name, the one spread later wins.
 */
import { account } from './account'
import { assistant } from './assistant'
import { automation } from './automation'
import { community } from './community'
import { devices } from './devices'
import { help } from './help'
import { light } from './light'
import { rooms } from './rooms'
import { scenes } from './scenes'
import { settings } from './settings'
import { wallet } from './wallet'

/** All drawings by name, in the notation of shapes.ts. */
export const svgDrawings = {
  ...rooms,
  ...scenes,
  ...devices,
  ...automation,
  ...account,
  ...light,
  ...wallet,
  ...settings,
  ...assistant,
  ...help,
  ...community,
}

export type DrawingName = keyof typeof svgDrawings
