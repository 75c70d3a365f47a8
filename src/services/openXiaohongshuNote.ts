import { Alert, Linking, Platform } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { settings } from '@/config/settings'

const opens = (address: string) =>
  Linking.openURL(address).then(
    () => true,
    () => false,
  )

/** Shows a note in the service's own app, else as a web page. A browser can't tell whether it has the app. */
export async function openXiaohongshuNote(noteId?: string) {
  const id = encodeURIComponent(noteId?.trim() ?? '')
  if (!id) return
  if (Platform.OS !== 'web' && (await opens(`xhsdiscover://item/${id}`))) return
  if (await opens(`${settings.notePages}/discovery/item/${id}`)) return
  Alert.alert(translate('TIPS'), translate('无法打开小红书，请稍后重试'))
}
