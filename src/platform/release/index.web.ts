/** The files that this page began with. Those that are fetched later aren't deferred. */
const ownFiles = () =>
  [...document.querySelectorAll('script[defer]')].map((script) => script.getAttribute('src') ?? '')

/** Whether the server has another build of the app by now than the one that this page began with. */
export async function isReplaced() {
  try {
    const answer = await fetch(location.pathname, { cache: 'no-cache', headers: { accept: 'text/html' } })
    const page = await answer.text()
    return answer.ok && ownFiles().some((file) => !page.includes(file))
  } catch {
    return false
  }
}
