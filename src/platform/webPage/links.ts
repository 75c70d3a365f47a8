/** Whether a link opens inside the web view. */
export const isPage = (url: string) => /^(https?:|about:)/i.test(url)

/** Whether a link opens in another app, such as the phone's dialler or a payment app. */
export const opensInOtherApp = (url: string, canPay = false) =>
  /^(tel|mailto):/i.test(url) || (canPay && /^(weixin|alipays?):/i.test(url))
