export interface CrashReporterOptions {
  /** Where reports go: "https://KEY@HOST/PROJECT". Without one, nothing is ever sent. */
  address: string
  environment: string
  /** The share of screen openings whose duration is reported, from 0 to 1. */
  tracesSampleRate: number
}

/** The part of React Navigation's container that `traceNavigation` uses. */
export interface TracedNavigator {
  addListener(event: '__unsafe_action__' | 'state', listener: () => void): () => void
  getCurrentRoute(): { name: string } | undefined
}

/** Reports errors, and how long screens take to open. Sends nothing before `start`, and removes secrets. */
export interface CrashReporter {
  start(options: CrashReporterOptions): void
  setTag(name: string, value: string): void
  setUser(user: { id: string } | null): void
  /** Resolves when the app can be closed without losing the report. */
  report(error: unknown): Promise<void>
  /** Reports the screens that open from now on. Returns the function that stops this. */
  traceNavigation(navigator: TracedNavigator): () => void
}
