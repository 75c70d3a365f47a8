/** localStorage key of the apps that the simulated phone lacks, such as "play,market"; it has all others. */
const MISSING = 'phone.missingApps'

export const hasApp = (name: string) => !(localStorage.getItem(MISSING) ?? '').split(',').includes(name)
