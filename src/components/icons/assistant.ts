/**
 * Holds drawings in the notation of shapes.ts. The two thumbs are constants because each is used
 * twice, as a line and filled.
 */
const THUMB_UP =
  'M7.5 10.5l3.2-6.2a.9.9 0 0 1 .8-.5 2.2 2.2 0 0 1 2.1 2.6L13 9.3h4.9a2 2 0 0 1 2 2.3l-1 6.6a2 2 0 0 1-2 1.7H7.5z'
const THUMB_DOWN =
  'M7.5 13.5l3.2 6.2a.9.9 0 0 0 .8.5 2.2 2.2 0 0 0 2.1-2.6l-.6-2.9h4.9a2 2 0 0 0 2-2.3l-1-6.6a2 2 0 0 0-2-1.7H7.5z'

/**
 * The "*" has to stand before the thumb, since only a part's first character sets its kind. What
 * follows without a "|" belongs to the same part and is filled with it.
 */
export const assistant = {
  AssistantMicrophone: '+R9 3 6 11.5 3|M5.5 11.5a6.5 6.5 0 0 0 13 0M12 18v3M9 21h6',
  AssistantBin: '+M6 7h12l-1 13.5H7z|M4 7h16M9.3 7V3.8h5.4V7M10.2 11v5.5M13.8 11v5.5',
  AssistantKeypad: '+R2.8 6 18.4 12 2.5|M6.8 10h.1M10.3 10h.1M13.7 10h.1M17.2 10h.1M8.5 14h7',
  AssistantSend: 'M12 19V5M6 11l6-6 6 6',
  AssistantLike: `${THUMB_UP}M7.5 19.9H5a1.2 1.2 0 0 1-1.2-1.2v-7A1.2 1.2 0 0 1 5 10.5h2.5`,
  AssistantLiked: `*${THUMB_UP}M5.9 10.5H5a1.2 1.2 0 0 0-1.2 1.2v7A1.2 1.2 0 0 0 5 19.9h.9z`,
  AssistantDislike: `${THUMB_DOWN}M7.5 4.1H5a1.2 1.2 0 0 0-1.2 1.2v7A1.2 1.2 0 0 0 5 13.5h2.5`,
  AssistantDisliked: `*${THUMB_DOWN}M5.9 13.5H5a1.2 1.2 0 0 1-1.2-1.2v-7A1.2 1.2 0 0 1 5 4.1h.9z`,
  AssistantHistory: '+O12 12 8.5|M12 7.3V12l3.2 2',
}
