/*
 * Offers four ways to invite somebody and, after copying, a second sheet that shows the text.
 * Choosing a way closes the first sheet, then obtains the text if that way needs one and passes it
 * on. The second sheet depends on `copied` alone, not on `visible`, so it can open after the first
 * has closed. The component must therefore stay mounted while `visible` is false.
 */
import { setStringAsync } from 'expo-clipboard'
import { useState } from 'react'
import { Image, type ImageSourcePropType, TouchableOpacity, View } from 'react-native'
import { CircleCheckBox } from '@/components/rows/CircleCheckBox'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { appLife } from '@/platform/appLife'
import { wechat } from '@/platform/wechat'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { BottomAlert } from './BottomAlert'

interface Props {
  visible: boolean
  /** The text to share, or a function that is called once a way to share is chosen and gives no text on failure. */
  content: string | (() => Promise<string | undefined>)
  /**
   * Called on cancelling and also before any chosen way starts, so it doesn't mean that nothing
   * was shared.
   */
  onClose: () => void
  /** Shows a QR code, for an invited person who is present. */
  onQrShare: () => void
}

/** A sheet with ways to invite somebody: three that send a text, and a QR code. */
export function ShareAlert({ visible, content, onClose, onQrShare }: Props) {
  const styles = sheet.useDynamicStyle()
  /** Text of the dialog after "copy", and whether the clipboard has taken it. */
  const [copied, setCopied] = useState<{ text: string; isTaken: boolean }>()

  // Wraps a way that needs a text into a press handler. The content is requested on each press,
  // not when the sheet opens.
  const withText = (share: (text: string) => unknown) => async () => {
    const text = typeof content === 'string' ? content : await content()
    // Without a text, or with an empty one, nothing is shared and no message appears here; the
    // sheet has closed by then.
    if (text) share(text)
  }
  // The state is set only once the clipboard has answered. A rejected call counts as not taken:
  // the sheet still opens with the selectable text, just without the tick, so that it can be
  // copied by hand.
  const copy = async (text: string) =>
    setCopied({ text, isTaken: await setStringAsync(text).catch(() => false) })
  // The id serves as React key and test ID, so it must be unique. The QR way gets its callback
  // directly, since it needs no text. The message is encoded for its link: "A & B" becomes
  // "A%20%26%20B", as a bare "&" would end the body.
  const ways: [id: string, name: TextKey, icon: ImageSourcePropType, share: () => unknown][] = [
    [
      'WEIXIN',
      'WECHAT',
      require('@/assets/images/share_icon_wechat.png'),
      withText((text) => wechat.shareText(text)),
    ],
    [
      'MESSAGE',
      'MESSAGE',
      require('@/assets/images/share_icon_message.png'),
      withText((text) => appLife.openLink(`sms:1?body=${encodeURIComponent(text)}`)),
    ],
    ['COPY', 'COPY', require('@/assets/images/share_icon_copy.png'), withText(copy)],
    ['QRCODE', '当面分享', require('@/assets/images/share_icon_qr.png'), onQrShare],
  ]
  return (
    <>
      <BottomAlert
        modalType="QModal"
        visible={visible}
        title={translate('选择邀请方式')}
        showConfirm={false}
        onCancel={onClose}
      >
        <View style={styles.ways}>
          {ways.map(([id, name, icon, share]) => (
            <TouchableOpacity
              key={id}
              accessibilityRole="button"
              {...testID(id)}
              style={styles.way}
              onPress={() => {
                // Closing comes first because the text may take a while to arrive; the sheet
                // doesn't wait for it, and can't be used for a second choice meanwhile.
                onClose()
                share()
              }}
            >
              <View style={styles.disc}>
                <Image source={icon} style={{ width: 24, height: 24 }} />
              </View>
              <FontText style={styles.caption}>{translate(name)}</FontText>
            </TouchableOpacity>
          ))}
        </View>
      </BottomAlert>
      <BottomAlert
        modalType="QModal"
        visible={copied !== undefined}
        showConfirm={false}
        cancelText={translate('CLOSE')}
        onCancel={() => setCopied(undefined)}
      >
        {copied?.isTaken && (
          <View style={styles.copied}>
            <CircleCheckBox checked style={{ width: 18 }} />
            <FontText fontFamily="SHB" style={styles.copiedText}>
              {translate('已复制')}
            </FontText>
          </View>
        )}
        <FontText selectable style={styles.content}>
          {copied?.text}
        </FontText>
      </BottomAlert>
    </>
  )
}

/**
 * Each way has `flex: 1` and `minWidth: 0`, so all get the same width and a long caption wraps
 * instead of pushing the others aside.
 */
const sheet = QStyleSheet.create({
  ways: { flexDirection: 'row', paddingHorizontal: 12, paddingTop: 20, paddingBottom: 8 },
  way: { flex: 1, minWidth: 0, alignItems: 'center', gap: 8, paddingVertical: 4 },
  disc: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DynamicColors.tintColor,
  },
  caption: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: DynamicColors.titleTextColor },
  copied: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 8, marginTop: 8 },
  copiedText: { fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  content: {
    marginTop: 16,
    marginHorizontal: 20,
    padding: 14,
    borderRadius: 10,
    fontSize: 14,
    lineHeight: 21,
    color: DynamicColors.titleTextColor,
    backgroundColor: DynamicColors.newCardBackgroundColor,
  },
})
