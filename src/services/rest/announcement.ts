import { aepRequest } from '../request/aepRequest'
import { number, or, type ReadAs, readData, record, text } from '../request/readers'

/** An announcement of the maker to all users. */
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

/** `data` is null when there is no announcement. */
export const fetchAnnouncementPopup = () =>
  aepRequest('tavemi/app/announcement/popup', { method: 'GET' }).then(readData(or(popup, null)))
