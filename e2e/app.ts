import { resolve } from 'node:path'
import { test as base, expect, type Page } from '@playwright/test'
import { accounts, DEMO_PHONE } from '../sandbox/accounts.ts'
import { codes } from '../sandbox/resources/codes.ts'
import { terms } from '../sandbox/resources/terms.ts'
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

/** What a phone keeps, before the app's next start on it. */
export const withStored = (page: Page, entries: Record<string, string>) =>
  page.addInitScript((kept) => {
    // Once: what the app stores later stays.
    const mark = `prepared ${Object.keys(kept)}`
    if (sessionStorage.getItem(mark)) return
    sessionStorage.setItem(mark, '1')
    for (const [key, value] of Object.entries(kept)) localStorage.setItem(key, value)
  }, entries)

/** The app starts with the terms agreed to and somebody logged in. */
export async function loggedIn(page: Page, { world }: Sandbox, phone = DEMO_PHONE) {
  const people = accounts(world)
  const { uid = '' } = people.byPhone(phone) ?? {}
  const { token, refreshToken, createdAt, expiredAt } = people.open(uid)
  terms(world).signed.set(uid, terms(world).version)
  const record = { token, uid, refreshToken, createdAt: `${createdAt}`, expiredAt: `${expiredAt}` }
  await withStored(page, { firstUseAppKey: '1', ...record })
}

/** Asks for a code and types it, or another one. */
export async function logIn(page: Page, { world }: Sandbox, phone: string, wrong = false) {
  await page.getByTestId('ACCOUNT').fill(phone)
  await page.getByTestId('CODE_BUTTON').click()
  await expect.poll(() => codes(world).last(`+86${phone}`)).toBeTruthy()
  const { code } = codes(world).last(`+86${phone}`)!
  await page.getByTestId('CODE').fill(wrong ? (code === '1234' ? '4321' : '1234') : code)
}

export { expect }
