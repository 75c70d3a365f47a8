import { askParty, chooseAccount, type Person } from '../browser/otherAppPage'
import type { AppleCredential, AppleSignIn } from './types'

/**
 * Rejects with an error that carries a `code`, by which callers can tell a cancelled sign-in from
 * a failed one.
 */
const fail = (code: string) => Promise.reject(Object.assign(new Error(`Apple sign-in: ${code}`), { code }))

/** Simulates Sign in with Apple; the accounts come from the sandbox. */
export const appleSignIn: AppleSignIn = {
  available: true,
  async signIn() {
    // Without an answer here no account can be chosen, and the sign-in ends with the same code as
    // when the user cancels.
    const people = await askParty<Person[]>('apple/people')
    const person =
      people &&
      (await chooseAccount(people, {
        party: 'Apple',
        colour: '#111',
        question: 'Sign in to this app with your Apple Account. It gets your name and e-mail address.',
        agree: 'Continue',
        decline: 'Cancel',
      }))
    if (!person) return fail('ERR_REQUEST_CANCELED')
    // Returning the rejected promise from `fail` makes `signIn` itself reject.
    return (await askParty<AppleCredential>('apple/grant', { person })) ?? fail('ERR_REQUEST_FAILED')
  },
}
