/*
 * Walks with an English browser from the consent to the account page and collects leftover Chinese
 * at each stop. `read` fails with the offending texts and the name of the stop, so a report shows
 * what to translate and where.
 */
import type { Page } from '@playwright/test'
import { codes } from '../sandbox/resources/codes.ts'
import { card, expect, openTab, test } from './app.ts'

test.use({ locale: 'en-US' })

/** Chinese that is the same in every language: names, the brackets around terms, the tab of the community. */
const EVERYWHERE = /TAVEMI塔维米|^浏览产品功能$|^发现$/g

/** Chinese in visible texts, labels for screen readers and placeholders. */
const chinese = async (page: Page) => {
  // Runs inside the browser. Taking an element's own text nodes keeps a text from being repeated
  // for each of its ancestors.
  const texts = await page.evaluate(() =>
    [...document.querySelectorAll('body *:not(script, style)')]
      .filter((element) => element.checkVisibility({ visibilityProperty: true }))
      .flatMap((element) => [
        ...[...element.childNodes]
          .filter(({ nodeType }) => nodeType === 3)
          .map((node) => node.nodeValue ?? ''),
        ...['aria-label', 'placeholder'].map((name) => element.getAttribute(name) ?? ''),
      ]),
  )
  // The range covers Chinese punctuation, too, so a lone 。 counts as untranslated.
  return texts.filter((text) => /[\u3000-\u9fff]/.test(text.replace(EVERYWHERE, '')))
}

test('a parent who reads English sees no Chinese on the way to the appliances', async ({ page, sandbox }) => {
  const read = async (what: string) => expect(await chinese(page), what).toEqual([])
  await page.goto(sandbox.address)
  await expect(page.getByTestId('AGREED')).toBeVisible()
  await read('consent')
  await page.getByTestId('AGREED').click()
  await page.getByTestId('CHECK_LICENSE').click()
  await page.getByTestId('ACCOUNT').fill('5035550101')
  await page.getByTestId('CODE_BUTTON').click()
  // The code is read from the world below, and must have been sent by then.
  await expect.poll(() => codes(sandbox.world).sent).toHaveLength(1)
  await read('log-in')
  await page.getByTestId('CODE').fill(codes(sandbox.world).sent[0].code)
  await page.getByText('Next', { exact: true }).click()
  await read('permission')
  await page.getByRole('button', { name: 'Allow', exact: true }).click()

  for (const name of ["Mom's pump", 'Formula maker', 'Bottle sterilizer', 'Night warmer']) {
    await expect(card(page, name)).toBeVisible()
    await read('home')
    await card(page, name).click()
    // Waits for the panel's content; an unfinished page would pass `read` too easily.
    await expect(page.getByText('Off', { exact: true })).toBeVisible()
    await read(name)
    await page.goBack()
  }
  await openTab(page, 'MY')
  await read('my')
  await page.getByText("Lily's mom").click()
  // The number is masked to its first digit and its last four, after the country code.
  await expect(page.getByText('+15****0101')).toBeVisible()
  await read('account')
})
