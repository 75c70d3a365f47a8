import { Component, type ComponentType } from 'react'
import { ErrorPage } from '@/components/loading/ErrorPage'
import { crashReporter } from '@/platform/crashReporter'
import { navigation } from '@/services/navigation'
import { keepStatics } from '@/theme/keepStatics'

/** What a screen may declare about itself. */
interface ScreenStatics {
  navigationOptions?: unknown
  /** Returns false for a screen without a way back. */
  pageCanGoBack?: () => boolean
}

/** Shows the error page in place of a screen that fails while it draws. */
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
