/** The browser's own elements: react-native-svg is large, and is only loaded with pages that need more of it. */
export const Svg = 'svg'
export const Path = 'path'
