import type { TokenInfo } from './request/types'

/** What services need of the stores above them. The registry fills it in when it is made. */
export interface Ports {
  /** The current interface language, such as "zh" or "en". */
  languageKey(): string
  isQAMode(): boolean
  setTokenInfo(tokenInfo: TokenInfo): Promise<void>
  logout(): Promise<void>
}

export const ports: Ports = {
  languageKey: () => 'zh',
  isQAMode: () => false,
  setTokenInfo: async () => {},
  logout: async () => {},
}
