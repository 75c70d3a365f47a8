/** What Apple tells about a person; name and e-mail come only the first time. */
export interface AppleCredential {
  user: string
  fullName: { givenName?: string | null; familyName?: string | null } | null
  email: string | null
  authorizationCode: string | null
  identityToken: string | null
}

export interface AppleSignIn {
  readonly available: boolean
  /** Asks for the name and the e-mail address. Rejects when the person cancels. */
  signIn(): Promise<AppleCredential>
}
