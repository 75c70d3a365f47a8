import { aepRequest } from '../request/aepRequest'

/** Something that the maker tells everybody. */
export interface AnnouncementPopup {
  /** Later ones have higher numbers. */
  id: number
  title: string
  content: string
  buttonText?: string
}

export const fetchAnnouncementPopup = () =>
  aepRequest<AnnouncementPopup | null>('tavemi/app/announcement/popup', { method: 'GET' })
