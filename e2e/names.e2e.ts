/*
 * Checks that controls have a name for screen readers. The axe script is added to the loaded
 * document, then its naming rules and a search of its own for focusable elements without a role
 * run on one page after another. To reach pages that have no simple way in, a small panel takes
 * the place of the pump's and exposes the app's navigation on the window.
 */
import { createRequire } from 'node:module'
import type { Page } from '@playwright/test'
import { builtPages } from '../src/navigation/routes.ts'
import { card, expect, openComponents, openHome, openTab, test, withPanel } from './app.ts'

/**
 * addScriptTag needs a file path, and an ES module has no require of its own to resolve one.
 */
const AXE = createRequire(import.meta.url).resolve('axe-core/axe.min.js')
const RULES = [
  'button-name',
  'link-name',
  'label',
  'aria-input-field-name',
  'aria-toggle-field-name',
  'aria-command-name',
  'image-alt',
]

/** What can be touched or filled in, but tells nothing to somebody who can't see it. */
const nameless = (page: Page) =>
  page.evaluate(async (rules) => {
    const { violations } = await (window as any).axe.run(document, { runOnly: rules })
    const found: string[] = violations.flatMap(({ nodes }: any) => nodes.map(({ html }: any) => html))
    // Whatever bears no role escapes the rules.
    for (const element of document.querySelectorAll('[tabindex="0"]:not([role])')) {
      // A label on the element or on anything inside it is enough, as is any text.
      const isNamed = element.textContent || element.matches('[aria-label], :has([aria-label])')
      // With visibilityProperty, elements under visibility: hidden count as invisible too and are
      // skipped.
      if (!isNamed && element.checkVisibility({ visibilityProperty: true })) found.push(element.outerHTML)
    }
    // Class and style are cut out and the rest is limited to 200 characters, to keep a failure
    // readable.
    return found.map((html) => html.replace(/ (class|style)="[^"]*"/g, '').slice(0, 200))
  }, RULES)

async function look(page: Page, name: string) {
  // The order matters: first the right page, then no visible progress bar, and only then the
  // names, since a page that is still loading has few controls to find fault with.
  await expect(page).toHaveURL(new RegExp(`/${name}$`))
  await expect(page.getByRole('progressbar').filter({ visible: true })).toHaveCount(0)
  await expect.poll(() => nameless(page), name).toEqual([])
}

/** Leads to any page by its name. */
const PANEL = `({ default: ({ screenProps }) => {
  globalThis.openPage = (name) => screenProps.appNavigation.push(name)
  return null
} })`

test('every button and field of every page has a name', async ({ page, sandbox }) => {
  await withPanel(page, 'com.tavemi.6453w', PANEL)
  await openHome(page, sandbox)
  await page.addScriptTag({ path: AXE })
  // The five names show that the cards are there before the page is judged.
  await expect(page.getByTestId('DEVICE_NAME')).toHaveCount(5)
  await look(page, 'HomeStack')
  await openTab(page, 'MY')
  await look(page, 'My')
  await openTab(page, 'HOME')

  await card(page, '妈妈的吸奶器').click()
  await page.waitForFunction(() => 'openPage' in window)
  // Tabs and panels aren't pages of their own.
  for (const name of builtPages().filter((page) => !/Stack$|^Main$|TemplateScreen$/.test(page))) {
    // Pushing the page inside the app keeps the document, and with it axe and openPage; loading it
    // by address would lose both. goBack then returns to the panel for the next round.
    await page.evaluate((wanted) => (window as any).openPage(wanted), name)
    await look(page, name)
    await page.goBack()
    await expect(page).toHaveURL(/TemplateScreen$/)
  }
})

test('every shared component can bear a name', async ({ page, sandbox }) => {
  await openComponents(page, sandbox)
  await page.addScriptTag({ path: AXE })
  await expect.poll(() => nameless(page)).toEqual([])
})
