/*
 * Wraps an expo-video player so that it can be driven both by properties and by an imperative
 * handle. Effects copy the properties to the player, while the handle's functions act on that same
 * player directly, so each side can change what the other has set. Player events travel the other
 * way: each one makes a new status from the player's values at that moment and hands it to the
 * caller's callbacks. Leaving and re-entering the page pauses and resumes the same player.
 */
import { NavigationContext } from '@react-navigation/native'
import { useVideoPlayer, type VideoSource, VideoView, type VideoViewProps } from 'expo-video'
import { type Ref, useContext, useEffect, useImperativeHandle, useRef } from 'react'
import { useLatest } from '@/components/hooks/useLatest'

/** The functions that panels call. Those that play reject if the video can't be played. */
export interface VideoHandle {
  playAsync(): Promise<void>
  playFromPositionAsync(milliseconds: number): Promise<void>
  replayAsync(): Promise<void>
  pauseAsync(): Promise<void>
  stopAsync(): Promise<void>
  setPositionAsync(milliseconds: number): Promise<void>
  setIsLoopingAsync(looping: boolean): Promise<void>
  setIsMutedAsync(muted: boolean): Promise<void>
  getStatusAsync(): Promise<VideoStatus>
}

interface VideoStatus {
  isLoaded: boolean
  /**
   * Filled in only when a status change reports an error; `getStatusAsync` leaves it out.
   */
  error?: string
  isPlaying: boolean
  isBuffering: boolean
  isLooping: boolean
  isMuted: boolean
  positionMillis: number
  durationMillis: number
  /** The video has just come to its end. */
  didJustFinish: boolean
}

export interface VideoClipProps extends Omit<VideoViewProps, 'player' | 'ref'> {
  source?: VideoSource
  resizeMode?: 'contain' | 'cover' | 'stretch'
  shouldPlay?: boolean
  isLooping?: boolean
  isMuted?: boolean
  useNativeControls?: boolean
  onPlaybackStatusUpdate?: (status: VideoStatus) => void
  onReadyForDisplay?: (event: { status: VideoStatus }) => void
  onError?: (message: string) => void
  ref?: Ref<VideoHandle>
}

/**
 * expo-video calls the stretched fit "fill"; the other two names are the same on both sides.
 */
const FITS = { contain: 'contain', cover: 'cover', stretch: 'fill' } as const

/** A video with the properties and the handle that panels use. Another `source` gets a new player. */
export const VideoClip = (props: VideoClipProps) => <Clip key={JSON.stringify(props.source)} {...props} />

function Clip(props: VideoClipProps) {
  const {
    source = null,
    resizeMode = 'contain',
    shouldPlay = false,
    isLooping = false,
    isMuted = false,
  } = props
  const {
    useNativeControls = false,
    onPlaybackStatusUpdate,
    onReadyForDisplay,
    onError,
    ref,
    ...view
  } = props
  const player = useVideoPlayer(source)
  const element = useRef<any>(null)
  // The player's listeners are added once per player and read the callbacks from here, so a new
  // callback doesn't need new listeners.
  const latest = useLatest({ onPlaybackStatusUpdate, onError })

  // The player counts in seconds and the status in whole milliseconds: 2.5 becomes 2500. A
  // duration that is 0 or NaN is reported as 0.
  const status = (didJustFinish = false): VideoStatus => ({
    isLoaded: player.status === 'readyToPlay',
    isPlaying: player.playing,
    isBuffering: player.status === 'loading',
    isLooping: player.loop,
    isMuted: player.muted,
    positionMillis: Math.round(player.currentTime * 1000),
    durationMillis: Math.round((player.duration || 0) * 1000),
    didJustFinish,
  })
  // Being async turns the error thrown here into a rejection. With a <video> element the promise
  // settles as the browser's does; otherwise it resolves as soon as the player has been told to
  // play.
  const play = async () => {
    if (player.status === 'error') throw new Error('The video can’t be played')
    // In browsers only the <video> element's own `play` reports that the video may not or can't be played.
    const video = element.current?.nativeRef?.current
    if (typeof video?.play === 'function') await video.play()
    else player.play()
  }
  const seek = (milliseconds: number) => {
    player.currentTime = milliseconds / 1000
  }
  // Seeks first, so that playing doesn't start at the old position.
  const playFrom = (milliseconds: number) => {
    seek(milliseconds)
    return play()
  }
  // The handle is rebuilt only for another player. That is enough because its functions read
  // nothing from a render but the player and the element's ref.
  useImperativeHandle(
    ref,
    () => ({
      playAsync: play,
      playFromPositionAsync: playFrom,
      replayAsync: () => playFrom(0),
      pauseAsync: async () => player.pause(),
      stopAsync: async () => {
        player.pause()
        seek(0)
      },
      setPositionAsync: async (milliseconds) => seek(milliseconds),
      setIsLoopingAsync: async (looping) => {
        player.loop = looping
      },
      setIsMutedAsync: async (muted) => {
        player.muted = muted
      },
      getStatusAsync: async () => status(),
    }),
    [player],
  )

  // Only the presence of a listener counts: an inline function that is new on each render doesn't
  // run the effect below again. The interval is in seconds, and 0 turns the time updates off.
  const hasListener = !!onPlaybackStatusUpdate
  useEffect(() => {
    player.loop = isLooping
    player.muted = isMuted
    player.timeUpdateEventInterval = hasListener ? 0.5 : 0
  }, [player, isLooping, isMuted, hasListener])
  // Runs only when `shouldPlay` or the player changes, so a pause through the handle isn't undone
  // by the next render.
  useEffect(() => {
    // The listener of "statusChange" reports the error.
    if (shouldPlay) play().catch(() => {})
    else player.pause()
  }, [player, shouldPlay])

  useEffect(() => {
    const reportStatus = () => latest.current.onPlaybackStatusUpdate?.(status())
    const listeners = [
      player.addListener('playingChange', reportStatus),
      player.addListener('timeUpdate', reportStatus),
      player.addListener('playToEnd', () => latest.current.onPlaybackStatusUpdate?.(status(true))),
      player.addListener('statusChange', ({ error }) => {
        // A change without an error is an ordinary report. With one, the status listener hears of
        // it before `onError` does.
        if (!error) return reportStatus()
        latest.current.onPlaybackStatusUpdate?.({ ...status(), error: error.message })
        latest.current.onError?.(error.message)
      }),
    ]
    return () => {
      for (const listener of listeners) listener.remove()
    }
  }, [player])

  // Pauses the video while another page covers this one.
  const navigation = useContext(NavigationContext)
  // Only a video that was playing at the blur is resumed at the focus; one that was already paused
  // stays so. Outside a navigator there is no context, and nothing is subscribed.
  useEffect(() => {
    let wasPlaying = false
    const unsubscribeBlur = navigation?.addListener('blur', () => {
      wasPlaying = player.playing
      player.pause()
    })
    const unsubscribeFocus = navigation?.addListener('focus', () => {
      if (wasPlaying) play().catch(() => {})
    })
    return () => {
      unsubscribeBlur?.()
      unsubscribeFocus?.()
    }
  }, [navigation, player])

  return (
    <VideoView
      // On Android only a texture view can be clipped by round corners and covered by other views.
      surfaceType="textureView"
      playsInline
      {...view}
      ref={element}
      player={player}
      nativeControls={useNativeControls}
      contentFit={FITS[resizeMode] ?? 'contain'}
      onFirstFrameRender={() => onReadyForDisplay?.({ status: status() })}
    />
  )
}
