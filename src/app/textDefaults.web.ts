/** A browser has its own ways to enlarge a page. */
export {}
