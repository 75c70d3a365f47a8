/*
 * Turns the mounted card into a picture and hands it to WeChat, Douyin or the photo library. The
 * screen must attach the returned ref to the card before it calls send, publish or save. These
 * three run inside runOrAlert, which turns a thrown error into an alert, while refusals reported
 * as results are handled in each of them.
 */
import { type RefObject, useRef } from 'react'
import type { ViewInstance } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { douyin } from '@/platform/douyin'
import { mediaLibrary } from '@/platform/mediaLibrary'
import { viewPicture } from '@/platform/viewPicture'
import { wechat } from '@/platform/wechat'
import { requestAuthorization } from '@/services/permissions/status'
import { openAppSettings } from '@/services/serviceManager'
import { useStore } from '@/stores/context'

/**
 * Code in WeChat's answer after which no alert appears.
 */
const CANCELLED = -2
const SHARING_FAILED = { chat: '分享到微信时出现错误', moments: '分享到朋友圈时出现错误' }

/**
 * Throws without a mounted view; the callers run it inside runOrAlert, so this ends in an alert.
 */
async function takePicture({ current }: RefObject<ViewInstance | null>) {
  if (!current) throw new Error('The card is not mounted')
  return viewPicture.take(current)
}

/** Functions that share or save the view of `card` as a picture, and show whether it worked. */
export function useSharing() {
  const { appState } = useStore()
  const card = useRef<ViewInstance>(null)

  const showMessage = (title: string, text: string) =>
    appState.showAlert(title, text, [{ text: translate('CONFIRM'), onClick: appState.hideAlert }])
  /** Runs `work`; when it throws, shows an alert with these texts. */
  const runOrAlert = async (title: string, text: string, work: () => Promise<unknown>) => {
    try {
      // The await is needed: without it a rejected promise would miss the catch.
      await work()
    } catch (error) {
      console.warn('The card of the yearly report could not be shared or saved.', error)
      showMessage(title, text)
    }
  }

  const send = (to: 'chat' | 'moments') =>
    runOrAlert('分享失败', SHARING_FAILED[to], async () => {
      // Checked first, so that no picture is taken in vain.
      if (!(await wechat.isInstalled())) return showMessage('提示', '请先安装微信')
      const { errCode, errStr } = await wechat.sharePicture(await takePicture(card), to)
      // A code of 0 or none is silent, too.
      if (errCode && errCode !== CANCELLED) showMessage('分享失败', errStr || SHARING_FAILED[to])
    })

  const publish = () =>
    runOrAlert('发布失败', '发布到抖音时出现错误', async () => {
      if (!douyin.isAvailable()) return showMessage('提示', '抖音发布功能不可用')
      const { success, message } = await douyin.publishPicture(await takePicture(card))
      if (success) showMessage('成功', '已调起抖音发布')
      else showMessage('提示', message || '发布失败')
    })

  const offerSettings = async () => {
    const isWanted = await appState.ask({
      title: '权限不足',
      text: '需要相册权限才能保存图片，是否前往设置开启？',
      no: '取消',
      yes: '前往设置',
    })
    if (isWanted) openAppSettings()
  }
  const save = () =>
    runOrAlert('保存失败', '保存图片时出现错误', async () => {
      const { permission } = await requestAuthorization('CAMERA_ROLL')
      const place = { album: '年度报告', name: `annual_report_${Date.now()}.png` }
      // Without the permission the picture is not even taken.
      if (permission && (await mediaLibrary.save(await takePicture(card), place)))
        showMessage('保存成功', '图片已保存到相册')
      else void offerSettings()
    })

  return { card, send, publish, save }
}
