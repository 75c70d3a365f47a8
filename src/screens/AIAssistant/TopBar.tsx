/*
 * Draws the bar at the top of the page: the way back, a note that the content comes from AI, and a
 * button for earlier conversations. It keeps no state and only reports taps through onBack and
 * onHistory. As an observer it follows chat by itself.
 */
import { observer } from 'mobx-react'
import { TouchableOpacity, View } from 'react-native'
import { HeaderBackButton } from '@/components/buttons/HeaderBackButton'
import { Drawing } from '@/components/pictures/SvgIcon'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import type { AssistantChat } from './chat/AssistantChat'

interface Props {
  chat: AssistantChat
  onBack: () => void
  onHistory: () => void
}

export const TopBar = observer(function TopBar({ chat, onBack, onHistory }: Props) {
  const styles = sheet.useDynamicStyle()
  const colour = DynamicColors.titleTextColor.useDynamicValue()
  // Other conversations can't be reached while a question is being sent or a conversation is
  // loading. Going back is not tied to this flag, so people can leave the page at any time.
  const disabled = chat.isSending || chat.isSwitching
  return (
    <View style={styles.bar}>
      <HeaderBackButton onPress={onBack} />
      <FontText numberOfLines={2} style={styles.note}>
        {translate('内容由 AI 生成')}
      </FontText>
      <TouchableOpacity
        accessibilityRole="button"
        {...testID('CONVERSATIONS')}
        accessibilityLabel={translate('历史会话')}
        disabled={disabled}
        style={[styles.history, disabled && styles.resting]}
        onPress={onHistory}
      >
        <Drawing name="AssistantHistory" width={18} height={18} fill={colour} />
        <FontText numberOfLines={1} style={styles.word}>
          {translate('历史会话')}
        </FontText>
      </TouchableOpacity>
    </View>
  )
})

/**
 * The note takes the room left between the two buttons and wraps to two lines at most; minWidth 0
 * lets it shrink in browsers when that room is small. It ignores touches.
 */
const sheet = QStyleSheet.create({
  bar: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: spacing.side,
    // Keeps the back arrow usable while the veil shows that a conversation is loading.
    zIndex: 1,
  },
  note: {
    flex: 1,
    minWidth: 0,
    fontSize: 12,
    lineHeight: 16,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
    pointerEvents: 'none',
  },
  history: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderRadius: 22,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  resting: { opacity: 0.5 },
  word: { fontSize: 14, lineHeight: 20, color: DynamicColors.titleTextColor },
})
