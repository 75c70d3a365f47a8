/*
 * Explains a permission in a dialog, at most once within the time a request sets. The caller works
 * it through the ref: `show` reads the stored times and either calls `onClose` at once or stores
 * the new time and opens the dialog. The buttons only call the request's callbacks; closing is
 * left to `hide`.
 */
import { observer } from 'mobx-react'
import { type Ref, useImperativeHandle, useRef, useState } from 'react'
import { Platform } from 'react-native'
import { DialogModal } from '@/components/layers/DialogModal'
import { translate } from '@/config/i18n/translate'
import { keyValue } from '@/platform/keyValue'
import type { PermissionDialog, PermissionDialogRequest } from '@/services/permissions/PermissionUtil'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue } from '@/theme/kit'

type Request = Pick<PermissionDialogRequest, 'title' | 'permissionKey'> & Partial<PermissionDialogRequest>

const RECORD = 'permissionModalRecord'

/** When the dialog of each permission was last shown. Without a readable record it counts as never. */
async function lastShownTimes(): Promise<Record<string, unknown>> {
  try {
    // A missing item becomes an empty record, and so does a stored `null`, because `Object(null)`
    // is `{}`.
    return Object(JSON.parse((await keyValue.getItem(RECORD)) || '{}'))
  } catch {
    return {}
  }
}

/** Says what a permission is for, before the phone asks for it. */
export const PermissionModal = observer(function PermissionModal({ ref }: { ref?: Ref<PermissionDialog> }) {
  const titleColor = title.useDynamicValue()
  const textColor = text.useDynamicValue()
  const [request, setRequest] = useState<Request>()
  const [visible, setVisible] = useState(false)
  // A ref, because `show` must see the current value after its waits, not the one from the render
  // that created it.
  const latest = useRef<Request>(undefined)

  useImperativeHandle(
    ref,
    () => ({
      async show(next: Request) {
        latest.current = next
        const { permissionKey, limit = 0 } = next
        const record = await lastShownTimes()
        const time = record[permissionKey]
        // Shown 30 minutes ago with a limit of 3,600,000 ms, the sum is still 30 minutes ahead, so
        // the dialog stays away. A limit of 0 or a time that isn't a number lets it appear.
        if (limit && typeof time === 'number' && time + limit > Date.now()) {
          next.onClose?.()
          return
        }
        const written = JSON.stringify({ ...record, [permissionKey]: Date.now() })
        // If storing fails, the dialog still opens; it may then just come up again too early.
        await keyValue.setItem(RECORD, written).catch(() => {})
        // The caller may have hidden the dialog meanwhile.
        if (latest.current !== next) return
        setRequest(next)
        setVisible(true)
      },
      hide() {
        // Makes a `show` that is still waiting give up. `request` is kept, so the text doesn't
        // change while the dialog closes.
        latest.current = undefined
        setVisible(false)
      },
    }),
    [],
  )

  const cancel = { text: translate('取消'), onClick: () => request?.onClose?.() }
  const go = {
    text: request?.btnText || translate('去开启'),
    tone: 'main',
    onClick: () => request?.onClick?.(),
  }
  return (
    <DialogModal
      visible={visible}
      // Makes dialogs of a lower level wait: some of them restart the app.
      level={1}
      title={`${request?.title ?? ''}${translate('未开启')}`}
      titleColor={titleColor}
      content={
        <FontText fontFamily="SHL" style={{ fontSize: 14, lineHeight: 22, color: textColor }}>
          {request?.msgs?.[0] || translate('DEFAULT_PERMISSION_TIPS_FEATURE_5')}
        </FontText>
      }
      buttons={Platform.OS === 'ios' ? [go] : [cancel, go]}
    />
  )
})

/**
 * Only the first colour is this dialog's own; the dark one comes from the shared theme.
 */
const title = new QDynamicValue('#101625', DynamicColors.titleTextColor.dark)
const text = new QDynamicValue('#4D4D4D', DynamicColors.subTitleTextColor.dark)
