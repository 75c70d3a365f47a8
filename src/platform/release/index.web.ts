const scripts = () =>
  [...document.querySelectorAll('script[src]')].map((script) => script.getAttribute('src') ?? '')

/** Those of the page itself: files that are fetched later add theirs. */
const begunWith = scripts()

/** Whether the server has another build of the app by now than the one that this page began with. */
export async function isReplaced() {
  try {
    const answer = await fetch(location.pathname, { cache: 'no-cache', headers: { accept: 'text/html' } })
    const page = await answer.text()
    return answer.ok && begunWith.some((file) => !page.includes(file))
  } catch {
    return false
  }
}
