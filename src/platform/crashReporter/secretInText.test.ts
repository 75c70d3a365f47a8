import { SECRET_IN_TEXT } from './secretInText'

test.each([
  ['java.io.IOException: https://a.example/?accessToken=hush', true],
  ['java.lang.IllegalStateException: no answer\nfor {"WifiPassword": "hush"}', true],
  ['android.view.WindowManager$BadTokenException: Unable to add window; is your activity running?', false],
  ['java.lang.RuntimeException: the token is not valid', false],
])('a crash of native code is withheld for a secret in its text: %j', (text, isWithheld) => {
  // Android compares whole texts.
  expect(new RegExp(`^(?:${SECRET_IN_TEXT.source})$`).test(text)).toBe(isWithheld)
})
