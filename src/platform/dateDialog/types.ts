interface DateQuestion {
  /** What the dialog opens on. */
  date: Date
  maximumDate?: Date
}
/** Nothing when the person has chosen none. */
export type AskDate = (question: DateQuestion) => Promise<Date | undefined>
