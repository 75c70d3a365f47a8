/*
 * Draws one button for each entry of a table that maps a label to a function which opens an
 * overlay. The share alert and the dialog are mounted here and follow two booleans, while the
 * other entries call the toast service, the stores, the permission helper or `globals`. Whatever a
 * picker gives back is written to `result`, which the disabled button displays.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { DialogModal } from '@/components/layers/DialogModal'
import { ShareAlert } from '@/components/layers/ShareAlert'
import { QrCode } from '@/components/pictures/QrCode'
import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'

export const title = 'Overlays'

const icon = require('@/assets/images/device/defaultSmall.png')
/**
 * The error toast, the alert, the brand toast, the share alert and the QR code all get this text,
 * so shortening it changes what each of them shows.
 */
const LONG =
  '宝宝今天喝奶 120 ml. Die Verbindung zum Gerät wurde unterbrochen, bitte versuchen Sie es erneut.'

/** Most of these overlays are mounted at the app's root. They are opened here as from any screen. */
export function Sample() {
  const { appState, launchMini } = useStore()
  const [dialog, setDialog] = useState(false)
  const [isInviting, setInviting] = useState(false)
  const [result, setResult] = useState('—')

  // A label is also the React key of its button. Entries that go through `globals` use `?.`, so
  // pressing them does nothing while that modal isn't registered.
  const overlays: Record<string, () => void> = {
    'Toast: success': () => Toast.success(translate('AGREED')),
    'Toast: error': () => Toast.error(LONG),
    'Toast: info': () => Toast.info(translate('PLEASE_CHECK_AND_RETRY')),
    Loading: () => {
      Toast.loading()
      // No other code in this sample ends the loading toast. `hide` is passed without its object,
      // so it has to work without `this`.
      setTimeout(Toast.hide, 2000)
    },
    'Loading with a text': () => {
      Toast.loading(translate('压缩中'))
      setTimeout(Toast.hide, 2000)
    },
    Dialog: () => setDialog(true),
    'Alert of the app': () =>
      appState.showAlert(translate('FORGET_PASSWORD'), LONG, [
        { text: translate('CONFIRM'), onClick: appState.hideAlert },
      ]),
    'Permission: camera': () => void PermissionUtil.hasPermission({ key: 'CAMERA' }),
    'Picture or video': () => appState.showAllPicker(({ url, type }) => setResult(`${type} ${url}`)),
    'No network': () => void globals.NetworkModal?.checkNetwork(),
    'Device without an answer': () => globals.deviceNotResponseModal?.show(),
    'Choice of a configuration': async () => {
      const items = ['TAVEMI', '-', 'Schnelle Netzwerkkonfiguration'].map((text) => ({ icon, text }))
      // If the modal isn't registered or returns no item, the chain yields undefined and the text
      // falls back to the initial dash.
      setResult((await globals.selectAppModal?.show(items))?.text ?? '—')
    },
    'Brand toast': () => globals.TavemiToastInstance?.show({ message: LONG }),
    Invitation: () => setInviting(true),
    'Shop prompt': launchMini.showLaunchAlert,
  }
  return (
    <View style={{ gap: 12 }}>
      {Object.entries(overlays).map(([name, show]) => (
        <QButton key={name} text={name} primary onPress={show} />
      ))}
      <QButton text={result} disabled />
      <View style={{ alignSelf: 'center', padding: 20, backgroundColor: '#fff' }}>
        <QrCode text={LONG} size={160} />
      </View>
      <ShareAlert
        visible={isInviting}
        content={LONG}
        onClose={() => setInviting(false)}
        onQrShare={() => setResult('QR')}
      />
      <DialogModal
        visible={dialog}
        title={translate('FORGET_PASSWORD')}
        content={translate('PLEASE_CHECK_AND_RETRY')}
        buttons={[
          { text: translate('CANCEL'), onClick: () => setDialog(false) },
          { text: translate('CONFIRM'), disabled: true },
        ]}
      />
    </View>
  )
}
