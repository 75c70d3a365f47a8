const KEY = 'phone.system'

/** The browser simulates an Android phone, or an iPhone if that was chosen on its settings page. */
export const isIPhone = () => localStorage.getItem(KEY) === 'ios'

export const becomeIPhone = (on: boolean) =>
  on ? localStorage.setItem(KEY, 'ios') : localStorage.removeItem(KEY)
