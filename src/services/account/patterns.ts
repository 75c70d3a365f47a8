/** Patterns of phone numbers, e-mail addresses and passwords. */
export const AccountPatterns = {
  phone: /^(\d)+$/,
  /** The text has to begin with the address; anything may follow it. */
  email: /^((\w-*\.*)+@(\w-?)+(\.\w{2,})+)/,
  /** An address at the beginning of the text, or any digit at its end. */
  phoneAndEmail: /^((\w-*\.*)+@(\w-?)+(\.\w{2,})+)|(\d)+$/,
  password: /^(?=.*[0-9].*)(?=.*[A-Z].*)(?=.*[a-z].*).{6,32}$/,
} as const

/** An account as the servers name it: digits alone get the country's prefix, anything else stays as typed. */
export const accountName = (typed: string, phoneCode: string) =>
  AccountPatterns.phone.test(typed) ? phoneCode + typed : typed

export type AccountPattern = keyof typeof AccountPatterns
