/*
 * Builds the assistant's screen around one `AssistantChat`, which the top bar, the message list,
 * the input line, the sheet and the drawer all share. As an `observer` the screen renders again
 * when the chat's or user's observable state that it reads changes. A question goes from the input
 * line through `send` to `chat.ask`, together with the user's role. Leaving the screen while an
 * answer is awaited keeps the chat for the next visit; otherwise the chat is closed.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { ActivityIndicator, Keyboard, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useKeyboardTop } from '@/components/hooks/useKeyboardTop'
import { Picture } from '@/components/pictures/Picture'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { identityToUserRole } from '@/services/assistant/assistant'
import { useStore } from '@/stores/context'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { ConversationDrawer } from './ConversationDrawer'
import { AssistantChat, keepChat, takeKeptChat } from './chat/AssistantChat'
import type { AiMessageRecord } from './chat/messages'
import { loadConversations } from './conversations'
import { DislikeReasonSheet } from './DislikeReasonSheet'
import { InputLine } from './InputLine'
import { MessageList } from './MessageList'
import { TopBar } from './TopBar'
import { RecordHud } from './voice/RecordHud'
import { useVoiceInput } from './voice/useVoiceInput'

/** The conversation that was left before its answer had come, else a new one, which loads the latest from the server. */
function useChat() {
  // As the initialiser of a state this doesn't run again on later renders, so the screen holds on
  // to the same chat. Called directly in the component, it would create another one with each
  // render.
  const [{ chat, isBack }] = useState(() => {
    const left = takeKeptChat()
    return { chat: left ?? new AssistantChat(), isBack: Boolean(left) }
  })
  useEffect(() => {
    if (!isBack) void chat.resume()
    // `isSending` is read when the screen is left, not when it opens, so a question asked in
    // between counts. Exactly one of the two calls is made.
    return () => (chat.isSending ? keepChat(chat) : chat.close())
  }, [])
  return chat
}

/** A chat with the AI assistant, which answers questions about feeding. */
export default observer(function AIAssistant({ navigation }: ScreenProps) {
  const { userState } = useStore()
  const chat = useChat()
  const voice = useVoiceInput(chat)
  const [isDrawerOpen, setDrawerOpen] = useState(false)
  const styles = sheet.useDynamicStyle()
  const tint = DynamicColors.tintColor.useDynamicValue()
  const { top, bottom } = useSafeAreaInsets()
  // Limits the height of the content, so the input line ends above the keyboard. Only without a
  // value here does the line need the bottom inset as padding, since an open keyboard already
  // covers that area.
  const keyboardTop = useKeyboardTop()
  // The line floats over the list, so the list has to be told how much of it is covered. The value
  // is 0 until the first layout and follows the line when it grows.
  const [lineHeight, setLineHeight] = useState(0)
  // The profile (mother, father …) goes with each question.
  useEffect(() => {
    // Nothing waits for this request: a question sent before it ends goes out with the identity
    // that the store has at that moment.
    if (!userState.isKnown) void userState.getUserInfo()
  }, [userState])

  const send = () => {
    Keyboard.dismiss()
    void chat.ask(identityToUserRole(userState.userInfo.identity))
  }
  // Without a keyword the property is left out instead of being set to undefined. The keyword
  // "milk" gives `{ fromAIAssistant: true, searchKeyword: 'milk' }`, an empty one just `{
  // fromAIAssistant: true }`.
  const discover = (message: AiMessageRecord) => {
    const searchKeyword = chat.keywordOf(message)
    const params = { fromAIAssistant: true, ...(searchKeyword && { searchKeyword }) }
    navigation.navigate('Main', { screen: 'CommunityStack', params })
  }
  // The drawer opens without waiting for the list, which is requested again with each opening.
  const openDrawer = () => {
    setDrawerOpen(true)
    void loadConversations()
  }
  return (
    <View style={styles.page}>
      <Picture source={require('@/assets/images/assistant/ground.png')} style={styles.ground} />
      <View style={[styles.content, { paddingTop: top, maxHeight: keyboardTop }]}>
        <TopBar chat={chat} onBack={navigation.goBack} onHistory={openDrawer} />
        <View style={styles.talk}>
          <MessageList chat={chat} covered={lineHeight} onDiscover={discover} />
          {chat.isSwitching && (
            <View style={styles.veil}>
              <ActivityIndicator accessibilityLabel={translate('LOADING')} size="large" color={tint} />
            </View>
          )}
        </View>
        <View
          style={[styles.line, { paddingBottom: keyboardTop ? 0 : bottom }]}
          onLayout={({ nativeEvent }) => setLineHeight(nativeEvent.layout.height)}
        >
          <InputLine chat={chat} voice={voice} onSend={send} />
        </View>
      </View>
      <DislikeReasonSheet chat={chat} />
      <ConversationDrawer chat={chat} open={isDrawerOpen} onClose={() => setDrawerOpen(false)} />
      <RecordHud voice={voice} />
    </View>
  )
})

/**
 * A `QDynamicValue` takes the light value first and the dark one second, so the ground picture has
 * an opacity of 1 or 0.03. `box-none` on the line lets touches beside its children reach the
 * messages underneath.
 */
const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.screenBackgroundGaryColor },
  ground: {
    ...StyleSheet.absoluteFill,
    width: '100%',
    height: '100%',
    // In dark mode the page's background shows through.
    opacity: new QDynamicValue(1, 0.03),
  },
  content: { flex: 1 },
  talk: { flex: 1, minHeight: 0 },
  // Floats over the end of the message list.
  line: { position: 'absolute', right: 0, bottom: 0, left: 0, pointerEvents: 'box-none' },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: new QDynamicValue('rgba(255, 255, 255, 0.5)', 'rgba(0, 0, 0, 0.5)'),
  },
})
