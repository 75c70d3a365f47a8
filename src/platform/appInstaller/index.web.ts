/*
 * Simulates installing a package in the browser. `download` puts the package into a folder of its
 * own, `install` reads it back from there by the same name and checks its manifest, and
 * `openInstaller` then shows a page on which the user starts the new version or cancels.
 */
import { appLife, inBackground } from '../appLife/index.web'
import { BLUE, element, pageButton, say, visit } from '../browser/otherAppPage'
import { statusOf } from '../browser/systemSettings'
import { files } from '../files'
import { becomeVersion, packageInfo } from '../packageInfo/index.web'
import type { AppInstaller } from './types'

const FOLDER = 'newer-version'

interface Manifest {
  id: string
  signer: string
  version: string
}

/** Reads a package of the sandbox: a manifest, padding and the line "end", without which it isn't complete. */
function readPackage(text: string): Manifest | undefined {
  // The manifest is the first line and "end" has to be the very last: a text that was cut short,
  // or has a line break after "end", gives undefined.
  const lines = text.split('\n')
  return lines.at(-1) === 'end' ? JSON.parse(lines[0]) : undefined
}

function openInstaller(version: string) {
  const title = say('安装更新', 'Install an update')
  return visit(title, { background: '#f3f4f7', padding: '48px 28px 28px' }, (close) => [
    element('strong', { fontSize: '22px' }, title),
    element('p', { flex: '1' }, say(`要更新到 ${version} 吗？`, `Update the app to ${version}?`)),
    pageButton(say('安装', 'Install'), { background: BLUE, color: '#fff' }, () => becomeVersion(version)),
    pageButton(say('取消', 'Cancel'), { background: 'none', color: BLUE, marginTop: '12px' }, close),
  ])
}

export const appInstaller: AppInstaller = {
  hasInstallPermission: async () => statusOf('install') === 'granted',
  openInstallPermissionPage: () => appLife.openSettings(),
  async download(address, name, options) {
    // Former packages go first, so the folder holds one package at most.
    await files.remove(FOLDER)
    await files.download(address, `${FOLDER}/${name}`, options)
  },
  async install(name) {
    const manifest = readPackage(await files.readText(`${FOLDER}/${name}`))
    // An incomplete package has no manifest, so its id is undefined and differs from the app's;
    // `signer` is then not read.
    if (manifest?.id !== packageInfo.bundleId || manifest.signer !== 'makers') return false
    // Not awaited: true means that the installer was opened, not that the user agreed. Meanwhile
    // the app counts as in the background.
    void inBackground(() => openInstaller(manifest.version))
    return true
  },
}
