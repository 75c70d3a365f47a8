const KEY = 'phone.system'

/** The browser is an Android phone until its settings page makes it an iPhone. */
export const isIPhone = () => localStorage.getItem(KEY) === 'ios'

export const becomeIPhone = (on: boolean) =>
  on ? localStorage.setItem(KEY, 'ios') : localStorage.removeItem(KEY)
