/*
 * Provides the videos that panels choose by name. Properties select a key, the key selects a
 * function in `clips`, and its result is the source; only the remote control's video has an
 * address instead. The simple components come from `video`, while CleanVideo and OpenVideo9246
 * also move or start the player through a ref. A choice that matches nothing leads to a default
 * clip, or to an empty frame in CleanVideo.
 */
import { memo, type Ref, useEffect, useImperativeHandle, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { VideoClip, type VideoClipProps, type VideoHandle } from '@/components/pictures/VideoClip'
import { settings } from '@/config/settings'
import { window } from '@/theme/windowSize'
import { type ClipName, clips } from './clips'

/**
 * A component that shows a clip. `clipOf` chooses the clip by the properties named in `clipProps`. All other properties
 * go to VideoClip, where they override `defaults`.
 */
function video(defaults: VideoClipProps, clipOf: (props: any) => ClipName, clipProps: string[] = []) {
  return memo(function DeviceVideo(props: VideoClipProps & Record<string, any>) {
    // `clipProps` has to name what `clipOf` reads, or those properties reach VideoClip as well.
    const rest = Object.fromEntries(Object.entries(props).filter(([name]) => !clipProps.includes(name)))
    // The chosen clip comes first, so a panel's own `source` replaces it. A property passed as
    // undefined also replaces its default.
    return <VideoClip source={clips[clipOf(props)]()} {...defaults} {...rest} />
  })
}
const contain = { resizeMode: 'contain' } as const
const cover = { resizeMode: 'cover' } as const

const GUIDES: Record<string, ClipName> = { cupInstall: 'cup_install', bottleInstall: 'bottle_install' }

const STEPS: Record<string, ClipName> = {
  startUp: 'clean-startup',
  heating: 'clean-heating',
  boil: 'clean-boil',
  boiling: 'clean-boiling',
  waterOutput: 'clean-output',
}

const ANIMATIONS: Record<string, ClipName> = {
  on_animation: 'openVideo9246',
  off_animation: 'closeVideo9246',
  open_door: 'openDoor9246',
  close_door: 'closeDoor9246',
  open_door_lift_animation: 'openDoorAndLift9246',
  close_door_lift_animation: 'closeDoorAndLift9246',
  open_door_still_lift_animation: 'openDoorStillAndLift9246',
  close_door_still_lift_animation: 'closeDoorStillAndLift9246',
  normal: 'normal9246',
  open_door_normal: 'openDoorNormal9246',
  close: 'closeNormal9246',
  lift_animation: 'openVideo9246',
}

/** A ref to the video. The panel's own `ref` gets the same value. */
function useHandle(ref?: Ref<VideoHandle>) {
  const handle = useRef<VideoHandle>(null)
  // Without a list of dependencies this runs after each render, so the panel's ref follows the
  // current player. It holds null while CleanVideo shows its empty frame.
  useImperativeHandle(ref, () => handle.current!)
  return handle
}

/**
 * In a window 360 wide, the frame is 360 × 1.2727 ≈ 458 high.
 */
const size = { width: window.width, height: window.width * 1.2727 }

const CleanVideo = memo(function CleanVideo({
  videoType = '',
  style,
  ref,
  ...props
}: VideoClipProps & { videoType?: string }) {
  const handle = useHandle(ref)
  const step = STEPS[videoType]
  // Phones show nothing of a video before it was played or moved.
  useEffect(() => void handle.current?.setPositionAsync(1), [step])
  // The empty View gets the same frame as a clip, so the layout around it stays in place when a
  // step begins.
  const frame = StyleSheet.flatten([size, style])
  if (!step) return <View style={frame} />
  return <VideoClip source={clips[step]()} {...contain} isMuted {...props} ref={handle} style={frame} />
})

interface CabinetProps extends VideoClipProps {
  animationType?: string
  /** A new value plays the animation again. */
  playKey?: number
}

const OpenVideo9246 = memo(function OpenVideo9246({
  animationType = 'on',
  playKey = 0,
  shouldPlay = false,
  isLooping = false,
  ref,
  ...props
}: CabinetProps) {
  const handle = useHandle(ref)
  // Only a change of the listed values starts the animation; a new style, for example, doesn't.
  // Looping is set before the replay, so that it already applies to that run.
  useEffect(() => {
    const animation = handle.current
    if (!animation || !shouldPlay) return
    // Belongs to this run alone. The cleanup sets it when a value changes or the component goes,
    // and the steps after a wait check it, or an old run could start a video that was switched off
    // meanwhile.
    let isOutdated = false
    const play = async () => {
      await animation.setIsLoopingAsync(isLooping)
      if (!isOutdated) await animation.replayAsync()
    }
    // If setting the loop or replaying fails, the video is moved to its start and played instead.
    // Each step swallows its own error, so a failed move doesn't prevent playing.
    play().catch(async () => {
      if (isOutdated) return
      await animation.setPositionAsync(0).catch(() => {})
      await animation.playAsync().catch(() => {})
    })
    return () => {
      isOutdated = true
    }
  }, [animationType, shouldPlay, isLooping, playKey])
  // The default "on" isn't a key of `ANIMATIONS`; it gets its clip from the fallback, as unknown
  // names do.
  const clip = ANIMATIONS[animationType] ?? 'openVideo9246'
  return (
    <VideoClip source={clips[clip]()} {...contain} {...props} {...{ shouldPlay, isLooping }} ref={handle} />
  )
})

/**
 * Created once, so that VideoClip gets the same source object at each render.
 */
const remote = { uri: `${settings.panels.videos}remote_control_video.mp4` }

/** Videos of appliances at work. Panels rely on their names and properties. */
export const deviceVideos = {
  BoilCheckVideo: video(contain, () => 'boil-check'),
  CleanVideo,
  VideoWithExpo: video(
    contain,
    ({ accessory, Night_light_status: light }) =>
      accessory === 2
        ? light
          ? 'light_boil_video'
          : 'boil_video'
        : light
          ? 'light_accessory_video'
          : 'accessory_video',
    ['accessory', 'Night_light_status'],
  ),
  Video6453W: video(
    contain,
    ({ mode }) => (['comfort_normal', 'comfort_light'].includes(mode) ? 'sxh_video' : 'normal_video'),
    ['mode'],
  ),
  GuideVideo: video(cover, ({ variant }) => GUIDES[variant] ?? 'measure_nipple', ['variant']),
  OpenSence8026: video(cover, () => 'open_sence8026'),
  AlterSence8026: video(cover, () => 'alter_sence8026'),
  BoilCheckVideo8026: video(cover, () => '8026fdjc'),
  OpenVideo9246,
  OpenSence8027: video(cover, () => 'open_sence8027'),
  AlterSence8027: video(cover, () => 'alter_sence8027'),
  RemoteControlVideo: memo((props: VideoClipProps) => (
    <VideoClip source={remote} {...contain} isLooping shouldPlay {...props} />
  )),
  OpenVideo9362: video(cover, () => '9362openVideo'),
}
