/** Functions by the name of the fact that they give. If the phone doesn't know it, they give undefined or reject. */
export type PhoneQuestions = Record<string, () => unknown>

/** Facts about the phone and the app that help support to find the cause of a problem. */
export interface PhoneFacts {
  phone: PhoneQuestions
  app: PhoneQuestions
}
