export interface CrashReporterOptions {
  /** Where reports go: "https://KEY@HOST/PROJECT". Without one, nothing is ever sent. */
  address: string
  environment: string
  release?: string
  /** The share of changes of the screen whose time is reported, from 0 to 1. */
  tracesSampleRate: number
}

/** The part of the navigator's container that its tracing needs. */
export interface TracedNavigator {
  addListener(event: '__unsafe_action__' | 'state', listener: () => void): () => void
  getCurrentRoute(): { name: string } | undefined
}

/** Reports faults and the time that screens take. It sends nothing before it is started, and never a secret. */
export interface CrashReporter {
  start(options: CrashReporterOptions): void
  setTag(name: string, value: string): void
  setUser(user: { id: string } | null): void
  /** Resolves when the report is safe from the end of the app. */
  report(error: unknown): Promise<void>
  /** Follows the screens; returns the function that ends it. */
  traceNavigation(navigator: TracedNavigator): () => void
}
