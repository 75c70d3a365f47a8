import { observer } from 'mobx-react'
import { useLayoutEffect, useRef } from 'react'
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  View,
} from 'react-native'
import { spacing } from '@/theme/spacing'
import { AiMessageBubble } from './AiMessageBubble'
import type { AssistantChat } from './chat/AssistantChat'
import type { AiMessageRecord } from './chat/messages'
import { Greeter } from './Greeter'

interface Props {
  chat: AssistantChat
  /** Height of the input line that floats over the end of the list. */
  covered: number
  onDiscover: (message: AiMessageRecord) => void
}

const NEAR_END = 60
/** Space between the last message and the input line. */
const END_SPACE = 28

/** Keeps the list scrolled to its end while it grows, until somebody scrolls up to read. */
function useEndInSight(messages: AiMessageRecord[], isAnimated: boolean) {
  const list = useRef<ScrollViewInstance>(null)
  const isFollowing = useRef(false)
  const offset = useRef(0)
  useLayoutEffect(() => {
    // Without other messages people read the greeting from its beginning: the list doesn't scroll to its end.
    isFollowing.current = messages.length > 1
  }, [messages])
  const follow = () => {
    if (isFollowing.current) list.current?.scrollToEnd({ animated: isAnimated })
  }
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent
    const isNear = contentSize.height - layoutMeasurement.height - contentOffset.y < NEAR_END
    if (isNear || contentOffset.y < offset.current) isFollowing.current = isNear
    offset.current = contentOffset.y
  }
  return { ref: list, onScroll, onContentSizeChange: follow, onLayout: follow }
}

const GROUP_SIZE = 10

const inGroups = (messages: AiMessageRecord[]) =>
  Array.from({ length: Math.ceil(messages.length / GROUP_SIZE) }, (_, i) =>
    messages.slice(i * GROUP_SIZE, (i + 1) * GROUP_SIZE),
  )

export const MessageList = observer(function MessageList({ chat, covered, onDiscover }: Props) {
  return (
    <ScrollView
      {...useEndInSight(chat.messages, chat.isSending)}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      style={styles.list}
      contentContainerStyle={styles.content}
    >
      <Greeter />
      {inGroups(chat.messages).map((group, index) => (
        <View key={index} style={styles.group}>
          {group.map((message, place) => (
            <AiMessageBubble key={message.id + place} chat={chat} message={message} onDiscover={onDiscover} />
          ))}
        </View>
      ))}
      {/* A view instead of padding: browsers don't report a change of padding, so the list wouldn't scroll. */}
      <View style={{ height: covered + END_SPACE }} />
    </ScrollView>
  )
})

const styles = StyleSheet.create({
  // Lets browsers skip groups out of sight, which they would draw again with every character of an answer.
  group: Platform.select({
    web: { contentVisibility: 'auto', containIntrinsicSize: 'auto 1200px' } as object,
    default: {},
  }),
  list: { flex: 1 },
  content: {
    paddingHorizontal: spacing.side,
    // In a flex column browsers lay out all children again when one of them grows.
    ...(Platform.OS === 'web' && { display: 'block' as 'flex' }),
  },
})
