/*
 * Shows one centred loading box over the screen when code elsewhere asks for it. The overlay
 * registers a `show`/`hide` pair under `toastLoading`; both write a single state value, which
 * decides whether the layer exists and what the box contains. `LoadingBox` draws only what it is
 * given and so also works without the layer.
 */
import { useState } from 'react'
import { Image, type ImageSourcePropType, StyleSheet, Text, View } from 'react-native'
import { Blur } from '@/components/layers/Backdrop'
import { useHandle } from './useHandle'

/** The loading box. The screen can't be touched until whoever showed it hides it. */
export function LoadingOverlay() {
  const [shown, setShown] = useState<{ content?: string; icon?: ImageSourcePropType }>()
  useHandle('toastLoading', () => ({
    // Calls aren't counted: a second `show` replaces text and icon, and one `hide` removes the
    // box.
    show: (content, icon) => setShown({ content, icon: icon as ImageSourcePropType }),
    hide: () => setShown(undefined),
  }))
  // The state is an object even when both arguments are missing, so `show()` without a text still
  // brings up the box.
  return (
    shown && (
      <View style={styles.layer}>
        <LoadingBox {...shown} />
      </View>
    )
  )
}

export const LoadingBox = ({ content, icon }: { content?: string; icon?: ImageSourcePropType }) => (
  <View accessibilityRole="progressbar" accessibilityLabel={content} style={styles.box}>
    {/* Texts behind the box don't mix with its own. */}
    <Blur intensity={30} />
    <Image
      source={icon ?? require('@/assets/images/smartHome/loading.gif')}
      resizeMode="contain"
      style={styles.picture}
    />
    {!!content && <Text style={styles.text}>{content}</Text>}
  </View>
)

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    // Gestures reach through a layer without any colour.
    backgroundColor: 'rgba(0,0,0,0.01)',
  },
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
