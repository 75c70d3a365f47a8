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

  /** Stores a new language and switches to it. If it can't be stored, this rejects and nothing changes. */
  async updateLanguage({ key }: { key: string; name?: string }) {
    await keyValue.setItem('languageKey', key)
    await this.switchTo(key)
  }

  /**
   * At start-up: switches to the stored language, else to the phone's. The phone's is read when this store is created,
   * not here: a browser that is already leaving the page reports English, whatever the phone's language is.
   */
  async restoreLanguage(stored?: string | null) {
    const key = stored ? getLanguageKey(stored) : this.key
    await keyValue.setItem('languageKey', key).catch(() => {})
    await this.switchTo(key)
  }

  setCountry(record: { countryCode: string; phoneCode: string }) {
    this.country = record.countryCode
    this.phoneCode = record.phoneCode
    keyValue.setItem('countryCode', record.countryCode).catch(() => {})
    keyValue.setItem('phoneCode', record.phoneCode).catch(() => {})
  }

  private async switchTo(key: string) {
    await loadLanguage(key)
    runInAction(() => {
      setLocale(key)
      this.key = key
    })
  }
}
