/** What WeChat reports: 0 done, -2 cancelled by the person, other numbers name a fault. */
export interface WechatAnswer {
  errCode: number
  errStr?: string
}

export interface WechatGrant extends WechatAnswer {
  /** To be exchanged for an access token, once. */
  code?: string
}

/** The answer while the phone has no WeChat, or the build no way to it. */
export const WECHAT_MISSING = 40009

/** What the servers have agreed with WeChat on, signed by them. */
export interface WechatPayment {
  partnerId: string
  prepayId: string
  nonceStr: string
  timeStamp: string
  package: string
  sign: string
}

export interface Wechat {
  /** Whether this build can talk to WeChat at all. */
  readonly available: boolean
  registerApp(appID: string, universalLink: string): Promise<boolean>
  isInstalled(): Promise<boolean>
  /** Asks the person in WeChat whether this app may know who they are. */
  authorize(scope: string, state: string): Promise<WechatGrant>
  /** Offers a text to a chat that the person chooses there. */
  shareText(text: string): Promise<WechatAnswer>
  /** Offers a picture to a chat that the person chooses there, or to all friends ("Moments"). */
  sharePicture(uri: string, to: 'chat' | 'moments'): Promise<WechatAnswer>
  /** Asks the person to pay there. The answer may come late, or never. */
  pay(payment: WechatPayment): Promise<WechatAnswer>
  /** Opens a mini-program; `type` 0 is its released version. */
  launchMiniProgram(userName: string, type: number): Promise<WechatAnswer>
}
