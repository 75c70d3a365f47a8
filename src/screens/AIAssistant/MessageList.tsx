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
import { rhythm } from '@/theme/rhythm'
import { AiMessageBubble } from './AiMessageBubble'
import type { AssistantChat } from './chat/AssistantChat'
import type { AiMessageRecord } from './chat/messages'
import { Greeter } from './Greeter'

interface Props {
  chat: AssistantChat
  /** So much of its end lies under what floats above it. */
  covered: number
  onDiscover: (message: AiMessageRecord) => void
}

const NEAR_END = 60
/** Between the last message and the line that is written in. */
const ROOM = 28

/** Keeps the end in sight while the list grows, until somebody scrolls up to read. */
function useEndInSight(messages: AiMessageRecord[], isAnimated: boolean) {
  const list = useRef<ScrollViewInstance>(null)
  const isFollowing = useRef(false)
  const offset = useRef(0)
  useLayoutEffect(() => {
    // The greeting is read from its beginning.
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

const GROUP = 10

const inGroups = (messages: AiMessageRecord[]) =>
  Array.from({ length: Math.ceil(messages.length / GROUP) }, (_, i) =>
    messages.slice(i * GROUP, (i + 1) * GROUP),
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
      {/* No padding: a browser doesn't tell when that changes. */}
      <View style={{ height: covered + ROOM }} />
    </ScrollView>
  )
})

const styles = StyleSheet.create({
  // With every character of an answer a browser would draw the whole talk anew, also what is out of sight.
  group: Platform.select({
    web: { contentVisibility: 'auto', containIntrinsicSize: 'auto 1200px' } as object,
    default: {},
  }),
  list: { flex: 1 },
  content: {
    paddingHorizontal: rhythm.side,
    // A browser lays out every child of a flexible column anew when one of them grows.
    ...(Platform.OS === 'web' && { display: 'block' as 'flex' }),
  },
})
