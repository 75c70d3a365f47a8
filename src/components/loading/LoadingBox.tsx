import { Image, StyleSheet, Text, View } from 'react-native'
import { Blur } from '@/components/layers/Backdrop'

/** An animated picture for work that somebody waits for, with a text that says what it is. */
export const LoadingBox = ({ content }: { content?: string }) => (
  <View accessibilityRole="progressbar" accessibilityLabel={content} style={styles.box}>
    {/* Keeps the texts behind the box from mixing with its own. */}
    <Blur intensity={30} />
    <Image
      source={require('@/assets/images/smartHome/loading.gif')}
      resizeMode="contain"
      style={styles.picture}
    />
    {!!content && <Text style={styles.text}>{content}</Text>}
  </View>
)

const styles = StyleSheet.create({
  box: {
    minWidth: 100,
    minHeight: 100,
    maxWidth: 200,
    padding: 10,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: 'rgba(0,0,0,0.3)',
  },
  picture: { width: 80, height: 80 },
  text: {
    color: '#fff',
    lineHeight: 20,
    textAlign: 'center',
    textShadowColor: 'rgba(0,0,0,0.6)',
    textShadowRadius: 3,
  },
})
