/** The user's data from Apple. Name and e-mail address only come at the first log-in. */
export interface AppleCredential {
  user: string
  fullName: { givenName?: string | null; familyName?: string | null } | null
  email: string | null
  authorizationCode: string | null
  identityToken: string | null
}

export interface AppleSignIn {
  readonly available: boolean
  /** Also asks for the name and the e-mail address. Rejects when the user cancels. */
  signIn(): Promise<AppleCredential>
}
