/*
 * Opens while chat.disliked holds an answer, and sends the chosen reason with that answer to
 * chat.rate.
 */
import { observer } from 'mobx-react'
import { ActionSheet } from '@/components/layers/ActionSheet'
import { translate, translateAll } from '@/config/i18n/translate'
import { DISLIKE_REASON_OPTIONS } from '@/services/assistant/assistant'
import type { AssistantChat } from './chat/AssistantChat'

/** Asks what was wrong with an answer. */
export const DislikeReasonSheet = observer(function DislikeReasonSheet({ chat }: { chat: AssistantChat }) {
  const { disliked } = chat
  return (
    <ActionSheet
      visible={!!disliked}
      texts={[translate('请选择点踩原因')]}
      entries={translateAll([...DISLIKE_REASON_OPTIONS, 'CANCEL'])}
      onPress={(index) => {
        // Closes the sheet. The answer to rate is still in disliked, read while rendering.
        chat.setDisliked()
        // CANCEL comes after the reasons, so its index finds undefined and nothing is rated.
        const reason = DISLIKE_REASON_OPTIONS[index]
        if (disliked && reason) void chat.rate(disliked, reason)
      }}
    />
  )
})
