/** Where a maker's log-in page leads back into the app. */
const RETURN = /^tavemi:\/\/maker-account\/?(?:\?([^#]*))?(?:#|$)/i

function decoded(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** What the maker's page has answered; nothing when the link is another one. */
export function readReturnLink(link: string) {
  const found = RETURN.exec(link)
  if (!found) return undefined
  const pairs = (found[1] ?? '').split('&')
  const value = (name: string) =>
    decoded(pairs.find((pair) => pair.startsWith(`${name}=`))?.slice(name.length + 1) ?? '')
  return { isGranted: value('state') === 'true', mUserId: value('user_id') }
}
