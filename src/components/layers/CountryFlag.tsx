import { Platform, Text, type TextProps } from 'react-native'

const INDICATOR_A = 0x1f1e6

const indicators = (code: string) =>
  String.fromCodePoint(...Array.from(code, (letter) => INDICATOR_A + letter.charCodeAt(0) - 65))

// Some browsers have no flags of their own: the page brings a face for them.
const face = Platform.OS === 'web' ? { fontFamily: 'Flags' } : undefined

/** The flag of a country by its two upper-case letters; nothing for anything else. */
export const CountryFlag = ({ code = '', style, ...props }: TextProps & { code?: string }) =>
  /^[A-Z]{2}$/.test(code) ? (
    <Text {...props} style={[face, style]}>
      {indicators(code === 'TW' ? 'CN' : code)}
    </Text>
  ) : null
