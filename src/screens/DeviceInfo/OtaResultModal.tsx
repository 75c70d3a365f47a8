/*
 * Maps the state of a firmware update to one dialog with its icon, texts and buttons. It keeps no
 * state of its own: each button only calls a callback, and the dialog disappears once the parent
 * passes an undefined state. Closing is used both for going on with a running update and for
 * giving up after a failure.
 */
import { View } from 'react-native'
import { DialogModal } from '@/components/layers/DialogModal'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { DialogButton } from '@/stores/appState/AppStateStore'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { OtaState } from './FirmwareUpdate'
import { Mark } from './Mark'

interface Props {
  /** Undefined closes the dialog. */
  state?: OtaState
  /**
   * Appears only in the text about a failure.
   */
  version: string
  onClose: () => void
  onRetry: () => void
  onLeave: () => void
  onDone: () => void
}

/** Warns of leaving while an update is running, or tells how the update has ended. */
export function OtaResultModal({ state, version, onClose, onRetry, onLeave, onDone }: Props) {
  const styles = sheet.useDynamicStyle()
  const tint = DynamicColors.tintColor.useDynamicValue()
  // Compared with undefined because UPDATING is 0, so a plain falsy check would hide the warning.
  // The return stands below the hooks, which must run in every render.
  if (state === undefined) return null

  const button = (text: TextKey, onClick: () => void, tone?: 'main'): DialogButton => ({
    text: translate(text),
    onClick,
    tone,
  })
  // All the entries are built and the state picks one: 1 gives the error mark with cancel and
  // retry. The marks are const so that they keep the literal types that Mark accepts.
  const { mark, title, text, buttons } = {
    [OtaState.UPDATING]: {
      mark: 'alert' as const,
      title: translate('正在更新中'),
      text: translate('OTA_TIPS'),
      buttons: [button('取消更新', onLeave), button('继续更新', onClose, 'main')],
    },
    [OtaState.FAIL]: {
      mark: 'error' as const,
      title: translate('更新失败'),
      text: translate('下载出错', { version }),
      buttons: [button('CANCEL', onClose), button('再试一次', onRetry, 'main')],
    },
    [OtaState.SUCCESS]: {
      mark: 'success' as const,
      title: translate('更新成功'),
      text: translate('已更新为最新版本'),
      buttons: [button('CONFIRM', onDone, 'main')],
    },
  }[state]
  return (
    <DialogModal
      visible
      title={
        <View style={styles.head}>
          <View style={styles.disc}>
            <Mark name={mark} size={44} color={tint} />
          </View>
          <FontText fontFamily="SHB" style={styles.title}>
            {title}
          </FontText>
        </View>
      }
      content={<FontText style={styles.text}>{text}</FontText>}
      buttons={buttons}
    />
  )
}

const sheet = QStyleSheet.create({
  head: { alignItems: 'center', gap: 14 },
  disc: {
    width: 84,
    height: 84,
    borderRadius: 42,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: new QDynamicValue('#e9e9ec', '#35312f'),
  },
  title: { fontSize: 18, lineHeight: 26, textAlign: 'center', color: DynamicColors.titleTextColor },
  text: { fontSize: 14, lineHeight: 21, textAlign: 'center', color: DynamicColors.subTitleTextColor },
})
