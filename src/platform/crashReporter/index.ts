import * as Sentry from '@sentry/react-native'
import { withoutSecrets } from '../withoutSecrets'
import { AFTER_OPENING, followScreens, seconds } from './screens'
import { SECRET_IN_TEXT } from './secretInText'
import type { CrashReporter } from './types'

/** The native SDKs' own breadcrumbs stay off: reports name the screens that were open, nothing else that happened. */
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

/** Phones report through Sentry's SDK, which also notices crashes of native code. */
export const crashReporter: CrashReporter = {
  start({ address, environment, release, tracesSampleRate }) {
    if (!address || Sentry.getClient()) return
    Sentry.init({
      dsn: address,
      environment,
      release,
      tracesSampleRate,
      maxBreadcrumbs: 20,
      enableAutoSessionTracking: false,
      sendClientReports: false,
      ...NATIVE_BREADCRUMBS,
      // The library's other integrations add requests, touches and facts about the phone.
      defaultIntegrations: false,
      integrations: [
        // During development the tools follow unhandled rejections.
        Sentry.reactNativeErrorHandlersIntegration({ onunhandledrejection: !__DEV__ }),
        // The service finds the source map by the release, its build number and the file's name.
        Sentry.nativeReleaseIntegration(),
        Sentry.createReactNativeRewriteFrames(),
        Sentry.dedupeIntegration(),
      ],
      beforeSend(event) {
        if (event.message) event.message = withoutSecrets(event.message)
        for (const exception of event.exception?.values ?? []) {
          exception.value = withoutSecrets(exception.value ?? '')
        }
        // The fields of a thrown object that is no Error.
        delete event.extra
        return event
      },
      // For the native SDKs alone: beforeSend doesn't see their reports, so those that may tell a secret are dropped.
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
      }, AFTER_OPENING)
    }),
}
