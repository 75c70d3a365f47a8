import { ThemeManager } from '@/theme/ThemeManager'

/** Script that gives the terms, which are web pages, the colours of the app's theme. */
export function getJS(): string {
  const css = ThemeManager.isDarkMode
    ? `:root { --bg-color: #232323 !important; --text-color: #f1f1f1 !important; }
       body { color: rgb(241, 241, 241) !important; }
       .content { background: #232323 !important; }
       .content strong, .content p > span { color: #f1f1f1 !important; }`
    : `:root { --bg-color: #ffffff !important; --text-color: #333333 !important; }
       body { background: #fff !important; }`
  return `(function () {
  var style = document.createElement('style')
  style.textContent = ${JSON.stringify(css)}
  document.head.appendChild(style)
})()
true`
}
