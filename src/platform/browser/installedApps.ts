/** Apps that the browser's phone doesn't have, such as "play,market"; it has all others. */
const MISSING = 'phone.missingApps'

export const hasApp = (name: string) => !(localStorage.getItem(MISSING) ?? '').split(',').includes(name)
