/*
 * Turns a mounted view into a PNG in the phone's album and tells the user how it went. The caller
 * attaches `ref` to the view and calls `share`, which checks the permission, takes the picture,
 * stores it and shows a toast. Where the permission is refused, a dialog offers the way to the
 * app's settings instead.
 */
import { useRef } from 'react'
import type { ViewInstance } from 'react-native'
import { useTask } from '@/components/hooks/useTask'
import { translate } from '@/config/i18n/translate'
import { mediaLibrary } from '@/platform/mediaLibrary'
import { viewPicture } from '@/platform/viewPicture'
import { requestAuthorization } from '@/services/permissions/status'
import { openAppSettings } from '@/services/serviceManager'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { TINT_COLOR } from '@/theme/palettes'

/** Name of the album on the phone, the same in every language. */
const ALBUM = '奶粉档案'

async function saveToAlbum(view: ViewInstance) {
  const { permission, status } = await requestAuthorization('CAMERA_ROLL')
  // Limited access is enough to go on. A falsy result of this function makes `share` offer the
  // settings, while an error thrown on the way ends in its `catch`.
  if (!permission && status !== 'limited') return false
  const name = `formula_archive_${Date.now()}.png`
  return mediaLibrary.save(await viewPicture.take(view), { album: ALBUM, name })
}

/** Saves the view of `ref` as a picture in the phone's album. */
export function useShare() {
  const { appState } = useStore()
  const ref = useRef<ViewInstance>(null)
  // `share` doesn't wait for this, so its task can finish while the question is still on the
  // screen.
  const offerSettings = async () => {
    const isWanted = await appState.ask({
      title: translate('权限不足'),
      text: translate('需要相册权限才能保存图片，是否前往设置开启？'),
      yes: translate('前往设置'),
      color: TINT_COLOR,
    })
    if (isWanted) openAppSettings()
  }
  const [share, isSharing] = useTask(async () => {
    if (!ref.current) return Toast.info(translate('暂无奶粉档案可保存'))
    try {
      if (await saveToAlbum(ref.current)) Toast.success(translate('图片已保存到相册'))
      else void offerSettings()
    } catch (error) {
      console.warn('The picture could not be saved.', error)
      Toast.error(translate('保存图片失败'))
    }
  })
  return { ref, share, isSharing }
}
