export interface GoogleAnswer {
  idToken: string
  user: { id: string; email?: string; name?: string | null; photo?: string | null }
}

export interface GoogleSignIn {
  readonly available: boolean
  /** Rejects when the phone lacks Google's services. */
  hasPlayServices(): Promise<boolean>
  /** Rejects with a `code` when the user cancels or the service fails. */
  signIn(options: { scopes: string[]; iosClientId: string }): Promise<GoogleAnswer>
}
