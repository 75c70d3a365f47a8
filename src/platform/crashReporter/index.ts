import { createReporter } from './client'

type Handler = (error: unknown, isFatal?: boolean) => void

interface Runtime {
  ErrorUtils?: { getGlobalHandler(): Handler; setGlobalHandler(handler: Handler): void }
  HermesInternal?: {
    enablePromiseRejectionTracker?(options: {
      allRejections: boolean
      onUnhandled(id: number, error: unknown): void
    }): void
  }
}

const SAVING = 500

export const crashReporter = createReporter((report) => {
  const { ErrorUtils, HermesInternal } = globalThis as Runtime
  const former = ErrorUtils?.getGlobalHandler()
  ErrorUtils?.setGlobalHandler((error, isFatal) => {
    // The former handler ends the app after a fatal fault; the report must be stored by then.
    const late = new Promise<void>((resolve) => setTimeout(resolve, SAVING))
    void Promise.race([report(error, { isFatal }), late]).finally(() => former?.(error, isFatal))
  })
  // During development the tracker belongs to the tools.
  if (!__DEV__) {
    HermesInternal?.enablePromiseRejectionTracker?.({
      allRejections: true,
      onUnhandled: (_, error) => void report(error),
    })
  }
})
