import { Alert, Linking, Platform } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { settings } from '@/config/settings'

const opens = (address: string) =>
  Linking.openURL(address).then(
    () => true,
    () => false,
  )

/**
 * Opens a note in the Xiaohongshu app, or else as a web page. Browsers can't tell whether the app is installed: they
 * always get the web page.
 */
export async function openXiaohongshuNote(noteId?: string) {
  const id = encodeURIComponent(noteId?.trim() ?? '')
  if (!id) return
  if (Platform.OS !== 'web' && (await opens(`xhsdiscover://item/${id}`))) return
  if (await opens(`${settings.notePages}/discovery/item/${id}`)) return
  Alert.alert(translate('TIPS'), translate('无法打开小红书，请稍后重试'))
}
