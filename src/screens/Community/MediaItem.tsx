import { useRef, useState } from 'react'
import { StyleSheet, TouchableOpacity, useWindowDimensions, View } from 'react-native'
import { LoadFailure } from '@/components/loading/LoadState'
import { Picture } from '@/components/pictures/Picture'
import { Drawing } from '@/components/pictures/SvgIcon'
import { VideoClip, type VideoHandle } from '@/components/pictures/VideoClip'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { mediaSources } from './mediaSources'

/** A picture or a video. If the video can't be played, its picture is shown. */
export function MediaItem({ resource }: { resource: Parameters<typeof mediaSources>[0] }) {
  const [hasFailed, setFailed] = useState(false)
  const width = useWindowDimensions().width - 32
  const box = { width, height: Math.round(width * 0.6) }
  const { video, image } = mediaSources(resource)
  if (video && !hasFailed) {
    return (
      <View style={[styles.box, box]}>
        <Video video={video} poster={image} size={box} onError={() => setFailed(true)} />
      </View>
    )
  }
  if (video && !image) return <LoadFailure onPress={() => setFailed(false)} />
  if (!image) return null
  return <Picture source={{ uri: image }} resizeMode="contain" style={[styles.picture, box]} />
}

interface VideoProps {
  video: string
  poster?: string
  size: { width: number; height: number }
  onError: () => void
}

/** A video that a tap starts. From then on it has the system's own controls. */
function Video({ video, poster, size, onError }: VideoProps) {
  const clip = useRef<VideoHandle>(null)
  const [isStarted, setStarted] = useState(false)
  const start = () => {
    setStarted(true)
    // A broken video calls `onError`; after any other failure a tap tries again.
    clip.current?.playAsync().catch(() => setStarted(false))
  }
  return (
    <>
      <VideoClip ref={clip} source={video} useNativeControls={isStarted} style={size} onError={onError} />
      {!isStarted && (
        <TouchableOpacity
          accessibilityRole="button"
          {...testID('PLAY')}
          accessibilityLabel={translate('PLAY')}
          activeOpacity={0.9}
          style={[styles.cover, !!poster && styles.poster]}
          onPress={start}
        >
          {!!poster && <Picture source={{ uri: poster }} resizeMode="contain" style={size} />}
          <View style={styles.play}>
            <Drawing name="CommunityPlay" width={30} height={30} fill="#fff" />
          </View>
        </TouchableOpacity>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  box: { borderRadius: 12, overflow: 'hidden', backgroundColor: '#000' },
  picture: { borderRadius: 12 },
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  /** Hides the video's first frame, which may have another shape than the picture. */
  poster: { backgroundColor: '#000' },
  play: {
    position: 'absolute',
    width: 64,
    height: 64,
    borderRadius: 32,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(43,43,43,0.6)',
  },
})
