/*
 * Draws one chat message as a bubble: a question on the right, or an answer with its text and a
 * row below it. While message.isStreaming is true that row holds the moving dots, and afterwards
 * the buttons, so an answer can be rated or copied only once it has ended. The components are MobX
 * observers that read the message themselves, and none of them keeps a copy of it. Taps leave
 * through chat.rate, chat.setDisliked and onDiscover.
 */
import { setStringAsync } from 'expo-clipboard'
import { observer } from 'mobx-react'
import { TouchableOpacity, View } from 'react-native'
import Animated, { cubicBezier } from 'react-native-reanimated'
import type { DrawingName } from '@/components/icons/drawings'
import { Drawing } from '@/components/pictures/SvgIcon'
import { translate } from '@/config/i18n/translate'
import { Toast } from '@/services/toast'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import type { AssistantChat } from './chat/AssistantChat'
import { type AiMessageRecord, DISCOVERY, discoveryActionOf } from './chat/messages'
import { TypingDots } from './TypingDots'

interface Props {
  chat: AssistantChat
  message: AiMessageRecord
  onDiscover: (message: AiMessageRecord) => void
}

/**
 * Bubbles fade in and rise by a CSS animation. Its transform is gone when it ends: a hundred of them would slow a
 * browser down with every character that is typed out.
 */
const entering = {
  animationName: { from: { opacity: 0, transform: [{ translateY: 20 }] } },
  animationDuration: 400,
  animationTimingFunction: cubicBezier(0.4, 0, 0.2, 1),
} as const

/** The text of an answer: a component of its own, since it rerenders with every character. */
const AnswerText = observer(function AnswerText({ message, onDiscover }: Omit<Props, 'chat'>) {
  const styles = sheet.useDynamicStyle()
  // With a discovery action the text is cut at each DISCOVERY and the cuts become links: 'a' +
  // DISCOVERY + 'b' gives ['a', 'b'], drawn as a, link, b. Without an action the text stays whole,
  // so the same words are then plain text.
  const parts = discoveryActionOf(message) ? message.visibleText.split(DISCOVERY) : [message.visibleText]
  return (
    <FontText testID="ANSWER" style={styles.text}>
      {parts.flatMap((part, index) => [
        index > 0 && (
          <FontText
            key={index}
            accessibilityRole="link"
            style={styles.link}
            onPress={() => onDiscover(message)}
          >
            {DISCOVERY}
          </FontText>
        ),
        part,
      ])}
    </FontText>
  )
})

interface ToolProps {
  name: string
  icon: DrawingName
  chosen?: boolean
  disabled?: boolean
  onPress: () => void
}

function Tool({ name, icon, chosen, disabled, onPress }: ToolProps) {
  const styles = sheet.useDynamicStyle()
  // Both colours are read on every render, whichever is used, because hooks must not depend on
  // chosen.
  const tint = DynamicColors.tintColor.useDynamicValue()
  const grey = DynamicColors.subTitleTextColor.useDynamicValue()
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={name}
      aria-selected={chosen}
      disabled={disabled}
      style={styles.tool}
      onPress={onPress}
    >
      <Drawing name={icon} width={20} height={20} fill={chosen ? tint : grey} />
    </TouchableOpacity>
  )
}

/** Buttons to like, dislike or copy a finished answer. */
const Tools = observer(function Tools({ chat, message }: Omit<Props, 'onDiscover'>) {
  const styles = sheet.useDynamicStyle()
  // Without a chatRecordId the two rating buttons are left out and only the copy button remains.
  const { chatRecordId, feedbackType, visibleText } = message
  // 1 is a like and 2 a dislike. Any value but zero or nothing disables both buttons, so a rating
  // can't be changed or withdrawn here.
  const [isLiked, isDisliked] = [feedbackType === 1, feedbackType === 2]
  const copy = async () => {
    // An empty answer leaves the clipboard as it is and shows no toast.
    if (!visibleText) return
    await setStringAsync(visibleText)
    Toast.success(translate('已复制'))
  }
  return (
    <View style={styles.tools}>
      {!!chatRecordId && (
        <>
          <Tool
            name={translate('有帮助')}
            icon={isLiked ? 'AssistantLiked' : 'AssistantLike'}
            chosen={isLiked}
            disabled={!!feedbackType}
            onPress={() => void chat.rate(message)}
          />
          <Tool
            name={translate('没有帮助')}
            icon={isDisliked ? 'AssistantDisliked' : 'AssistantDislike'}
            chosen={isDisliked}
            disabled={!!feedbackType}
            onPress={() => chat.setDisliked(message)}
          />
        </>
      )}
      <View style={{ flex: 1 }} />
      <Tool name={translate('COPY')} icon="AppIntergationCopy" onPress={copy} />
    </View>
  )
})

export const AiMessageBubble = observer(function AiMessageBubble({ chat, message, onDiscover }: Props) {
  const styles = sheet.useDynamicStyle()
  // A question returns early: it shows its content at once, while an answer shows visibleText,
  // which grows.
  if (message.role === 'user') {
    return (
      <Animated.View style={[styles.row, entering]}>
        <View style={styles.question}>
          <FontText style={styles.text}>{message.content}</FontText>
        </View>
      </Animated.View>
    )
  }
  return (
    <Animated.View style={[styles.row, styles.answer, entering]}>
      <AnswerText message={message} onDiscover={onDiscover} />
      {message.isStreaming ? <TypingDots /> : <Tools chat={chat} message={message} />}
    </Animated.View>
  )
})

/**
 * A tool is 44 wide and its picture 20, which leaves (44 - 20) / 2 = 12 on either side. The margin
 * of -12 on the row takes that back, so the outer pictures line up with the text of the answer
 * while the area to tap stays large.
 */
const sheet = QStyleSheet.create({
  row: {
    marginTop: 14,
  },
  question: {
    alignSelf: 'flex-end',
    maxWidth: '85%',
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 20,
    borderBottomRightRadius: 6,
    backgroundColor: new QDynamicValue('#FFE0CB', '#5A4032'),
  },
  answer: {
    paddingTop: 14,
    paddingBottom: 4,
    paddingHorizontal: 16,
    borderRadius: 20,
    borderBottomLeftRadius: 6,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  text: { fontSize: 16, lineHeight: 25, color: DynamicColors.titleTextColor },
  link: { color: DynamicColors.tintColor, textDecorationLine: 'underline' },
  tools: { minHeight: 44, flexDirection: 'row', marginHorizontal: -12 },
  tool: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
})
