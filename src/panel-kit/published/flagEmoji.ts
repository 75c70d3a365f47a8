/** The flag of a country by its two letters; nothing for anything else. */
export const flagEmoji = (country: string) =>
  /^[a-z]{2}$/i.test(country)
    ? [...country.toUpperCase()]
        .map((letter) => String.fromCodePoint(0x1f1a5 + letter.charCodeAt(0)))
        .join('')
    : ''
