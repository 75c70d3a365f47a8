import { Component, type ReactNode } from 'react'
import { crashReporter } from '@/platform/crashReporter'

interface Props {
  draw: () => ReactNode
  /** Shown when the panel throws. */
  fallback?: ReactNode
}

const Content = ({ draw }: Pick<Props, 'draw'>) => draw()

/** Error boundary around what an appliance's panel draws on a page of the app. */
export class PanelPart extends Component<Props, { hasFailed: boolean }> {
  state = { hasFailed: false }

  static getDerivedStateFromError = () => ({ hasFailed: true })

  componentDidCatch(error: unknown) {
    void crashReporter.report(error)
  }

  render() {
    return this.state.hasFailed ? this.props.fallback : <Content draw={this.props.draw} />
  }
}
