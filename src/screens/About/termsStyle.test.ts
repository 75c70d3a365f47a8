import { ThemeManager } from '@/theme/ThemeManager'
import { getJS } from './termsStyle'

test('the pages of terms are dark when the app is', () => {
  ThemeManager.currentMode = 'dark'
  new Function(getJS())()
  expect(document.head.lastElementChild!.textContent).toContain('#232323')
})
