/*
 * Checks each link against both rules: whether it stays in the web view, and whether another app
 * opens it without and with `canPay`. A row with three times false is a link that does nothing.
 */
import { isPage, opensInOtherApp } from './links'

test.each([
  ['https://shop.example/pay', true, false, false],
  ['about:blank', true, false, false],
  ['TEL:10086', false, true, true],
  ['weixin://wap/pay?x=https://a', false, false, true],
  ['alipays://platformapi', false, false, true],
  ['intent://scan#Intent;end', false, false, false],
  ['javascript:alert(1)', false, false, false],
])('%s', (url, stays, opens, opensInShop) => {
  expect([isPage(url), opensInOtherApp(url), opensInOtherApp(url, true)]).toEqual([stays, opens, opensInShop])
})
