/** Pages of other servers belong to the browser, which keeps what they store from the app. */
export const forgetWebPages = async () => {}
