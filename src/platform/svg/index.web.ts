/** A browser draws them itself: the library, which is large there, comes with pages that need more of it. */
export const Svg = 'svg'
export const Path = 'path'
