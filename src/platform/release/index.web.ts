/** The scripts in the page's HTML. Those that are loaded later have no `defer`. */
const ownFiles = () =>
  [...document.querySelectorAll('script[defer]')].map((script) => script.getAttribute('src') ?? '')

/** Whether the server now has another build of the app than the one that this page has loaded. */
export async function isReplaced() {
  try {
    const answer = await fetch(location.pathname, { cache: 'no-cache', headers: { accept: 'text/html' } })
    const page = await answer.text()
    return answer.ok && ownFiles().some((file) => !page.includes(file))
  } catch {
    return false
  }
}
