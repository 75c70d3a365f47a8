/*
 * Offers picture elements of 24 by 24, created once when the module loads, so that the forms share
 * them instead of making new ones.
 */
import { Picture, type PictureProps } from '@/components/pictures/Picture'

const icon = (source: PictureProps['source']) => <Picture source={source} style={{ width: 24, height: 24 }} />

/** Icons before the labels of the forms. */
export const icons = {
  day: icon(require('@/assets/images/smartFeeding/day.png')),
  time: icon(require('@/assets/images/smartFeeding/time.png')),
  left: icon(require('@/assets/images/smartFeeding/left.png')),
  right: icon(require('@/assets/images/smartFeeding/right.png')),
}
