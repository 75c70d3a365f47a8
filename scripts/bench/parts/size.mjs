// The size of the scripts that a browser loads before the first screen; overlays, languages and large tables follow in
// other files.
import { readFileSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { cache } from '../../lib.mjs'
import { show } from '../measure.mjs'

const web = join(cache, 'web')
const files = [...readFileSync(join(web, 'index.html'), 'utf8').matchAll(/src="([^"]+\.js)"/g)]
const bytes = files.reduce((sum, [, file]) => sum + statSync(join(web, file)).size, 0)
show('first files of the browser version', bytes / 1024, 'KB')
