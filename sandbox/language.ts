/** The servers speak two languages; whoever prefers another one gets English. */
export type Language = 'zh' | 'en'
export type Words = Record<Language, string>

/** The one for a language tag or a browser's wish; Chinese when nobody wishes anything. */
export const languageOf = (wish = ''): Language => (/^(zh|\*|$)/i.test(wish) ? 'zh' : 'en')
