/** Fixed colours: the community's pages stay light in dark mode. */
export const ACCENT = '#E8733A'
export const GREY = '#6B6D70'
export const DARK = '#2B2B2B'
export const SIDE_MENU = 104
