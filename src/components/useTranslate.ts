import { translate } from '@/config/i18n/translate'
import { useStores } from '@/stores/context'

/** `translate` for an observer that stands while the language changes: it redraws with the new one. */
export function useTranslate() {
  void useStores().language.key
  return translate
}
