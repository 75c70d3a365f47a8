import { type ImageSourcePropType, StyleSheet } from 'react-native'
import { Picture } from '@/components/pictures/Picture'

/** Phones keep a picture ready that lies under others. */
export const DecodedAhead = ({ source }: { source: ImageSourcePropType }) => (
  <Picture source={source} style={styles.picture} />
)

const styles = StyleSheet.create({
  picture: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
})
