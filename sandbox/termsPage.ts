/**
 * Builds the HTML of the user agreement and the privacy policy, in Chinese or English, from texts
 * held as constants. `termsPage` takes a number from the file name, uses it to find a document,
 * picks the language and fills one template with the texts and an inline stylesheet. It keeps no
 * state and loads nothing, so the result depends on its arguments alone. The texts go into the
 * markup as they are, so a `<` or `&` in them has to be written as an entity.
 */
interface Terms {
  title: string
  lead: string
  /**
   * The heading comes first and each further string becomes a paragraph of its own: "What we keep"
   * has three, so it yields one `h2` and three `p`.
   */
  sections: [heading: string, ...text: string[]][]
}

/**
 * The record type demands both languages, so the lookup by language in `termsPage` can't miss.
 * Nothing checks that the two have the same sections in the same order; a change to one has to be
 * made in the other by hand.
 */
const agreement: Record<'zh' | 'en', Terms> = {
  zh: {
    title: '用户协议',
    lead: '这份协议说明您如何使用本应用，以及我们能为您做什么。我们尽量写得简短明白。',
    sections: [
      ['应用能做什么', '您可以连接并控制吸奶器、冲奶机等母婴家电，记录宝宝的喂养与成长，并和家人一起照看。'],
      [
        '您的账号',
        '请使用您本人的手机号或邮箱登录，不要把验证码告诉任何人。退出登录后，这部手机上不再保留您家里的资料。',
      ],
      ['与家人共享', '您邀请的家人可以看到并控制家里的设备。请只邀请信任的人；您可以随时收回权限。'],
      [
        '安全使用家电',
        '远程操作前，请确认设备旁没有危险。冲好的奶请先试温再喂给宝宝。使用方法以产品说明书为准。',
      ],
      ['不代替医生', '应用中的曲线、提醒和建议仅供参考。宝宝不舒服时，请及时就医。'],
      ['协议的变更', '协议有重要变化时，应用会再次请您阅读并确认。您也可以随时注销账号，停止使用。'],
    ],
  },
  en: {
    title: 'User Agreement',
    lead: 'This agreement says how you may use the app and what we do for you. We have kept it short and plain.',
    sections: [
      [
        'What the app is for',
        'You can connect and control your breast pump, formula maker and other baby appliances, keep records of feeding and growth, and look after it all together with your family.',
      ],
      [
        'Your account',
        'Log in with your own phone number or e-mail address, and never pass on a verification code. Once you log out, this phone keeps nothing of your family.',
      ],
      [
        'Sharing with your family',
        'People you invite can see and control the appliances of your home. Invite only those you trust. You can take the right back at any time.',
      ],
      [
        'Using appliances safely',
        'Before you start an appliance from afar, make sure that nobody can get hurt. Always check the temperature of a bottle before you feed. The product’s manual has the last word.',
      ],
      [
        'No substitute for a doctor',
        'Curves, reminders and suggestions in the app are for orientation only. If your baby is unwell, please see a doctor.',
      ],
      [
        'Changes',
        'When something important changes, the app asks you to read and agree again. You can close your account at any time.',
      ],
    ],
  },
}

/**
 * Takes its type from `agreement`, so that `KINDS` can hold either document and `termsPage` needs
 * no case for each.
 */
