/** What a page may show in its own place. */
export const isPage = (url: string) => /^(https?:|about:)/i.test(url)

/** What a page may open beside the app. */
export const opensBeside = (url: string, canPay = false) =>
  /^(tel|mailto):/i.test(url) || (canPay && /^(weixin|alipays?):/i.test(url))
