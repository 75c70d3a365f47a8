/*
 * Runs the generated script in the test's document and reads the style element it appends.
 */
import { ThemeManager } from '@/theme/ThemeManager'
import { getJS } from './termsStyle'

test('the terms are dark in dark mode', () => {
  ThemeManager.currentMode = 'dark'
  new Function(getJS())()
  expect(document.head.lastElementChild!.textContent).toContain('#232323')
})
