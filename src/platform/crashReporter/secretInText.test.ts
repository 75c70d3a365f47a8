/*
 * Checks that `SECRET_IN_TEXT` wants a name followed by a value, even after a line break, and
 * passes over exception names and plain sentences that merely mention a token.
 */
import { SECRET_IN_TEXT } from './secretInText'

test.each([
  ['java.io.IOException: https://a.example/?accessToken=hush', true],
  ['java.lang.IllegalStateException: no answer\nfor {"WifiPassword": "hush"}', true],
  ['android.view.WindowManager$BadTokenException: Unable to add window; is your activity running?', false],
  ['java.lang.RuntimeException: the token is not valid', false],
])('text of a native crash: %j, contains a secret: %j', (text, hasSecret) => {
  // On Android the expression has to match the whole text.
  expect(new RegExp(`^(?:${SECRET_IN_TEXT.source})$`).test(text)).toBe(hasSecret)
})
