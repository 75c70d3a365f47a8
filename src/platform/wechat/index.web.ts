import { askParty, askWho, element, openPage, type Person, pageButton } from '../otherPartyPage'
import { WECHAT_MISSING, type Wechat } from './types'

const GREEN = '#07a955'
let registered = ''

/** Plays WeChat beside the app; the sandbox knows its people and hands out the codes. */
export const wechat: Wechat = {
  available: true,
  async registerApp(appID) {
    registered = appID
    return true
  },
  isInstalled: async () => true,
  async authorize(scope, state) {
    const people = await askParty<Person[]>('wechat/people')
    if (!people) return { errCode: WECHAT_MISSING }
    const person = await askWho(people, {
      party: '微信',
      colour: GREEN,
      wish: '该应用申请获得你的昵称、头像和性别。',
      agree: '允许',
      decline: '拒绝',
    })
    if (!person) return { errCode: -4 }
    const grant = await askParty<{ code: string }>('wechat/grant', {
      person,
      appid: registered,
      scope,
      state,
    })
    return grant ? { errCode: 0, code: grant.code } : { errCode: -1 }
  },
  launchMiniProgram: (userName) =>
    new Promise((resolve) => {
      const page = openPage('微信小程序', { background: '#fff', padding: '48px 28px 28px' }, [
        element('strong', { fontSize: '22px', color: GREEN }, '微信小程序'),
        element('p', { flex: '1' }, userName),
        pageButton('关闭', { background: '#f2f2f2', color: '#333' }, () => {
          page.remove()
          resolve({ errCode: 0 })
        }),
      ])
    }),
}
