/*
 * Holds the router instructions as data and turns them into one list that a page can draw from top
 * to bottom. A maker's key selects a guide, the app's language selects its Chinese or English
 * version, and `routerGuideContent` then numbers the steps and puts each picture after its step.
 * `pictureShape` gives the proportions for the same key, so a page can reserve the height of a
 * picture. Steps and pictures are separate arrays matched by index, so both must keep the same
 * order.
 */
import type { ImageSourcePropType } from 'react-native'

/**
 * An entry holds either a text or a picture. Declaring the other property as `undefined` lets
 * callers read `text` and `image` from any entry without first checking which kind it is.
 */
type Entry = { text: string; image?: undefined } | { image: ImageSourcePropType; text?: undefined }
/**
 * The languages the guides are written in, not those of the app; `routerGuideContent` maps each
 * app language to one of these two.
 */
type Language = 'zh' | 'en'
interface RouterGuideContent {
  /**
   * Absent when the maker has no guide, so a caller needs a default, such as the empty list in the
   * test.
   */
  content?: Entry[]
}

/** In the order of the page; each is also the key of the maker's name. */
export const routerMakers = ['TP_LINK', 'D_LINK', 'NETGEAR', 'ASUS'] as const
/**
 * Derived from the list above, so a name added there makes the compiler ask for its entry in both
 * `SHAPES` and `guides`.
 */
type Maker = (typeof routerMakers)[number]

/** Height divided by width of a maker's pictures. */
const SHAPES: Record<Maker, number> = { TP_LINK: 0.583, D_LINK: 0.583, NETGEAR: 0.525, ASUS: 0.525 }
/**
 * Multiply a width by this to get the height: 300 wide gives 174.9 for `TP_LINK` and 157.5 for
 * `ASUS`. The cast does no check at run time, so a name outside `routerMakers` gives `undefined`.
 */
export const pictureShape = (name: string) => SHAPES[name as Maker]

