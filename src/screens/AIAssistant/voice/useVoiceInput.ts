import { useEffect, useState } from 'react'
import { VoiceInput } from './VoiceInput'

/**
 * Voice input of a page, which also shows a `VoiceHoldButton` in its input line and a `RecordHud` above everything
 * else.
 */
export function useVoiceInput(chat: VoiceInput['chat']) {
  const [voice] = useState(() => new VoiceInput(chat))
  useEffect(() => voice.open(), [])
  return voice
}
