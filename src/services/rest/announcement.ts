import { aepRequest } from '../request/aepRequest'
import { number, or, type ReadAs, reading, record, text } from '../request/reading'

/** Something that the maker tells everybody. */
export type AnnouncementPopup = ReadAs<typeof popup>
const popup = record(
  {
    /** Later ones have higher numbers. */
    id: number,
    title: or(text, ''),
    content: or(text, ''),
  },
  { buttonText: text },
)

/** Null when there is nothing to tell. */
export const fetchAnnouncementPopup = () =>
  aepRequest('tavemi/app/announcement/popup', { method: 'GET' }).then(reading(or(popup, null)))
