import { render } from '@testing-library/react'
import type { TextStyle } from 'react-native'

jest.mock('react-native/Libraries/Text/TextAncestorContext', () => ({
  default: require('react').createContext(false),
}))
jest.mock('react-native/Libraries/Text/Text', () => ({
  // Draws the name of the font as its content, so the test can read it from the page.
  default: ({ style }: { style: TextStyle }) =>
    require('react-native').StyleSheet.flatten(style)?.fontFamily ?? 'none',
}))
const Text = require('./phoneText').default
const Within = require('react-native/Libraries/Text/TextAncestorContext').default

test.each([
  [undefined, false, 'SourceHanSansCN-Regular'],
  [{ fontWeight: 'bold' }, false, 'SourceHanSansCN-Heavy'],
  [[{ fontWeight: 500 }, { color: 'red' }], false, 'SourceHanSansCN-Medium'],
  [{ fontFamily: 'Montserrat-Bold' }, false, 'Montserrat-Bold'],
  [undefined, true, 'none'],
])('a text of style %j, within another one: %j, has the font %s', (style, within, face) => {
  const page = render(
    <Within value={within}>
      <Text style={style} />
    </Within>,
  )
  // `fontFamily` may be a comma-separated list, of which only the first name counts.
  expect(page.container.textContent?.split(',')[0]).toBe(face)
})
