/** By the name of what is asked. One that the phone can't answer gives nothing, or rejects. */
export type PhoneQuestions = Record<string, () => unknown>

/** What support wants to know of a phone on which something went wrong, and of the app on it. */
export interface PhoneFacts {
  phone: PhoneQuestions
  app: PhoneQuestions
}
