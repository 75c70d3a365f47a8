import { reaction } from 'mobx'
import { observer } from 'mobx-react'
import {
  Component,
  type ComponentType,
  type ErrorInfo,
  type ReactNode,
  useEffect,
  useLayoutEffect,
  useState,
} from 'react'
import { StyleSheet, View } from 'react-native'
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'
import { DialogModal } from '@/components/layers/DialogModal'
import { Messages } from '@/components/layers/Messages'
import { ErrorPage } from '@/components/loading/ErrorPage'
import { afterFrame } from '@/config/utils/frame'
import { NetworkCheckModal } from '@/containers/NetworkCheckModal'
import { PermissionModal } from '@/containers/PermissionModal'
import { crashReporter } from '@/platform/crashReporter'
import { GestureRoot } from '@/platform/gestures'
import { splash } from '@/platform/splash'
import { LicenseModal } from '@/screens/NewLoginScreen/LicenseModal'
import { debugLog } from '@/services/debugLog'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { useStore } from '@/stores/context'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { DynamicColors } from '@/theme/kit'
import { window } from '@/theme/windowSize'
import { LogGesture } from './LogGesture'
import { rootState } from './rootState'
import { startUp } from './startUp'

/** Browsers report their safe areas a moment later: until then the pages are drawn without any. */
const metrics = initialWindowMetrics ?? {
  frame: { x: 0, y: 0, ...window },
  insets: { top: 0, bottom: 0, left: 0, right: 0 },
}

const showLog = () => rootState.setShowLog(true)
const isLogKept = () => rootState.enableLog

/** The root of the app: the navigator, and above it the overlays that any code can open. */
export function AppRoot() {
  // A layout effect, so that start-up doesn't wait for the first frame.
  useLayoutEffect(startUp, [])
  return (
    <GestureRoot style={styles.fill}>
      <SafeAreaProvider initialMetrics={metrics}>
        <LogGesture enabled={isLogKept} onDrawn={showLog}>
          <DarkStatusBar barStyle="dark-content" backgroundColor="#00000000" />
          <Boundary otherwise={<ErrorPage canGoBack={false} />}>
            <Screens />
          </Boundary>
          <Overlays />
        </LogGesture>
      </SafeAreaProvider>
    </GestureRoot>
  )
}

/** The navigator. Like any page, it is drawn first, and its effects run when it is visible. */
function Screens() {
  const [AppNavigator, setNavigator] = useState<ComponentType | undefined>(() => rootState.AppNavigator)
  useEffect(
    () =>
      reaction(
        () => rootState.AppNavigator,
        (Next) => setNavigator(() => Next),
        { fireImmediately: true },
      ),
    [],
  )
  useLayoutEffect(() => {
    if (!AppNavigator) return
    rootState.onFirstPage()
    void afterFrame().then(rootState.setFirstPageDrawn)
  }, [AppNavigator])
  const backgroundColor = DynamicColors.cardBackgroundColor.useDynamicValue()
  return <View style={[styles.fill, { backgroundColor }]}>{AppNavigator && <AppNavigator />}</View>
}

const AppAlert = observer(function AppAlert() {
  const { appState } = useStore()
  return (
    <DialogModal
      visible={appState.alertVisible}
      title={appState.alertTitle}
      titleColor="#101625"
      backgroundColor="#FFFFFF"
      content={appState.alertMessage}
      buttons={appState.alertButtons}
      onPressOutside={appState.alertDismissible ? appState.hideAlert : undefined}
    />
  )
})

const Permissions = () => <PermissionModal ref={PermissionUtil.setAlert} />

/** Later entries are drawn above earlier ones; modals lie in the order in which they open. */
const Overlays = observer(function Overlays() {
  const { isFirstPageDrawn, overlays } = rootState
  if (!isFirstPageDrawn) return null
  const all = {
    Permissions,
    AppAlert,
    LicenseModal,
    NetworkCheckModal,
    ...overlays,
    Messages,
  }
  return (
    <>
      {Object.entries(all).map(([name, Overlay]) => (
        <Boundary key={name}>
          <Overlay />
        </Boundary>
      ))}
    </>
  )
})

/** Error boundary for the navigator and for each overlay, so that a failure doesn't affect the others. */
class Boundary extends Component<{ otherwise?: ReactNode; children: ReactNode }, { failed: boolean }> {
  static getDerivedStateFromError = () => ({ failed: true })

  state = { failed: false }

  componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    debugLog.log('componentError', { error: String(error), componentStack })
    void crashReporter.report(error)
    splash.hide().catch(() => {})
    // Lets the overlays render: the error page uses one of them to ask before a restart.
    rootState.setFirstPageDrawn()
  }

  render() {
    return this.state.failed ? this.props.otherwise : this.props.children
  }
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
})
