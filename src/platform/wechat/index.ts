/*
 * Sends requests to WeChat's native module, which answers in two steps: a callback tells whether
 * the request went out, and a later event brings the user's answer. `ask` joins both into one
 * promise and watches the app's state for users who return without an answer. Failures that the
 * module reports become an `errCode`, not a rejection, so callers have to look at the result.
 */
import { DeviceEventEmitter, NativeModules, Platform } from 'react-native'
import { appLife } from '../appLife'
import { WECHAT_MISSING, type Wechat, type WechatAnswer, type WechatGrant, type WechatPayment } from './types'

type Done = (error: string | null, value?: boolean) => void

/** Native module of WeChat's SDK, in phone builds that include it. Answers come as events. */
interface WeChatModule {
  registerApp(appID: string, ...rest: [Done] | [string, Done]): void
  isWXAppInstalled(done: Done): void
  sendAuthRequest(scope: string, state: string, done: Done): void
  shareText(message: { text: string; scene: number }, done: Done): void
  shareLocalImage(message: { imageUrl: string; scene: number }, done: Done): void
  pay(payment: WechatPayment, done: Done): void
  launchMiniProgram(options: { userName: string; miniProgramType: number; path: string }, done: Done): void
}

const module: WeChatModule | undefined = NativeModules.WeChat

/** WeChat's numbers for sharing in one chat and with all friends. */
const SCENES = { chat: 0, moments: 1 }

const missing: WechatGrant = { errCode: WECHAT_MISSING }

/** Milliseconds to wait for WeChat's answer after the user's return. Without an answer the user has cancelled. */
const ANSWER_TIMEOUT = 3000

/**
 * Only an error or an explicit false counts as a no: `done(null)` without a value gives true.
 */
const flag = (call: (done: Done) => void) =>
  new Promise<boolean>((resolve) => call((error, value) => resolve(!error && value !== false)))

/** Sends a request and waits for the event that answers it. */
const ask = <T extends WechatAnswer>(type: string, send: (module: WeChatModule, done: Done) => void) =>
  new Promise<T>((resolve) => {
    // Builds without the module get their answer at once, before any listener is added.
    if (!module) return resolve(missing as T)
    // The event is shared by all kinds of requests, so answers of another type are passed over.
    const subscription = DeviceEventEmitter.addListener('WeChat_Resp', (answer: T & { type: string }) => {
      if (answer.type === type) end(answer)
    })
    let timeout: ReturnType<typeof setTimeout> | undefined
    // Each change of state stops the running wait. If the user returns for one second and leaves
    // again, nothing is cancelled, and the next return starts with the full 3000 ms.
    const stopWatching = appLife.onStateChange((state) => {
      clearTimeout(timeout)
      if (state === 'active') timeout = setTimeout(() => end({ errCode: -2 } as T), ANSWER_TIMEOUT)
    })
    // The answer, the timeout and a failed sending all finish here, so no listener or timer
    // outlives the request.
    const end = (answer: T) => {
      clearTimeout(timeout)
      stopWatching()
      subscription.remove()
      resolve(answer)
    }
    // Comes last because the module may call back at once, and `end` must exist by then. A
    // successful sending resolves nothing yet: the event is still to come.
    send(module, (error, sent) => {
      if (error || sent === false) end({ errCode: -1, errStr: error ?? undefined } as T)
    })
  })

export const wechat: Wechat = {
  available: !!module,
  // The universal link is passed on iOS alone; elsewhere the callback takes its place as the
  // second argument.
  registerApp: async (appID, universalLink) =>
    !!module &&
    flag((done) =>
      Platform.OS === 'ios'
        ? module.registerApp(appID, universalLink, done)
        : module.registerApp(appID, done),
    ),
  isInstalled: async () => !!module && flag((done) => module.isWXAppInstalled(done)),
  async authorize(scope, state) {
    if (!(await wechat.isInstalled())) return missing
    return ask<WechatGrant>('SendAuth.Resp', (to, done) => to.sendAuthRequest(scope, state, done))
  },
  async shareText(text) {
    if (!(await wechat.isInstalled())) return missing
    return ask('SendMessageToWX.Resp', (to, done) => to.shareText({ text, scene: SCENES.chat }, done))
  },
  async sharePicture(uri, to) {
    if (!(await wechat.isInstalled())) return missing
    return ask('SendMessageToWX.Resp', (module, done) =>
      module.shareLocalImage({ imageUrl: uri, scene: SCENES[to] }, done),
    )
  },
  async pay(payment) {
    if (!(await wechat.isInstalled())) return missing
    return ask('PayReq.Resp', (to, done) => to.pay(payment, done))
  },
  launchMiniProgram: (userName, miniProgramType) =>
    ask('WXLaunchMiniProgramReq.Resp', (to, done) =>
      to.launchMiniProgram({ userName, miniProgramType, path: '' }, done),
    ),
}
