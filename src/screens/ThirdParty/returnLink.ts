/** The link by which a maker's log-in page returns to the app. */
const RETURN_LINK = /^tavemi:\/\/maker-account\/?(?:\?([^#]*))?(?:#|$)/i

function decode(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** Reads the answer of the maker's page from its link; undefined for any other link. */
export function readReturnLink(link: string) {
  const found = RETURN_LINK.exec(link)
  if (!found) return undefined
  const pairs = (found[1] ?? '').split('&')
  const value = (name: string) =>
    decode(pairs.find((pair) => pair.startsWith(`${name}=`))?.slice(name.length + 1) ?? '')
  return { isGranted: value('state') === 'true', mUserId: value('user_id') }
}
