import { makeAutoObservable, runInAction } from 'mobx'
import { getLanguageKey } from '@/config/i18n/locales'
import { loadLanguage, setLocale } from '@/config/i18n/translate'
import { keyValue } from '@/platform/keyValue'
import { phoneCountry } from '@/services/regions'

/** The app's language, and the country that the user chose with its phone prefix. */
export class LanguageStore {
  key = getLanguageKey()
  country = phoneCountry()
  phoneCode = ''

  constructor() {
    setLocale(this.key)
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** Keeps a new language and speaks it; fails, with nothing changed, when it can't be kept. */
  async updateLanguage({ key }: { key: string; name?: string }) {
    await keyValue.setItem('languageKey', key)
    await this.speak(key)
  }

  /**
   * Start-up: the language kept from the last run, else the phone's; spoken even when nothing can be written. A browser
   * that already leaves the page would call any phone English: what it said at first counts.
   */
  async restoreLanguage(stored?: string | null) {
    const key = stored ? getLanguageKey(stored) : this.key
    await keyValue.setItem('languageKey', key).catch(() => {})
    await this.speak(key)
  }

  setCountry(record: { countryCode: string; phoneCode: string }) {
    this.country = record.countryCode
    this.phoneCode = record.phoneCode
    keyValue.setItem('countryCode', record.countryCode).catch(() => {})
    keyValue.setItem('phoneCode', record.phoneCode).catch(() => {})
  }

  private async speak(key: string) {
    await loadLanguage(key)
    runInAction(() => {
      setLocale(key)
      this.key = key
    })
  }
}
