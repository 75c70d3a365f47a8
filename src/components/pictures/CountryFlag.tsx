import { Platform, Text, type TextProps } from 'react-native'

/** The flag emoji of a country by its two-letter code; empty for any other text. */
export const flagEmoji = (country: string) =>
  /^[a-z]{2}$/i.test(country)
    ? [...country.toUpperCase()]
        .map((letter) => String.fromCodePoint(0x1f1a5 + letter.charCodeAt(0)))
        .join('')
    : ''

// Some browsers have no flag emojis: the app's page brings a font with them.
const flagFont = Platform.OS === 'web' ? { fontFamily: 'Flags' } : undefined

export function CountryFlag({ code = '', style, ...props }: TextProps & { code?: string }) {
  const flag = flagEmoji(code === 'TW' ? 'CN' : code)
  return flag ? (
    <Text {...props} style={[flagFont, style]}>
      {flag}
    </Text>
  ) : null
}
