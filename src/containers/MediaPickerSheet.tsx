import { UIImagePickerControllerQualityType, VideoExportPreset } from 'expo-image-picker'
import { observer } from 'mobx-react'
import { useEffect, useRef, useState } from 'react'
import { Platform } from 'react-native'
import { ActionSheet } from '@/components/layers/ActionSheet'
import { translate } from '@/config/i18n/translate'
import { mediaPicker } from '@/platform/mediaPicker'
import type { Medium, PickerSettings } from '@/platform/mediaPicker/types'
import { navigation } from '@/services/navigation'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { uploadImage } from '@/services/rest/account'
import { Toast, whileLoading } from '@/services/toast'
import type { ImagePickerHandle, PickedMedium } from '@/stores/appState/AppStateStore'
import { useStore } from '@/stores/context'

const OPEN_DELAY = 200

const DEFAULTS: PickerSettings = {
  quality: 1,
  allowsEditing: true,
  aspect: [400, 400],
  // Only one file is uploaded, and with several the phone's picker offers no cropping.
  allowsMultipleSelection: false,
  videoExportPreset: VideoExportPreset.MediumQuality,
  videoQuality: UIImagePickerControllerQualityType.Medium,
}

/** Gives undefined when the user has refused the permission. */
type Source = () => Promise<PickedMedium | undefined>

async function isCameraAllowed() {
  // Before Android 10 the camera saves pictures in the storage shared by all apps, which needs a permission, too.
  const sharesStorage = Platform.OS === 'android' && Number(Platform.Version) < 29
  for (const key of sharesStorage ? ['CAMERA', 'CAMERA_ROLL'] : ['CAMERA']) {
    if (!(await PermissionUtil.hasPermission({ key })).permission) return false
  }
  return true
}

async function send(pick: () => Promise<Medium | undefined>): Promise<PickedMedium> {
  const closing = navigation.closing()
  /** Shows the loading box until the work is done or the page is closed. */
  const withLoadingBox = async <T,>(work: Promise<T>, text: string) => {
    await whileLoading(Promise.race([work, closing]), text)
    return work
  }
  try {
    const medium = await pick()
    if (!medium) return { url: null }
    const file = await withLoadingBox(mediaPicker.compress(medium), translate('压缩中'))
    const { success, data, isStale } = await withLoadingBox(uploadImage(file), translate('上传中'))
    if (isStale) return { url: null }
    if (!success || !data) throw new Error('The server did not take the file.')
    return { url: data.sourceUrl, type: medium.kind }
  } catch (error) {
    console.warn('A picture or video could not be sent.', error)
    Toast.error(translate('上传失败'))
    return { url: null }
  }
}

/** Takes or chooses a picture or a video, uploads it, and hands its address to the caller. */
export const MediaPickerSheet = observer(function MediaPickerSheet() {
  const { appState } = useStore()
  const [visible, setVisible] = useState(false)
  const [withVideos, setWithVideos] = useState(false)
  const settings = useRef(DEFAULTS)

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined
    const open = (videos: boolean) => (given?: PickerSettings) => {
      settings.current = { ...DEFAULTS, ...given }
      setWithVideos(videos)
      clearTimeout(timer)
      timer = setTimeout(() => setVisible(true), OPEN_DELAY)
    }
    const hide = () => {
      clearTimeout(timer)
      setVisible(false)
    }
    const handle: ImagePickerHandle = { show: open(false), showImageAndVideoPicker: open(true), hide }
    appState.imagePickerRef = handle
    return () => {
      clearTimeout(timer)
      if (appState.imagePickerRef === handle) appState.imagePickerRef = undefined
    }
  }, [])

  const capture =
    (kind: 'images' | 'videos'): Source =>
    async () =>
      (await isCameraAllowed())
        ? send(() => mediaPicker.capture({ ...settings.current, mediaTypes: [kind] }))
        : undefined
  // The phone's own picker shows the pictures; the app only sees the one that is chosen, and needs no permission.
  const choose: Source = () =>
    send(() =>
      mediaPicker.choose({ ...settings.current, mediaTypes: withVideos ? ['images', 'videos'] : ['images'] }),
    )

  const entries: { text: string; source?: Source }[] = [
    ...(withVideos ? [{ text: translate('拍视频'), source: capture('videos') }] : []),
    { text: translate('TAKE_A_PICTURE'), source: capture('images') },
    { text: translate('CHOOSE_FROM_PHOTOS'), source: choose },
    { text: translate('CANCEL') },
  ]
  const press = async (index: number) => {
    setVisible(false)
    const handler = appState.imagePickerHandler
    const medium = await entries[index].source?.()
    // Another caller may have asked meanwhile: this picture isn't for them.
    if (medium && handler === appState.imagePickerHandler) handler?.(medium)
  }
  return <ActionSheet visible={visible} entries={entries.map(({ text }) => text)} onPress={press} />
})
