import { render } from '@testing-library/react'
import { Platform, type TextStyle } from 'react-native'

jest.mock('react-native/Libraries/Text/TextAncestorContext', () => ({
  default: require('react').createContext(false),
}))
jest.mock('react-native/Libraries/Text/Text', () => ({
  default: ({ style }: { style: TextStyle }) =>
    require('react-native').StyleSheet.flatten(style)?.fontFamily ?? 'none',
}))
const Text = require('./phoneText').default
const Within = require('react-native/Libraries/Text/TextAncestorContext').default

test.each([
  ['android', undefined, false, 'sans-serif'],
  ['android', { fontWeight: 'bold' }, false, 'sans-serif'],
  ['android', [{ fontWeight: '500' }, { color: 'red' }], false, 'sans-serif-medium'],
  ['android', { fontFamily: 'Montserrat-Bold' }, false, 'Montserrat-Bold'],
  ['android', undefined, true, 'none'],
  ['ios', undefined, false, 'none'],
])('%s, a text of style %j, within another one %j: face %s', (os, style, within, face) => {
  Platform.OS = os as 'android'
  const page = render(
    <Within value={within}>
      <Text style={style} />
    </Within>,
  )
  expect(page.container.textContent).toBe(face)
  Platform.OS = 'web'
})
