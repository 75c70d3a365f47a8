const { TestEnvironment } = require('jest-environment-jsdom')

/** Jest environment for tests that send real requests: starts a sandbox, which they find as the global `sandbox`. */
module.exports = class extends TestEnvironment {
  async setup() {
    await super.setup()
    const load = (name) => import(`../sandbox/${name}.ts`)
    const { startSandbox } = await load('server')
    this.sandbox = await startSandbox()
    this.dom.reconfigure({ url: this.sandbox.address })
    const { accounts } = await load('accounts')
    const { appliances } = await load('appliances/appliances')
    const { codes } = await load('resources/codes')
    const { sandbox } = this
    Object.assign(this.global, { sandbox, accounts, codes, appliances, fetch, FormData, AbortController })
  }

  async teardown() {
    await this.sandbox?.close()
    await super.teardown()
  }
}
