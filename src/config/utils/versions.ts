/** Compares the first three parts as numbers; a part that is no number in either version is ignored. */
export function isVersionLower(version?: string, reference?: string) {
  const parts = (text = '') => text.split('.').map(Number)
  const [own, other] = [parts(version), parts(reference)]
  for (const at of [0, 1, 2]) {
    if (own[at] > other[at]) return false
    if (own[at] < other[at]) return true
  }
  return false
}
