/** Browsers don't let the app delete what pages of other servers have stored. */
export const forgetWebPages = async () => {}
