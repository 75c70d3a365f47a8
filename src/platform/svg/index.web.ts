/** The browser's own elements: react-native-svg is large, and only loaded with pages that need more than these. */
export const Svg = 'svg'
export const Path = 'path'
