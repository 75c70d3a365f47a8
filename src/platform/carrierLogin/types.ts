/** A place on the carrier's page, in points; without `left` it is centred. */
export interface PagePlace {
  width: number
  height: number
  left?: number
  /** From the page's upper edge, or with `bottom` from its lower one. */
  top?: number
  bottom?: number
}

export interface PageText extends PagePlace {
  /** Colours are whole numbers, as the phone's service takes them. */
  color: number
  size: number
}

/** How the carrier's page looks. Pictures are given by their addresses. */
export interface CarrierPage {
  background: string
  navigationBarColor: number
  logo: PagePlace & { picture: string }
  number: PageText
  slogan: PageText
  button: PageText & { text: string; picture: string; disabledPicture: string }
  agreement: PageText & {
    /** Texts in a row; those with an address are links. */
    parts: { text: string; link?: string }[]
    linkColor: number
    boxSize: number
    checkedPicture: string
    uncheckedPicture: string
  }
  /** The service's own agreement dialog on Android. */
  dialog?: {
    title: string
    parts: { text: string; link?: string }[]
    decline: string
    agree: string
    hint: string
    background: number
    color: number
    linkColor: number
    dividerColor: number
  }
}

/** One of the app's root views on the carrier's page, by the name under which it is registered. */
export interface EmbeddedView extends PagePlace {
  name: string
}

/** Codes below 1000 are events on the page; from 1000 on the log-in has ended. */
export interface LoginEvent {
  code: number
  /** The log-in token on success. */
  content?: string
  operator?: string
}

export interface CarrierLogin {
  readonly available: boolean
  setLoggerEnable(on: boolean): void
  /** Resolves when the service has answered; `isInitSuccess` tells whether it succeeded. */
  init(params: { time: number; appKey: string; channel: string; isProduction: boolean }): Promise<void>
  isInitSuccess(): Promise<boolean>
  /** Whether the network, the SIM card and its carrier allow a log-in now. */
  checkLoginEnable(): Promise<boolean>
  /** Fetches the masked number ahead of the page. */
  preLogin(timeout: number): Promise<void>
  addLoginCustomConfig(page: CarrierPage, views: EmbeddedView[]): void
  /** Opens the page; everything else is reported by events. */
  login(timeout: number): void
  dismissLoginPage(): void
  addLoginEventListener(listener: (event: LoginEvent) => void): void
  /** The log-in button was pressed while the agreement box was not ticked. */
  addUncheckBoxEventListener(listener: () => void): void
  /** Ticks the box and goes on with the log-in. */
  confirmPrivacyAgreeAndLogin(): void
  /** Whether the embedded view over the whole page takes touches. */
  setLicenseOverlayInteractive(on: boolean): void
}
