/** Pages in a storage bucket are shown by its website; the bucket itself would offer them as downloads. */
export const changeWebsiteUrl = (address: string) =>
  address
    .split('.')
    .map((piece) => (piece === 'cos' ? 'cos-website' : piece))
    .join('.')

/** The terms are written in Chinese and in English. */
export const termsLanguage = (key: string) => (key.startsWith('zh') ? 'zh' : 'en')
