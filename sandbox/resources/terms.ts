import { type App, plain, type Resource } from '../http.ts'
import { withUser } from '../openApi.ts'
import type { World } from '../world.ts'

/** The version in force, and the last one that each user has agreed to. */
class Terms {
  version = '1.0'
  readonly signed = new Map<string, string>()

  agreed = (uid: string) => this.signed.get(uid) === this.version
}

export const terms = (world: World) => world.slice('terms', () => new Terms())

const PAGES: Record<string, [title: string, ...text: string[]]> = {
  _2_1: [
    '用户协议 User agreement',
    '本应用帮助家长使用母婴家电，并记录宝宝的日常。请保管好您的账号，只把设备分享给您信任的家人。',
    '应用中的建议仅供参考，不能代替医生的意见。',
    'This app helps parents to use their baby appliances and to keep their baby’s records. Keep your account to yourself and share appliances only with people you trust.',
    'What the app suggests does not replace a doctor’s advice.',
  ],
  _1_1: [
    '隐私政策 Privacy policy',
    '我们只保存应用运行所需的信息：您的账号、家庭、设备以及您为宝宝填写的记录。',
    '您可以随时在“我的”页面更改或删除这些信息。注销账号后，全部记录会一并删除。',
    'We keep what the app needs to work: your account, homes, appliances and the records that you enter for your baby.',
    'You can change or remove them at any time. Closing the account removes them all.',
  ],
}

const page = ([title, ...text]: string[]) => `<!doctype html>
<html lang="zh"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>body{font:16px/1.7 sans-serif;color:#4a4038;margin:24px}h1{font-size:20px}</style>
<h1>${title}</h1>${text.map((line) => `<p>${line}</p>`).join('')}</html>`

/** The terms of use: their pages, and who has agreed to which version. */
export const termsOfUse: Resource = (app: App, world) => {
  app.get('/gdpr/:name', (c) => {
    const found = Object.keys(PAGES).find((end) => c.req.param('name').endsWith(`${end}.html`))
    return found ? c.html(page(PAGES[found])) : c.notFound()
  })

  app.get(
    '/app/users/terms',
    withUser(world, (c, { uid }) => plain(c, { need_to_sign: !terms(world()).agreed(uid) })),
  )

  app.put(
    '/app/users/terms',
    withUser(world, async (c, { uid }) => {
      const book = terms(world())
      const { terms: entries }: any = await c.req.json()
      // Whoever names no version agrees to the one in force.
      book.signed.set(uid, entries?.[0]?.version ?? book.version)
      return plain(c, {})
    }),
  )
}
