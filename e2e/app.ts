import { resolve } from 'node:path'
import { test as base, expect } from '@playwright/test'
import { type Sandbox, startSandbox } from '../sandbox/server.ts'

/** Every worker has a sandbox of its own; every flow begins in a new world. */
export const test = base.extend<{ sandbox: Sandbox }, { server: Sandbox }>({
  server: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright asks for the pattern
    async ({}, use) => {
      const server = await startSandbox({
        webRoot: resolve(import.meta.dirname, '..', process.env.APP_CACHE ?? '.cache', 'web'),
      })
      await use(server)
      await server.close()
    },
    { scope: 'worker' },
  ],
  sandbox: async ({ server }, use) => {
    server.reset()
    await use(server)
  },
  baseURL: async ({ server }, use) => use(server.address),
})

export { expect }
