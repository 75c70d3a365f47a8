/*
 * Reports errors and rejections nobody caught; an event without an error gives its message.
 */
import { createReporter } from '../browser/crashClient'

export const crashReporter = createReporter((report) => {
  window.addEventListener('error', ({ error, message }) => void report(error ?? message))
  window.addEventListener('unhandledrejection', ({ reason }) => void report(reason))
})