const privacy: typeof agreement = {
  zh: {
    title: '隐私政策',
    lead: '宝宝和家人的信息很珍贵。这里说明我们保存什么、为什么保存，以及您如何掌控它们。',
    sections: [
      [
        '我们保存什么',
        '您的账号：手机号或邮箱、昵称和头像。',
        '您的家庭：家庭成员、房间、设备及其运行记录。',
        '宝宝的记录：您自己填写的喂养、成长和疫苗信息。',
      ],
      ['我们用来做什么', '只用于让应用正常工作：登录、控制设备、显示记录和发送您需要的提醒。'],
      [
        '手机权限',
        '蓝牙和位置用于寻找身边的设备，相机用于扫码和拍照，通知用于提醒。每项权限在用到时才会询问，您可以拒绝。',
      ],
      ['谁能看到', '您自己，以及您邀请的家人。我们不出售您的信息。'],
      ['您的权利', '您可以在“我的”页面查看和更改个人信息。注销账号后，账号及其中的记录会一并删除。'],
    ],
  },
  en: {
    title: 'Privacy Policy',
    lead: 'What concerns your baby and your family is precious. Here is what we keep, why we keep it, and how you stay in control.',
    sections: [
      [
        'What we keep',
        'Your account: phone number or e-mail address, nickname and picture.',
        'Your home: its members, rooms and appliances, and what the appliances recorded.',
        'Your baby’s records: what you enter yourself about feeding, growth and vaccines.',
      ],
      [
        'What it is for',
        'Only to make the app work: to log you in, control appliances, show your records and send the reminders you want.',
      ],
      [
        'Permissions on your phone',
        'Bluetooth and location find appliances near you, the camera reads codes and takes pictures, notifications remind you. The app asks for each when it is needed, and you may say no.',
      ],
      ['Who can see it', 'You, and the family members you invite. We don’t sell your data.'],
      [
        'Your rights',
        'You can see and change your details under “Me”. When you close your account, the account and its records are deleted.',
      ],
    ],
  },
}

/** The texts, by the number in the page's address. */
const KINDS: Record<string, typeof agreement | undefined> = { 1: privacy, 2: agreement }

/**
 * The dark rule wins over the plain `:root` because its attribute selector makes it more specific.
 * The attribute is written when the page is built, so the colours don't follow a later change of
 * theme.
 */
const style = `
:root { --bg-color: #fff; --text-color: #54565a; --title-color: #333; --soft: #fff6f0 }
:root[data-theme=dark] { --bg-color: #232323; --text-color: #ccc; --title-color: #f1f1f1; --soft: #332b27 }
body {
  margin: 0 auto; padding: 20px 20px 48px; max-width: 640px; background: var(--bg-color); color: var(--text-color);
  font: 15px/1.7 system-ui, "PingFang SC", "Noto Sans CJK SC", sans-serif; overflow-wrap: break-word;
}
h1, h2 { color: var(--title-color); line-height: 1.4 }
h1 { margin: 0 0 12px; font-size: 24px }
h2 { margin: 28px 0 6px; font-size: 17px }
p { margin: 0 0 8px }
.lead { padding: 14px 16px; border-radius: 14px; background: var(--soft) }`

/** The page with this file name; undefined for an unknown number. */
export function termsPage(name: string, { lang = '', theme }: { lang?: string; theme?: string }) {
  // Only the beginning counts: "zh-CN" gives Chinese, while "en-US", "fr" and a missing language
  // give English.
  const spoken = lang.startsWith('zh') ? 'zh' : 'en'
  // The name has to end in an underscore, one digit and `_1.html`: "x_2_1.html" gives "2" and so
  // the agreement, but "x_12_1.html" doesn't match. Without a match the key is an empty string,
  // which `KINDS` doesn't have, and the result is undefined as for an unknown number.
  const terms = KINDS[/_(\d)_1\.html$/.exec(name)?.[1] ?? '']?.[spoken]
  if (!terms) return
  // Both lists are joined with an empty string, since an array put straight into a template would
  // show commas between its items.
  const sections = terms.sections.map(
    ([heading, ...text]) => `<h2>${heading}</h2>${text.map((line) => `<p>${line}</p>`).join('')}`,
  )
  // The app sends its theme, and shows the title in its own header.
  const title = theme ? '' : `<h1>${terms.title}</h1>`
  // The `lang` attribute names the language of the text chosen, not the one requested. Any theme
  // but "dark" becomes "light", so the argument itself never reaches the markup. The `title`
  // element stays even when the heading is left out.
  return `<!doctype html>
<html lang="${spoken}" data-theme="${theme === 'dark' ? 'dark' : 'light'}">
<head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${terms.title}</title><style>${style}</style></head>
<body>${title}<p class="lead">${terms.lead}</p>${sections.join('')}</body></html>`
}
