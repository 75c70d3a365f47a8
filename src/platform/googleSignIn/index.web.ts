/*
 * Gets the accounts from the sandbox, lets the user choose one on a simulated page and exchanges
 * the choice for Google's answer. A step that yields nothing ends the sign-in with a rejection
 * whose `code` tells which step it was.
 */
import { askParty, chooseAccount, type Person } from '../browser/otherAppPage'
import type { GoogleAnswer, GoogleSignIn } from './types'

const fail = (code: string) => Promise.reject(Object.assign(new Error(`Google sign-in: ${code}`), { code }))

/** Simulates Google's log-in; the accounts come from the sandbox. */
export const googleSignIn: GoogleSignIn = {
  available: true,
  hasPlayServices: async () => true,
  async signIn() {
    const people = await askParty<Person[]>('google/people')
    // An empty list passes this check and still opens the page.
    if (!people) return fail('PLAY_SERVICES_NOT_AVAILABLE')
    const person = await chooseAccount(people, {
      party: 'Google',
      colour: '#1a66d2',
      question: 'Choose an account to continue to this app.',
      agree: 'Continue',
      decline: 'Cancel',
    })
    if (!person) return fail('SIGN_IN_CANCELLED')
    return (await askParty<GoogleAnswer>('google/grant', { person })) ?? fail('SIGN_IN_FAILED')
  },
}
