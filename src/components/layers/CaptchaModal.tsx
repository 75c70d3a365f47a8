/*
 * Shows a captcha picture with a text field and hands the typed text to the caller. The modal
 * holds nothing but that text: picture, `loading` and `error` come in as properties, and loading,
 * checking and hiding are up to the owner of the callbacks. The keyboard's done key and the
 * confirm button both go through `submit`. The field is emptied when the text is submitted, when
 * another picture is asked for and when the modal is hidden.
 */
import { observer } from 'mobx-react'
import { useEffect, useRef, useState } from 'react'
import {
  ActivityIndicator,
  Image,
  type TextInputInstance,
  TouchableOpacity,
  useWindowDimensions,
  View,
} from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { QButton } from '@/components/buttons/QButton'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { wholeLayer } from './Backdrop'
import { QModal } from './QModal'

export interface CaptchaModalProps {
  visible: boolean
  /** A data URL, or a JPEG picture as Base64. */
  captchaImage: string
  /**
   * Gets the text without spaces at its ends, and never an empty one. The modal doesn't hide
   * itself afterwards.
   */
  onConfirm: (text: string) => void
  /**
   * Called by the cancel button and by the system's request to close, such as Android's back
   * button. A tap beside the card does nothing.
   */
  onCancel: () => void
  onRefresh: () => void
  /** The picture is being loaded, or the text checked. */
  loading?: boolean
  error?: string
}

/** Asks for the text in a captcha picture, which the caller loads, before the server sends a verification code. */
export const CaptchaModal = observer(function CaptchaModal(props: CaptchaModalProps) {
  const { visible, captchaImage, onCancel, loading = false, error } = props
  const styles = sheet.useDynamicStyle()
  // Resolved here because the spinner, the refresh icon and the placeholder take their colours as
  // properties, not through a style.
  const tint = DynamicColors.tintColor.useDynamicValue()
  const grey = DynamicColors.subTitleTextColor.useDynamicValue()
  // The card takes four fifths of the window but at most 360 points: 312 in a window of 390, and
  // 360 from 450 on.
  const { width } = useWindowDimensions()
  const [text, setText] = useState('')
  // For `onShow`, which focuses the field once the modal is on the screen.
  const input = useRef<TextInputInstance>(null)
  // Text of spaces alone counts as empty: the confirm button stays disabled.
  const code = text.trim()

  // State outlasts the closing as long as the caller goes on rendering the hidden modal, so the
  // next opening would show the old text.
  useEffect(() => {
    if (!visible) setText('')
  }, [visible])

  const submit = () => {
    // The confirm button is disabled in these cases, but the keyboard's done key still gets here.
    if (!code || loading) return
    setText('')
    props.onConfirm(code)
  }
  // Needs no check of `loading`, since its button is disabled then.
  const refresh = () => {
    setText('')
    props.onRefresh()
  }
  // Bare Base64 such as "abc" becomes "data:image/jpeg;base64,abc". An empty string stays empty,
  // and the picture then gets no source at all.
  const uri =
    !captchaImage || captchaImage.startsWith('data:')
      ? captchaImage
      : `data:image/jpeg;base64,${captchaImage}`
  // With `submitBehavior="submit"` the done key leaves the field focused, so the keyboard stays
  // open for another try.
  return (
    <QModal
      visible={visible}
      transparent
      animationType="fade"
      onShow={() => input.current?.focus()}
      onRequestClose={onCancel}
    >
      <View style={styles.screen}>
        <View style={[wholeLayer, { backgroundColor: 'rgba(0,0,0,0.5)' }]} />
        <View style={[styles.card, { width: Math.min(width * 0.8, 360) }]}>
          <FontText accessibilityRole="header" fontFamily="SHB" style={styles.title}>
            {translate('请输入图形验证码')}
          </FontText>
          <View style={styles.row}>
            {loading ? (
              <ActivityIndicator size="large" color={tint} style={styles.picture} />
            ) : (
              <Image source={uri ? { uri } : undefined} resizeMode="contain" style={styles.picture} />
            )}
            <TouchableOpacity
              accessibilityRole="button"
              accessibilityLabel={translate('换一张')}
              disabled={loading}
              style={styles.refresh}
              onPress={refresh}
            >
              <Svg width={24} height={24} viewBox="0 0 24 24">
                <Path
                  d="M19.5 12a7.5 7.5 0 1 1-2.4-5.5M17.5 2.8v4h-4"
                  fill="none"
                  stroke={tint}
                  strokeWidth={1.8}
                  strokeLinecap="round"
                  strokeLinejoin="round"
                />
              </Svg>
            </TouchableOpacity>
          </View>
          <PlainTextInput
            inputRef={input}
            value={text}
            onChangeText={setText}
            onSubmitEditing={submit}
            placeholder={translate('请输入图形验证码')}
            placeholderTextColor={grey}
            maxLength={6}
            autoCapitalize="none"
            autoCorrect={false}
            returnKeyType="done"
            submitBehavior="submit"
            style={styles.input}
          />
          <FontText style={styles.error}>{error}</FontText>
          <View style={styles.row}>
            <QButton
              text={translate('取消')}
              style={[styles.button, styles.cancel]}
              textStyle={styles.cancelText}
              onPress={onCancel}
            />
            <QButton
              text={translate('确认')}
              disabled={!code || loading}
              style={styles.button}
              onPress={submit}
            />
          </View>
        </View>
      </View>
    </QModal>
  )
})

/**
 * The error's text is drawn even without an error: its minimum of 30 points is one line of 18 with
 * 6 above and below, so the card doesn't grow when a short error comes. The spinner shares the
 * picture's style, which keeps the row at 80 points during loading.
 */
const sheet = QStyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  card: { padding: 20, borderRadius: 12, backgroundColor: new QDynamicValue('#fff', '#2c2c2c') },
  title: {
    marginBottom: 16,
    fontSize: 18,
    lineHeight: 26,
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  picture: {
    flex: 1,
    height: 80,
    borderRadius: 8,
    backgroundColor: new QDynamicValue('#f5f5f5', '#3a3a3a'),
  },
  refresh: { width: 44, height: 80, alignItems: 'center', justifyContent: 'center' },
  input: {
    height: 50,
    marginTop: 16,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 8,
    fontSize: 16,
    borderColor: new QDynamicValue('#ddd', '#4a4a4a'),
  },
  error: {
    minHeight: 30,
    paddingVertical: 6,
    fontSize: 12,
    lineHeight: 18,
    color: '#ff4d4f',
  },
  button: { flex: 1, height: 44, marginHorizontal: 0, borderRadius: 22 },
  cancel: { backgroundColor: new QDynamicValue('#f2f2f2', '#3a3a3a') },
  cancelText: { color: DynamicColors.subTitleTextColor },
})
