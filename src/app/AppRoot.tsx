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
import { ErrorPage } from '@/components/loading/ErrorPage'
import { afterFrame } from '@/config/utils/frame'
import { DropdownToast } from '@/containers/DropdownToast'
import { LoadingOverlay } from '@/containers/LoadingOverlay'
import { MediaPickerSheet } from '@/containers/MediaPickerSheet'
import { NetworkCheckModal } from '@/containers/NetworkCheckModal'
import { PermissionModal } from '@/containers/PermissionModal'
import { crashReporter } from '@/platform/crashReporter'
import { GestureRoot } from '@/platform/gestures'
import { splash } from '@/platform/splash'
import { LicenseModal } from '@/screens/NewLoginScreen/LicenseModal'
import { debugLog } from '@/services/debugLog'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { useStores } from '@/stores/context'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { FontText } from '@/theme/FontText'
import { DynamicColors } from '@/theme/kit'
import { window } from '@/theme/windowSize'
import { LogGesture } from './LogGesture'
import { rootState } from './rootState'
import { startUp } from './startUp'

/** A browser tells its safe areas a moment later; the pages needn't wait for them. */
const metrics = initialWindowMetrics ?? {
  frame: { x: 0, y: 0, ...window },
  insets: { top: 0, bottom: 0, left: 0, right: 0 },
}

const showLog = () => rootState.setShowLog(true)
const isLogKept = () => rootState.enableLog

/** The app's one root: the navigator, and above it whatever any code can bring up. */
export function AppRoot() {
  // Before the first frame: what it reads is there the sooner.
  useLayoutEffect(startUp, [])
  return (
    <GestureRoot style={styles.fill}>
      <SafeAreaProvider initialMetrics={metrics}>
        <RootBoundary>
          <LogGesture enabled={isLogKept} onDrawn={showLog}>
            <DarkStatusBar barStyle="dark-content" backgroundColor="#00000000" />
            <Screens />
            <Overlays />
          </LogGesture>
        </RootBoundary>
      </SafeAreaProvider>
    </GestureRoot>
  )
}

/** Drawn like a page that somebody opens: what its parts do besides being looked at follows when it is seen. */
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

/** A later one lies above an earlier one. */
const Overlays = observer(function Overlays() {
  const { isFirstPageDrawn, overlays, enableLog, showLog, setShowLog } = rootState
  if (!isFirstPageDrawn) return null
  const draw = (name: string) => {
    const Overlay = overlays[name]
    return Overlay && <Overlay />
  }
  const { LogViewerOverlay } = overlays
  return (
    <>
      <DropdownToast />
      <LoadingOverlay />
      <PermissionModal ref={PermissionUtil.setAlert} />
      <AppAlert />
      <LicenseModal />
      <MediaPickerSheet />
      {draw('AlarmPopup')}
      {draw('TavemiToast')}
      {draw('MiniProgramShopPrompt')}
      <NetworkCheckModal />
      {draw('DeviceNoResponseModal')}
      {draw('UpgradeModel')}
      {draw('SelectConfigModal')}
      {enableLog && LogViewerOverlay && (
        <LogViewerOverlay isShow={showLog} onCancel={() => setShowLog(false)} />
      )}
    </>
  )
})

const AppAlert = observer(function AppAlert() {
  const { appState } = useStores()
  return (
    <DialogModal
      visible={appState.alertVisible}
      title={appState.alertTitle}
      titleColor="#101625"
      backgroundColor="#FFFFFF"
      contentStyle={styles.alert}
      content={<FontText style={styles.alertText}>{appState.alertMessage}</FontText>}
      buttons={appState.alertButtons}
      onPressOutside={appState.alertDismissible ? appState.hideAlert : undefined}
    />
  )
})

/** Faults outside the screens' own boundaries. */
class RootBoundary extends Component<{ children: ReactNode }, { failed: boolean }> {
  static getDerivedStateFromError = () => ({ failed: true })

  state = { failed: false }

  componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    debugLog.log('componentError', { error: String(error), componentStack })
    void crashReporter.report(error)
    splash.hide().catch(() => {})
  }

  render() {
    return this.state.failed ? <ErrorPage canGoBack={false} /> : this.props.children
  }
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  alert: { marginHorizontal: 0, marginBottom: 0 },
  alertText: {
    textAlign: 'center',
    marginHorizontal: 20,
    marginBottom: 20,
    fontSize: 16,
    lineHeight: 22,
    color: '#666',
  },
})
