// Builds every panel. One that has changed gets a new stamp, and with it a new address in its product's record.
import { readFileSync, renameSync, writeFileSync } from 'node:fs'
import { addressOf, panelNames, panelRelease } from './build.ts'

const file = new URL('../../settings/sandbox.json', import.meta.url)
const before = readFileSync(file, 'utf8')
let settings = before

for (const name of panelNames) {
  const { templateId, stamp } = await panelRelease(name)
  const address = addressOf(name)
  settings = settings.replaceAll(address, address.replace(/[^/]*$/, `${templateId}.${stamp}.zip`))
}
if (settings !== before) {
  const fresh = new URL('sandbox.json.new', file)
  writeFileSync(fresh, settings)
  renameSync(fresh, file)
}
