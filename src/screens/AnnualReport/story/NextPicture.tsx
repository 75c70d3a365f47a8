import { type ImageSourcePropType, StyleSheet } from 'react-native'
import { Picture } from '@/components/pictures/Picture'

/** Loads the next page's picture ahead of time. Phones decode it when it is drawn, even beneath other views. */
export const NextPicture = ({ source }: { source: ImageSourcePropType }) => (
  <Picture source={source} style={styles.picture} />
)

const styles = StyleSheet.create({
  picture: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
})
