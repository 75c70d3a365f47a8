import { useEffect, useState } from 'react'
import { loadLanguage, translate } from '@/config/i18n/translate'

/** `translate` for one language, whichever the app speaks; empty texts until that one is there. */
export function useTextsIn(locale: string) {
  const [loaded, setLoaded] = useState('')
  useEffect(() => {
    void loadLanguage(locale).then(() => setLoaded(locale))
  }, [locale])
  return (key: string) => (loaded === locale ? translate(key, { locale }) : '')
}
