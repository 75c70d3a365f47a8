/*
 * Stands in for Douyin in the browser: a picture is offered on a simulated page, and the button
 * chosen there decides how publishing ends. It can succeed, resolve with a failure, or reject.
 */
import { hasApp } from '../browser/installedApps'
import { say } from '../browser/otherAppPage'
import { offerPicture } from '../browser/sharedPicturePage'
import { isIPhone } from '../phoneSystem/index.web'
import type { Douyin } from './types'

type Answer = Awaited<ReturnType<Douyin['publishPicture']>>

/** Simulates Douyin, which isn't available to iPhones, as in phone builds without Douyin's SDK. */
export const douyin: Douyin = {
  isAvailable: () => !isIPhone(),
  async publishPicture(uri) {
    if (!hasApp('com.ss.android.ugc.aweme')) return { success: false, message: '请先安装抖音' }
    const answer = await offerPicture<Answer | undefined>(say('抖音', 'Douyin'), '#fe2c55', uri, [
      { label: say('发布', 'Publish'), answer: { success: true } },
      { label: say('打不开', 'It doesn’t open'), answer: { success: false } },
      { label: say('出错', 'It breaks'), answer: undefined },
    ])
    // The third button answers undefined, which becomes a rejection here, whereas "doesn't open"
    // resolves with success: false.
    if (!answer) throw new Error('Douyin failed, as chosen on its simulated page')
    return answer
  },
}
