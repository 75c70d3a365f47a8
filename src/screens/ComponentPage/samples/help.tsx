/*
 * Gives the help list four items, each with a different single field: title, text, image or video.
 */
import { HelpContentList } from '@/components/pictures/HelpContentList'

export const title = 'Help: titles, texts, pictures, videos'

export const Sample = () => (
  <HelpContentList
    data={[
      { title: 'USE_HELP' },
      { text: 'LOAD_FAILED_PLS_RETRY' },
      { image: '/pictures/logo.png' },
      { video: '/videos/remote_control_video.mp4' },
    ]}
  />
)
