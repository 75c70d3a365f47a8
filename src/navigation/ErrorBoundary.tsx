import { Component, type ComponentType } from 'react'
import { ErrorPage } from '@/components/loading/ErrorPage'
import { crashReporter } from '@/platform/crashReporter'
import { navigation } from '@/services/navigation'
import { keepStatics } from '@/theme/keepStatics'

/** Static fields that a screen component may have. */
interface ScreenStatics {
  navigationOptions?: unknown
  /** Returns false if the error page must not offer to go back. */
  pageCanGoBack?: () => boolean
}

/** Shows the error page in place of a screen that throws while rendering. */
export function withErrorBoundary<P extends object>(Screen: ComponentType<P> & ScreenStatics) {
  class Boundary extends Component<P, { hasError: boolean; error?: unknown }> {
    static displayName = `HOC(${Screen.displayName || Screen.name || 'Component'})`

    static getDerivedStateFromError(error: unknown) {
      return { hasError: true, error }
    }

    state = { hasError: false, error: undefined }

    // Not in getDerivedStateFromError, which React calls again at each retry.
    componentDidCatch(error: unknown) {
      void crashReporter.report(error)
    }

    render() {
      if (!this.state.hasError) return <Screen {...this.props} />
      const canGoBack = Screen.pageCanGoBack?.() !== false && navigation.canGoBack()
      return <ErrorPage error={this.state.error} canGoBack={canGoBack} />
    }
  }
  return keepStatics(Boundary, Screen) as ComponentType<P> & ScreenStatics
}
