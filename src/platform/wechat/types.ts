/** WeChat's result: `errCode` is 0 for success, -2 if the user cancelled, another number for an error. */
export interface WechatAnswer {
  errCode: number
  errStr?: string
}

export interface WechatGrant extends WechatAnswer {
  /** To be exchanged for an access token, once. */
  code?: string
}

/** The `errCode` when WeChat isn't installed, or the build lacks its SDK. */
export const WECHAT_MISSING = 40009

/** A payment that the servers have registered with WeChat and signed. */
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
  /** Asks the user in WeChat for permission to log in with their account. */
  authorize(scope: string, state: string): Promise<WechatGrant>
  /** Sends a text to a chat that the user chooses in WeChat. */
  shareText(text: string): Promise<WechatAnswer>
  /** Sends a picture to a chat that the user chooses in WeChat, or to all friends ("Moments"). */
  sharePicture(uri: string, to: 'chat' | 'moments'): Promise<WechatAnswer>
  /** Asks the user to pay in WeChat. The answer may come late, or never. */
  pay(payment: WechatPayment): Promise<WechatAnswer>
  /** Opens a mini-program; `type` 0 is its released version. */
  launchMiniProgram(userName: string, type: number): Promise<WechatAnswer>
}
