/*
 * Plays WeChat's part in a browser: it opens pages on which a tester chooses what WeChat would
 * answer, and returns that as the `errCode` a phone build would give. Who can log in, what a
 * payment costs and whether it went through is asked from the sandbox. Call `registerApp` before
 * `authorize`, which sends the registered ID along.
 */
import { askToPay, LATE } from '../browser/cashierPage'
import { hasApp } from '../browser/installedApps'
import {
  askParty,
  chooseAccount,
  element,
  type Person,
  pageButton,
  say,
  visit,
} from '../browser/otherAppPage'
import { offerPicture } from '../browser/sharedPicturePage'
import { sendText } from '../browser/textPage'
import { WECHAT_MISSING, type Wechat, type WechatAnswer } from './types'

const GREEN = '#07a955'
/**
 * Stays empty until `registerApp` is called, and is kept only as long as the page is loaded.
 */
let registered = ''

/** Simulates WeChat; its accounts and log-in codes come from the sandbox. */
export const wechat: Wechat = {
  available: true,
  async registerApp(appID) {
    registered = appID
    return true
  },
  isInstalled: async () => hasApp('com.tencent.mm'),
  async authorize(scope, state) {
    const people = await askParty<Person[]>('wechat/people')
    // No list of people counts as a missing WeChat, so the app shows the same as on a phone
    // without it.
    if (!people) return { errCode: WECHAT_MISSING }
    const person = await chooseAccount(people, {
      party: say('微信', 'WeChat'),
      colour: GREEN,
      question: say(
        '该应用申请获得你的昵称、头像和性别。',
        'This app asks for your name, picture and gender.',
      ),
      agree: say('允许', 'Allow'),
      decline: say('拒绝', 'Decline'),
    })
    // Declining a log-in has its own number, unlike the -2 for a cancelled message or payment.
    if (!person) return { errCode: -4 }
    const grant = await askParty<{ code: string }>('wechat/grant', {
      person,
      appid: registered,
      scope,
      state,
    })
    return grant ? { errCode: 0, code: grant.code } : { errCode: -1 }
  },
  shareText: async (text) => ({
    errCode: (await sendText('wechat', say('微信', 'WeChat'), GREEN, text)) ? 0 : -2,
  }),
  // The four buttons cover success, cancelling, and a failure with and without `errStr`, so each
  // branch of a caller can be tried.
  sharePicture(uri, to) {
    const party = to === 'chat' ? say('微信聊天', 'WeChat chat') : say('微信朋友圈', 'WeChat Moments')
    return offerPicture<WechatAnswer>(party, GREEN, uri, [
      { label: say('发送', 'Send'), answer: { errCode: 0 } },
      { label: say('取消', 'Cancel'), answer: { errCode: -2 } },
      {
        label: say('失败，说明原因', 'Fail, and say why'),
        answer: { errCode: -3, errStr: say('网络不可用', 'No connection') },
      },
      { label: say('失败，不说原因', 'Fail without a word'), answer: { errCode: -1 } },
    ])
  },
  async pay({ prepayId }) {
    // One address serves both steps: asked without data it returns the bill, and with `after` it
    // makes the payment.
    const cashier = `wechat/cashier/${prepayId}`
    const bill = await askParty<{ money: number }>(cashier)
    if (!bill) return { errCode: -1 }
    const payment = await askToPay(
      say('微信支付', 'WeChat Pay'),
      GREEN,
      say('虚拟币充值', 'Coins'),
      `¥${bill.money}`,
    )
    if (payment === 'cancelled') return { errCode: -2 }
    // This promise stays open for good, as when WeChat never answers, so callers can't rely on
    // `pay` to end their waiting state.
    if (payment === 'never') return new Promise(() => {})
    // For a late payment the sandbox gets the delay too, and the answer is held back here for the
    // same time. Otherwise both are 0.
    const after = payment === 'late' ? LATE : 0
    const isPaid = await askParty(cashier, { after })
    await new Promise((resolve) => setTimeout(resolve, after))
    return { errCode: isPaid ? 0 : -1 }
  },
  // Nothing is launched: the page shows the `userName`, and closing it counts as success. The type
  // isn't used.
  launchMiniProgram(userName) {
    const title = say('微信小程序', 'WeChat mini program')
    return visit<WechatAnswer>(title, { background: '#fff', padding: '48px 28px 28px' }, (close) => [
      element('strong', { fontSize: '22px', color: GREEN }, title),
      element('p', { flex: '1' }, userName),
      pageButton(say('关闭', 'Close'), { background: '#f2f2f2', color: '#333' }, () => close({ errCode: 0 })),
    ])
  },
}
