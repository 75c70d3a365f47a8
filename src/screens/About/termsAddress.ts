/** A storage bucket ("cos") offers its pages as downloads; under its website address they open in the browser. */
export const changeWebsiteUrl = (address: string) =>
  address
    .split('.')
    .map((piece) => (piece === 'cos' ? 'cos-website' : piece))
    .join('.')

/** The terms exist in Chinese and English only. */
export const termsLanguage = (key: string) => (key.startsWith('zh') ? 'zh' : 'en')
