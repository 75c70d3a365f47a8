/*
 * Lists earlier conversations in a side panel, opens the one that is tapped or starts a new one.
 * Rows, load state and hasMore come from the shared conversations object, while chat tells which
 * conversation is current and whether it is switching. Either choice closes the drawer only after
 * chat reports success. A choice calls onClose directly, but the cross goes through the close
 * function of SidePanel, which does nothing while the panel moves.
 */
import { observer } from 'mobx-react'
import { ActivityIndicator, FlatList, Image, TouchableOpacity, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { CloseButton } from '@/components/buttons/CloseButton'
import { useTask } from '@/components/hooks/useTask'
import { LoadState, pagesIn } from '@/components/loading/LoadState'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { AiConversationRecord } from '@/services/assistant/assistant'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import type { AssistantChat } from './chat/AssistantChat'
import { conversations, formatConversationTime, loadConversations } from './conversations'
import { SidePanel } from './SidePanel'

interface Props {
  chat: AssistantChat
  open: boolean
  onClose: () => void
}

interface RowProps {
  chat: AssistantChat
  conversation: AiConversationRecord
  /**
   * Called only if the conversation could be opened.
   */
  onOpened: () => void
}

const ConversationRow = observer(function ConversationRow({ chat, conversation, onOpened }: RowProps) {
  const styles = sheet.useDynamicStyle()
  const tint = DynamicColors.tintColor.useDynamicValue()
  // Compared inside the row, which is an observer: the highlight moves to another row even when
  // the list itself doesn't render again.
  const isCurrent = conversation.conversationId === chat.conversationId
  // isOpening belongs to this row and shows its spinner, whereas chat.isSwitching disables all
  // rows and the button for a new conversation. If chat.open gives a falsy result, the drawer
  // stays open and another row can be tapped.
  const [open, isOpening] = useTask(async () => {
    if (await chat.open(conversation.conversationId)) onOpened()
  })
  return (
    <TouchableOpacity
      accessibilityRole="button"
      aria-current={isCurrent}
      disabled={chat.isSwitching}
      style={[styles.row, isCurrent && styles.current]}
      onPress={open}
    >
      <View style={styles.texts}>
        <FontText numberOfLines={1} style={[styles.title, isCurrent && styles.currentTitle]}>
          {conversation.title || translate('未命名会话')}
        </FontText>
        <FontText numberOfLines={1} style={styles.time}>
          {formatConversationTime(conversation)}
        </FontText>
      </View>
      {isOpening && <ActivityIndicator accessibilityLabel={translate('LOADING')} size="small" color={tint} />}
    </TouchableOpacity>
  )
})

/**
 * The content has no need of open: SidePanel alone decides whether it is shown.
 */
interface ContentProps extends Omit<Props, 'open'> {
  /**
   * Closes the drawer, but not while it slides in: the second tap of a double tap on the history button would hit the
   * cross.
   */
  onCross: () => void
}

const Conversations = observer(function Conversations(props: ContentProps) {
  const { chat, onClose, onCross } = props
  const styles = sheet.useDynamicStyle()
  const tint = DynamicColors.tintColor.useDynamicValue()
  const { top, bottom } = useSafeAreaInsets()
  // These props are spread into the list before its own ListFooterComponent, which must stay
  // behind them to win. The note about the end appears only with rows and nothing more to load: 20
  // rows with hasMore still true keep the footer from pagesIn, and so does an empty list, which
  // has its own note.
  const pages = pagesIn(conversations, null)
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <View style={styles.head}>
        <FontText fontFamily="SHM" style={styles.heading}>
          {translate('历史会话')}
        </FontText>
        <CloseButton onPress={onCross} />
      </View>
      <TouchableOpacity
        accessibilityRole="button"
        {...testID('NEW_CONVERSATION')}
        accessibilityLabel={translate('新建对话')}
        disabled={chat.isSwitching}
        style={styles.start}
        onPress={() => {
          // startAnew answers at once, unlike chat.open, so no spinner is needed. If it refuses,
          // the drawer stays open.
          if (chat.startAnew()) onClose()
        }}
      >
        <Image source={require('@/assets/images/add.png')} style={[styles.plus, { tintColor: tint }]} />
        <FontText style={styles.startText}>{translate('新建对话')}</FontText>
      </TouchableOpacity>
      <FontText style={styles.label}>{translate('最近对话')}</FontText>
      <FlatList
        data={conversations.rows}
        keyExtractor={({ conversationId }) => String(conversationId)}
        contentContainerStyle={{ paddingBottom: bottom + 12 }}
        {...pages}
        ListEmptyComponent={
          <LoadState of={{ state: conversations.state, load: loadConversations }}>
            <FontText style={styles.note}>{translate('暂无历史会话')}</FontText>
          </LoadState>
        }
        ListFooterComponent={
          conversations.rows.length && !conversations.hasMore ? (
            <FontText style={styles.note}>{translate('没有更多了')}</FontText>
          ) : (
            pages.ListFooterComponent
          )
        }
        renderItem={({ item }) => <ConversationRow chat={chat} conversation={item} onOpened={onClose} />}
      />
    </View>
  )
})

/** Side panel with the user's conversations and a button that starts a new one. */
export const ConversationDrawer = ({ open, ...props }: Props) => (
  <SidePanel open={open} onClose={props.onClose}>
    {(close) => <Conversations {...props} onCross={close} />}
  </SidePanel>
)

/**
 * The text of a row starts at 8 + 12 = 20, margin plus padding, in line with the heading and the
 * label, while the background of the current row reaches 12 further out. With minWidth 0 a long
 * title is cut to its line in browsers instead of pushing the spinner out of the row.
 */
const sheet = QStyleSheet.create({
  page: { flex: 1 },
  head: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 20,
    paddingRight: 6,
  },
  heading: { flex: 1, minWidth: 0, fontSize: 18, lineHeight: 24, color: DynamicColors.titleTextColor },
  start: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginHorizontal: 12,
    paddingHorizontal: 14,
    borderRadius: 24,
    backgroundColor: DynamicColors.newCardBackgroundColor,
  },
  plus: { width: 14, height: 14 },
  startText: { flex: 1, minWidth: 0, fontSize: 15, lineHeight: 20, color: DynamicColors.tintColor },
  label: {
    marginTop: 20,
    marginBottom: 6,
    marginHorizontal: 20,
    fontSize: 13,
    lineHeight: 18,
    color: DynamicColors.subTitleTextColor,
  },
  row: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginHorizontal: 8,
    padding: 12,
    borderRadius: 14,
  },
  current: { backgroundColor: new QDynamicValue('#FFF1E6', '#4A3F3C') },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  title: { fontSize: 15, lineHeight: 21, color: DynamicColors.titleTextColor },
  currentTitle: { color: DynamicColors.tintColor },
  time: { fontSize: 12, lineHeight: 16, color: DynamicColors.subTitleTextColor },
  note: {
    padding: 20,
    fontSize: 13,
    lineHeight: 18,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
})
