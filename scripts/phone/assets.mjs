// Finds the files of pictures and fonts by the addresses that Metro gives them in the phones' programs.
import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import { root } from '../lib.mjs'

const folder = 'src/assets'

/** Android calls `src/assets/images/add.png` src_assets_images_add, an iPhone file://assets/src/assets/images/add.png. */
const nameOf = (address) =>
  address
    .replace(/^file:\/\/assets\//, '')
    .replace(/\.\w+$/, '')
    .replaceAll('/', '_')
    .replace(/\W/g, '')
    .toLowerCase()

const files = new Map(
  readdirSync(join(root, folder), { recursive: true }).map((name) => [
    nameOf(`${folder}/${name}`),
    join(root, folder, name),
  ]),
)

export const assetFile = (address) => files.get(nameOf(address))
