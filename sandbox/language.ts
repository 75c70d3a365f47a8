/** The languages of the servers' texts; everybody who prefers another one gets English. */
export type Language = 'zh' | 'en'
export type Words = Record<Language, string>

/** The language for a tag such as "zh-CN" or an `Accept-Language` header; Chinese when there is none. */
export const languageOf = (wish = ''): Language => (/^(zh|\*|$)/i.test(wish) ? 'zh' : 'en')
