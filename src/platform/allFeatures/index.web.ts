const KEY = 'phone.allFeatures'

/** Chosen on the settings page, for the app's next start. */
export const allFeatures = () => localStorage.getItem(KEY) === '1'

export const chooseAllFeatures = (on: boolean) =>
  on ? localStorage.setItem(KEY, '1') : localStorage.removeItem(KEY)
