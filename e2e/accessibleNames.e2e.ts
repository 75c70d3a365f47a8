import { createRequire } from 'node:module'
import type { Page } from '@playwright/test'
import { pages as table } from '../src/navigation/routes.ts'
import { expect, openComponents, openHome, openTab, test, withAllFeatures, withAnyPage } from './app.ts'

const AXE = createRequire(import.meta.url).resolve('axe-core/axe.min.js')
const RULES = [
  'button-name',
  'link-name',
  'label',
  'aria-input-field-name',
  'aria-toggle-field-name',
  'aria-command-name',
  'image-alt',
  'aria-required-attr',
  'aria-allowed-attr',
  'aria-hidden-focus',
  'aria-dialog-name',
  'empty-heading',
  'nested-interactive',
]

/** The elements that have no name or state for screen readers. */
const nameless = (page: Page) =>
  page.evaluate(async (rules) => {
    const { violations } = await (window as any).axe.run(document, { runOnly: rules })
    const found: string[] = violations.flatMap(({ nodes }: any) => nodes.map(({ html }: any) => html))
    // The rules don't look at elements without a role.
    for (const element of document.querySelectorAll('[tabindex="0"]:not([role])')) {
      const isNamed = element.textContent || element.matches('[aria-label], :has([aria-label])')
      if (!isNamed && element.checkVisibility({ visibilityProperty: true })) found.push(element.outerHTML)
    }
    return found.map((html) => html.replace(/ (class|style)="[^"]*"/g, '').slice(0, 200))
  }, RULES)

async function look(page: Page, name: string) {
  await expect(page).toHaveURL(new RegExp(`/${name}$`))
  const touchable = page.locator('[tabindex="0"], button, input, iframe').filter({ visible: true })
  await expect(touchable).not.toHaveCount(0)
  // Opened without its params, a page may load for ever: then it is checked as it is.
  const spinner = page.getByRole('progressbar').filter({ visible: true }).first()
  await spinner.waitFor({ state: 'hidden', timeout: 1000 }).catch(() => {})
  await expect.poll(() => nameless(page), name).toEqual([])
}

test('every button and field of the tabs has a name', async ({ page, sandbox }) => {
  await openHome(page, sandbox)
  await page.addScriptTag({ path: AXE })
  await expect(page.getByTestId('DEVICE_NAME')).toHaveCount(5)
  await look(page, 'HomeStack')
  await openTab(page, 'COMMUNITY')
  await expect(page.getByTestId('POST_19')).toBeVisible()
  await look(page, 'CommunityStack')
  await openTab(page, 'MY')
  await look(page, 'My')
})

// Tabs and panels aren't pages of their own; pages about one appliance close at once when they are opened without one.
const LEAVING = ['DiscoverDevice', 'SoftApLoading', 'NFCLoading', 'DeviceNotification', 'CommunityDetail']
const pages = Object.keys(table).filter(
  (name) => !/Stack$|^Main$|TemplateScreen$/.test(name) && !LEAVING.includes(name),
)
const AT_ONCE = 10
for (let from = 0; from < pages.length; from += AT_ONCE) {
  test(`every button and field has a name: ${pages[from]} and on`, async ({ page, sandbox }) => {
    await withAllFeatures(page)
    const open = await withAnyPage(page, sandbox)
    await page.addScriptTag({ path: AXE })
    for (const name of pages.slice(from, from + AT_ONCE)) {
      await open(name)
      await look(page, name)
      // Returns to the panel by name: on a step back some pages would ask a question.
      await open('TemplateScreen')
      await expect(page).toHaveURL(/TemplateScreen$/)
    }
  })
}

test('every shared component has a name', async ({ page, sandbox }) => {
  await openComponents(page, sandbox)
  await page.addScriptTag({ path: AXE })
  await expect(page.getByTestId('Panel kit')).toBeVisible()
  await expect.poll(() => nameless(page)).toEqual([])
})
