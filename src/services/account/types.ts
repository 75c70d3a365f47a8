/** A log-in by an account of another service, as the backend takes it. */
export interface ThirdLoginParams {
  lang?: string
  thirdType?: 'wechat' | 'qq' | 'facebook' | 'twitter' | 'google' | 'apple'
  token?: string
  tokenSecret?: string
  unionId?: string
  /** 1 male, 2 female, 0 unknown. */
  sex?: number | string
  appKey?: string
  appKeySecret?: string
  fullName?: unknown
  authorizationCode?: string | null
  tokenIdentity?: string | null
  isOauth?: boolean
  pkg?: string
  /** The name of the home that a new account begins with. */
  homeName?: string
  thirdPartyUserToken?: string
  thirdPartyUserRefreshToken?: string
}

/** The server's answer to a successful log-in. */
export interface LoginResult {
  uid?: string
  jwtAuthenticationDto?: { token?: string }
  refreshToken?: string
  createdAt?: number
  expiredAt?: number
  /**
   * Only after a log-in with an external account: authorises requests that read the account and bind a phone number to
   * it.
   */
  userToken?: string
}

/** The logged-in person as the backend knows them; further fields are kept as they come. */
export interface UserInfo {
  nickname?: string
  avatar?: string
  /** 1 male, 2 female. */
  gender?: number
  /** 1 mother, 2 father, 3 grandparent or other, 4 other guardian. */
  identity?: number
  /** "YYYY-MM-DD" */
  birthday?: string
  address?: string
  /** Phone number with the country's prefix. */
  mobile?: string
  email?: string
  /** Id of the linked WeChat account. */
  openid?: string
  hasPass?: boolean
  lang?: string
  [field: string]: unknown
}

export interface ProfileBody {
  nickname: string
  identity: number
  birthday: string
}

export interface BabyBody {
  name: string
  birthday: string
  gender?: number
  height?: number
  weight?: number
}
