/*
 * Offers Apple's own sign-in on iOS, requesting the full name and the e-mail address.
 */
import { AppleAuthenticationScope, signInAsync } from 'expo-apple-authentication'
import { Platform } from 'react-native'
import type { AppleSignIn } from './types'

export const appleSignIn: AppleSignIn = {
  available: Platform.OS === 'ios',
  signIn: () =>
    signInAsync({ requestedScopes: [AppleAuthenticationScope.FULL_NAME, AppleAuthenticationScope.EMAIL] }),
}
