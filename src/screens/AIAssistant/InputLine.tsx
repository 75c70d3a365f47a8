/*
 * Takes questions as text or speech, with a button that switches between the two. chat.mode
 * decides which controls are mounted, and the typed text lives in chat.input, so it outlasts the
 * field when somebody switches to voice and back. Sending and switching are blocked by the state
 * of chat and voice, which the observers read directly.
 */
import { observer } from 'mobx-react'
import { useEffect, useRef } from 'react'
import {
  ActivityIndicator,
  Keyboard,
  Platform,
  type TextInputInstance,
  TouchableOpacity,
  View,
} from 'react-native'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { Drawing } from '@/components/pictures/SvgIcon'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { type AssistantChat, MAX_QUESTION_LENGTH } from './chat/AssistantChat'
import { VoiceHoldButton } from './voice/VoiceHoldButton'
import type { VoiceInput } from './voice/VoiceInput'

interface Props {
  chat: AssistantChat
  voice: VoiceInput
  /**
   * Carries no text: the question is in chat.input.
   */
  onSend: () => void
}

/** Milliseconds: phones don't open the keyboard for a field that has only just appeared. */
const FOCUS_DELAY = 80

const Field = observer(function Field({ chat }: { chat: AssistantChat }) {
  const styles = sheet.useDynamicStyle()
  const field = useRef<TextInputInstance>(null)
  // Runs once for each mounted field, so wantsFocus counts only at that moment. Coming back from
  // voice mounts a new field and asks again. The cleanup drops the timer if the field goes away
  // within the 80 ms.
  useEffect(() => {
    if (!chat.wantsFocus) return
    const timer = setTimeout(() => field.current?.focus(), FOCUS_DELAY)
    return () => clearTimeout(timer)
  }, [])
  return (
    <PlainTextInput
      inputRef={field}
      {...testID('QUESTION')}
      accessibilityLabel={translate('输入问题')}
      multiline
      numberOfLines={1}
      maxLength={MAX_QUESTION_LENGTH}
      value={chat.input}
      onChangeText={chat.setInput}
      style={styles.field}
    />
  )
})

const ModeToggle = observer(function ModeToggle({ chat, voice }: Omit<Props, 'onSend'>) {
  const styles = sheet.useDynamicStyle()
  // Switching during a recording would unmount VoiceHoldButton in the middle of its work, so the
  // stage must be idle.
  const disabled = chat.isSending || voice.stage !== 'idle'
  const colour = DynamicColors.titleTextColor.useDynamicValue()
  // Picture and label show the mode a tap leads to, not the current one: the microphone while
  // typing, the keypad while speaking.
  const isTyping = chat.mode === 'text'
  const toggle = () => {
    // Comes first, because the switch to voice removes the field that the keyboard belongs to.
    Keyboard.dismiss()
    chat.setMode(isTyping ? 'voice' : 'text')
  }
  return (
    <TouchableOpacity
      accessibilityRole="button"
      {...testID('INPUT_MODE')}
      accessibilityLabel={translate(isTyping ? '说话' : '打字')}
      disabled={disabled}
      style={[styles.mode, disabled && styles.resting]}
      onPress={toggle}
    >
      <Drawing
        name={isTyping ? 'AssistantMicrophone' : 'AssistantKeypad'}
        width={24}
        height={24}
        fill={colour}
      />
    </TouchableOpacity>
  )
})

const SendButton = observer(function SendButton({ chat, onSend }: Omit<Props, 'voice'>) {
  const styles = sheet.useDynamicStyle()
  // Spaces and line breaks alone count as no question. Loading another conversation blocks the
  // button too, but only sending turns its picture into a spinner.
  const disabled = chat.isSending || chat.isSwitching || !chat.input.trim()
  return (
    <TouchableOpacity
      accessibilityRole="button"
      {...testID('SEND')}
      accessibilityLabel={translate('SEND')}
      disabled={disabled}
      style={[styles.send, disabled && styles.resting]}
      onPress={onSend}
    >
      {chat.isSending ? (
        <ActivityIndicator size="small" color="#fff" />
      ) : (
        <Drawing name="AssistantSend" width={22} height={22} fill="#fff" />
      )}
    </TouchableOpacity>
  )
})

/** The line at the bottom of the page, for typed and spoken questions. */
export const InputLine = observer(function InputLine({ chat, voice, onSend }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.line}>
      <ModeToggle chat={chat} voice={voice} />
      {chat.mode === 'voice' ? (
        <VoiceHoldButton voice={voice} />
      ) : (
        <>
          <Field chat={chat} />
          <SendButton chat={chat} onSend={onSend} />
        </>
      )}
    </View>
  )
})

/**
 * One line of text makes the field 22 + 2 × 11 = 44 high, the same as the buttons. It grows to 100
 * at most, and flex-end keeps the buttons at the bottom meanwhile. The side margin is 4 smaller to
 * make up for the padding of 4.
 */
const sheet = QStyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 4,
    marginHorizontal: spacing.side - 4,
    marginVertical: 10,
    padding: 4,
    borderRadius: 26,
    backgroundColor: DynamicColors.cardBackgroundColor,
    boxShadow: '0px 4px 16px rgba(120, 72, 40, 0.1)',
  },
  field: {
    flex: 1,
    minWidth: 0,
    minHeight: 44,
    maxHeight: 100,
    paddingVertical: 11,
    paddingHorizontal: 14,
    fontSize: 16,
    lineHeight: 22,
    color: DynamicColors.titleTextColor,
    // Lets the field grow with its text in browsers, as it does on phones anyway.
    ...(Platform.OS === 'web' && ({ fieldSizing: 'content' } as object)),
  },
  mode: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  send: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DynamicColors.tintColor,
  },
  resting: { opacity: 0.5 },
})
