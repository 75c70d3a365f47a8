// What a measurement of the app begins with and leaves behind.
import { chromium } from '@playwright/test'
import { accounts, DEMO_PHONE } from '../../sandbox/accounts.ts'
import { startSandbox } from '../../sandbox/server.ts'
import { findBrowser } from '../browser.mjs'
import { exportApp } from '../lib.mjs'

/** Gives `measure` a browser, a sandbox with the browser version of the app, and the demo account; or says why there is none. */
export async function withApp(what, measure) {
  const built = await exportApp('web')
  const { path, reason } = await findBrowser()
  if (built.code !== 0 || !path) return console.log(`No ${what} measured: ${reason ?? built.output}`)
  const sandbox = await startSandbox({ webRoot: built.folder })
  const browser = await chromium.launch({ executablePath: path })
  try {
    await measure({ browser, sandbox, uid: accounts(sandbox.world).byPhone(DEMO_PHONE).uid })
  } finally {
    await browser.close()
    await sandbox.close()
  }
}
