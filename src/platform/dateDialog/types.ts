interface DateQuestion {
  /** The day that is selected at first. */
  date: Date
  maximumDate?: Date
}
/** Resolves with the chosen day; undefined if the dialog was cancelled. */
export type AskDate = (question: DateQuestion) => Promise<Date | undefined>
