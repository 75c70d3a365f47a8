const KEY = 'phone.allFeatures'

/** Set on the simulated phone's settings page; takes effect at the app's next start. */
export const allFeatures = () => localStorage.getItem(KEY) === '1'

export const chooseAllFeatures = (on: boolean) =>
  on ? localStorage.setItem(KEY, '1') : localStorage.removeItem(KEY)
