import * as Sentry from '@sentry/react-native'
import { withoutSecrets } from '../withoutSecrets'
import { followScreens, REPORT_DELAY, seconds } from './screens'
import { SECRET_IN_TEXT } from './secretInText'
import type { CrashReporter } from './types'

/** Switches off the native SDKs' own breadcrumbs: a report lists the screens that were open, and no other events. */
const NATIVE_BREADCRUMBS = {
  enableAutoBreadcrumbTracking: false,
  enableNetworkBreadcrumbs: false,
  enableActivityLifecycleBreadcrumbs: false,
  enableAppComponentBreadcrumbs: false,
  enableAppLifecycleBreadcrumbs: false,
  enableNetworkEventBreadcrumbs: false,
  enableSystemEventBreadcrumbs: false,
  enableUserInteractionBreadcrumbs: false,
}

/** Uses Sentry's SDK, which also reports crashes of native code. */
export const crashReporter: CrashReporter = {
  start({ address, environment, tracesSampleRate }) {
    if (!address || Sentry.getClient()) return
    Sentry.init({
      dsn: address,
      environment,
      tracesSampleRate,
      maxBreadcrumbs: 20,
      enableAutoSessionTracking: false,
      sendClientReports: false,
      ...NATIVE_BREADCRUMBS,
      // Sentry's default integrations would add requests, touches and facts about the phone to the reports.
      defaultIntegrations: false,
      integrations: [
        // During development React Native itself shows unhandled rejections.
        Sentry.reactNativeErrorHandlersIntegration({ onunhandledrejection: !__DEV__ }),
        // These two add the release, its build number and the file's name, by which Sentry finds the source map.
        Sentry.nativeReleaseIntegration(),
        Sentry.createReactNativeRewriteFrames(),
        Sentry.dedupeIntegration(),
      ],
      beforeSend(event) {
        if (event.message) event.message = withoutSecrets(event.message)
        for (const exception of event.exception?.values ?? []) {
          exception.value = withoutSecrets(exception.value ?? '')
        }
        // Contains the fields of a thrown object that is no Error; they may be secret.
        delete event.extra
        return event
      },
      // Drops reports of native crashes that may contain a secret: `beforeSend` isn't called for them.
      ignoreErrors: [SECRET_IN_TEXT],
    })
  },
  setTag: (name, value) => void Sentry.setTag(name, value),
  setUser: (user) => void Sentry.setUser(user),
  async report(error) {
    Sentry.captureException(error)
    await Sentry.flush()
  },
  traceNavigation: (navigator) =>
    followScreens(navigator, (name, begin) => {
      Sentry.addBreadcrumb({ category: 'navigation', message: name })
      const end = seconds()
      if (!begin) return
      setTimeout(() => {
        Sentry.startInactiveSpan({ name, op: 'navigation', startTime: begin }).end(end)
      }, REPORT_DELAY)
    }),
}
