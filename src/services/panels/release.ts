import nacl from 'tweetnacl'
import { settings } from '@/config/settings'
import { digests } from '@/platform/digest'
import { files } from '@/platform/files'

const { formerHost, staticHost, releases, keys } = settings.panels

/** Where an archive is now: panels have moved to another host, but the products' records still name the former one. */
export const currentAddress = (address: string) => address.replace(formerHost, staticHost)

const nameOf = (address: string) => address.split(/[?#]/)[0].split('/').at(-1) ?? ''

/** What the maker signs: the name of an archive, a line break and the archive's digest. */
const signedText = (name: string, sha256: string) => `${name}\n${sha256}`

/** Says of an archive whether it is the maker's untouched release. */
type ReleaseCheck = (archive: string) => Promise<boolean>

const sha256Of = async (archive: string) => digests.sha256(await files.readBytes(archive))

function isSigned(text: string, signature: Uint8Array) {
  if (signature.length !== nacl.sign.signatureLength) return false
  const message = Uint8Array.from(new TextEncoder().encode(text))
  return keys.some((key) => nacl.sign.detached.verify(message, signature, digests.fromBase64(key)))
}

/**
 * How the archive at an address is checked: by the digest that this build knows of it, else by the signature beside it.
 * Neither digest nor key comes from a product's record, which anybody on the way could change together with the archive.
 */
export async function releaseCheck(address: string, signal: AbortSignal): Promise<ReleaseCheck> {
  const known = releases.find((release) => release.address === address)
  if (known) return async (archive) => (await sha256Of(archive)) === known.sha256.toLowerCase()
  const current = currentAddress(address)
  const answer = await fetch(`${current}.sig`, { signal })
  if (!answer.ok) throw new Error(`There is no signature for the panel (${answer.status})`)
  const signature = digests.fromBase64((await answer.text()).trim())
  return async (archive) => isSigned(signedText(nameOf(current), await sha256Of(archive)), signature)
}