/** Each picture belongs to the step at the same index. The last step, which leads back to the app, has none. */
const guides: Record<Maker, Record<Language, { steps: string[]; pictures: ImageSourcePropType[] }>> = {
  TP_LINK: {
    zh: {
      steps: [
        '将手机连接到路由器的Wi-Fi，在浏览器中打开 192.168.1.1（或路由器底部标签上的地址），输入管理员密码登录。',
        '打开“无线设置”，如已开启“双频合一”，请先将其关闭。将2.4G网络的名称改为以“-2.4G”结尾。',
        '将5G网络的名称改为以“-5G”结尾，密码保持不变。',
        '点击“保存”。手机会暂时断开Wi-Fi，属正常现象。',
        '返回添加设备的页面，选择以“-2.4G”结尾的Wi-Fi并输入密码。',
      ],
      pictures: [
        require('@/assets/images/tp_link_photo_1_zh.png'),
        require('@/assets/images/tp_link_photo_2_zh.png'),
        require('@/assets/images/tp_link_photo_3_zh.png'),
        require('@/assets/images/tp_link_photo_4_zh.png'),
      ],
    },
    en: {
      steps: [
        'Connect your phone to the router’s Wi-Fi. Open 192.168.1.1 in a browser, or the address on the router’s label, and log in.',
        'Open Wireless. If Smart Connect is on, turn it off first. Change the name of the 2.4G network so that it ends in -2.4G.',
        'Change the name of the 5G network so that it ends in -5G. Leave the passwords as they are.',
        'Tap Save. Your phone loses the Wi-Fi for a moment: that’s fine.',
        'Go back to adding the device, choose the Wi-Fi that ends in -2.4G and enter its password.',
      ],
      pictures: [
        require('@/assets/images/tp_link_photo_en_1.png'),
        require('@/assets/images/tp_link_photo_en_2.png'),
        require('@/assets/images/tp_link_photo_en_3.png'),
        require('@/assets/images/tp_link_photo_en_4.png'),
      ],
    },
  },
  D_LINK: {
    zh: {
      steps: [
        '将手机连接到路由器的Wi-Fi，在浏览器中打开 192.168.0.1（或路由器底部标签上的地址），输入管理员密码登录。',
        '打开“无线设置”，如已开启“智能连接”，请先将其关闭。将2.4G网络的名称改为以“-2.4G”结尾。',
        '将5G网络的名称改为以“-5G”结尾，密码保持不变，然后点击“保存”。手机会暂时断开Wi-Fi，属正常现象。',
        '返回添加设备的页面，选择以“-2.4G”结尾的Wi-Fi并输入密码。',
      ],
      pictures: [
        require('@/assets/images/d_link_photo_1_zh.png'),
        require('@/assets/images/d_link_photo_2_zh.png'),
        require('@/assets/images/d_link_photo_3_zh.png'),
      ],
    },
    en: {
      steps: [
        'Connect your phone to the router’s Wi-Fi. Open 192.168.0.1 in a browser, or the address on the router’s label, and log in.',
        'Open Wireless. If Smart Connect is on, turn it off first. Change the name of the 2.4G network so that it ends in -2.4G.',
        'Change the name of the 5G network so that it ends in -5G, leave the passwords as they are and tap Save. Your phone loses the Wi-Fi for a moment: that’s fine.',
        'Go back to adding the device, choose the Wi-Fi that ends in -2.4G and enter its password.',
      ],
      pictures: [
        require('@/assets/images/d_link_photo_en_1.png'),
        require('@/assets/images/d_link_photo_en_2.png'),
        require('@/assets/images/d_link_photo_en_3.png'),
      ],
    },
  },
  NETGEAR: {
    zh: {
      steps: [
        '将手机连接到路由器的Wi-Fi，在浏览器中打开 192.168.1.1（或路由器底部标签上的地址），输入管理员密码登录。',
        '打开“无线”，如已勾选“智能连接”，请先取消勾选。将2.4GHz网络的名称改为以“-2.4G”结尾。',
        '将5GHz网络的名称改为以“-5G”结尾，密码保持不变，然后点击“应用”。手机会暂时断开Wi-Fi，属正常现象。',
        '返回添加设备的页面，选择以“-2.4G”结尾的Wi-Fi并输入密码。',
      ],
      pictures: [
        require('@/assets/images/netgear_photo_1_zh.png'),
        require('@/assets/images/netgear_photo_2_zh.png'),
        require('@/assets/images/netgear_photo_3_zh.png'),
      ],
    },
    en: {
      steps: [
        'Connect your phone to the router’s Wi-Fi. Open 192.168.1.1 in a browser, or the address on the router’s label, and log in.',
        'Open Wireless. If Smart Connect is ticked, untick it first. Change the name of the 2.4GHz network so that it ends in -2.4G.',
        'Change the name of the 5GHz network so that it ends in -5G, leave the passwords as they are and tap Apply. Your phone loses the Wi-Fi for a moment: that’s fine.',
        'Go back to adding the device, choose the Wi-Fi that ends in -2.4G and enter its password.',
      ],
      pictures: [
        require('@/assets/images/netgear_photo_en_1.png'),
        require('@/assets/images/netgear_photo_en_2.png'),
        require('@/assets/images/netgear_photo_en_3.png'),
      ],
    },
  },
  ASUS: {
    zh: {
      steps: [
        '将手机连接到路由器的Wi-Fi，在浏览器中打开 192.168.50.1（或路由器底部标签上的地址）并登录。打开“无线网络”，关闭“智能连接”（Smart Connect，双频合一）。',
        '将2.4GHz网络的名称改为以“-2.4G”结尾。',
        '将5GHz网络的名称改为以“-5G”结尾，密码保持不变。',
        '点击“应用”。手机会暂时断开Wi-Fi，属正常现象。',
        '返回添加设备的页面，选择以“-2.4G”结尾的Wi-Fi并输入密码。',
      ],
      pictures: [
        require('@/assets/images/ausu_photo_1_zh.png'),
        require('@/assets/images/ausu_photo_2_zh.png'),
        require('@/assets/images/ausu_photo_3_zh.png'),
        require('@/assets/images/ausu_photo_4_zh.png'),
      ],
    },
    en: {
      steps: [
        'Connect your phone to the router’s Wi-Fi. Open 192.168.50.1 in a browser, or the address on the router’s label, and log in. Open Wireless and turn Smart Connect off: it merges both networks.',
        'Change the name of the 2.4GHz network so that it ends in -2.4G.',
        'Change the name of the 5GHz network so that it ends in -5G. Leave the passwords as they are.',
        'Tap Apply. Your phone loses the Wi-Fi for a moment: that’s fine.',
        'Go back to adding the device, choose the Wi-Fi that ends in -2.4G and enter its password.',
      ],
      pictures: [
        require('@/assets/images/ausu_photo_en_1.png'),
        require('@/assets/images/ausu_photo_en_2.png'),
        require('@/assets/images/ausu_photo_en_3.png'),
        require('@/assets/images/ausu_photo_en_4.png'),
      ],
    },
  },
}

/** Guide to giving the networks of a maker's router different names: steps and pictures in turn. */
export function routerGuideContent(name: string, language: string): RouterGuideContent {
  // Matches any code that contains `zh`, so `zh-Hant` gets the Chinese guide as well. Every other
  // language, `de` for instance, falls back to English.
  const isChinese = language.includes('zh')
  // `name` may be any string, and the cast merely satisfies the compiler. The `?.` is what keeps
  // an unknown maker such as `OTHER` from throwing when its language is looked up.
  const guide = guides[name as Maker]?.[isChinese ? 'zh' : 'en']
  if (!guide) return {}
  // A step becomes one or two entries, which `flatMap` joins into a flat list. The five steps and
  // four pictures of `TP_LINK` give nine entries, the four steps and three pictures of `D_LINK`
  // give seven.
  const content = guide.steps.flatMap((step, index): Entry[] => {
    // The number is added here, so the stored steps must not carry their own. Index 0 begins with
    // `1、` in Chinese and `1. ` in English.
    const text = `${index + 1}${isChinese ? '、' : '. '}${step}`
    // An index past the end of `pictures` gives `undefined`, and so a step without a picture.
    // Removing a picture from the middle of the array would move each later one up to the step
    // before its own.
    return guide.pictures[index] ? [{ text }, { image: guide.pictures[index] }] : [{ text }]
  })
  return { content }
}
