/*
 * Shows a device's panel, a web page from `folder`, in a native frame and keeps it supplied with
 * the device's data. Data and commands go to the page through `bridge.send`, and its messages come
 * in through `bridge.receive`. Whether the page can go back is reported by the bridge or by
 * `FolderPage`; this steers the back arrow and the back key, and holds back the notice about the
 * connection. Opening the menu holds that notice back too, until the connection changes or the
 * screen loses focus.
 */
import { useFocusEffect } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useCallback, useEffect, useRef, useState } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { CloseButton } from '@/components/buttons/CloseButton'
import { useBackKey } from '@/components/hooks/useBackKey'
import { translate } from '@/config/i18n/translate'
import type { TemplateService } from '@/panel-kit/service/TemplateService'
import { DeviceCapacityModal } from '@/panel-kit/templateComponents/DeviceCapacityModal'
import { FolderPage } from '@/platform/folderPage'
import type { FolderPageHandle } from '@/platform/folderPage/types'
import { CapacityState } from '@/services/device/capacity'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { PanelFrame } from './PanelFrame'
import type { PanelScreenProps } from './panelProps'
import { WebPanelBridge } from './WebPanelBridge'

interface Props {
  templateService: TemplateService
  screenProps: PanelScreenProps
  folder: string
}

/** Milliseconds until the status bar is set: during the transition, other pages may still set it. */
const BAR_DELAY = 1000

/**
 * Returns its own cleanup, so a screen that is left within the second doesn't set the bar of the
 * next one. It is defined outside the component to stay the same function: a new one in each
 * render would restart the timer each time.
 */
const setBarLater = () => {
  const timer = setTimeout(() => DarkStatusBar.setBarStyle('dark-content'), BAR_DELAY)
  return () => clearTimeout(timer)
}

/** A panel that is a web page, below a header with back arrow, menu and close button. */
export const MiniTemplate = observer(function MiniTemplate(props: Props) {
  const { templateService, screenProps, folder } = props
  const styles = sheet.useDynamicStyle()
  const page = useRef<FolderPageHandle>(null)
  const [canGoBack, setCanGoBack] = useState(false)
  /** Whether the device was connected when the menu was opened: the notice about that must not cover the menu. */
  const [wasReached, setWasReached] = useState<boolean>()
  // The initialiser runs once, so one bridge serves the component for its whole life, with the
  // `templateService` of the first render.
  const [bridge] = useState(
    () =>
      new WebPanelBridge(templateService, {
        // Reads the ref at each call, as it is empty until the page is mounted; text posted before
        // that is dropped.
        post: (text) => page.current?.post(text),
        onBackState: setCanGoBack,
      }),
  )
  const update = () => {
    // `templateComponents` is left out: sending it would load all components, and a web page can't use them.
    const { templateComponents, ...data } = screenProps
    bridge.send('updateData', data)
  }
  // The page's own history comes first. If it has nothing to go back to, the web page is told and
  // can close a view of its own.
  const goBack = () => {
    if (!page.current?.goBack()) bridge.send('goBack')
  }

  // Has no dependency list on purpose: it runs after every render, and so passes on new props and
  // observed changes.
  useEffect(update)
  useBackKey(canGoBack, goBack)
  useFocusEffect(setBarLater)
  // Does nothing on focus; the returned function forgets the menu when focus is lost.
  // `useCallback` is needed, since with a new function in each render the cleanup would run right
  // after the menu was opened.
  useFocusEffect(useCallback(() => () => setWasReached(undefined), []))

  const { device } = screenProps
  // One way is enough, Bluetooth or Wi-Fi. Without a device this is false.
  const isReached = [device?.bleCapacity, device?.wifiCapacity].some(
    (capacity) => capacity?.state === CapacityState.controllable,
  )
  const openMenu = () => {
    // The notice is disabled while `isReached` equals this value. Opened without a connection,
    // both are false and it stays away; once the device connects, true differs from false and the
    // notice is enabled again. The undefined from before equals neither, so it holds nothing back.
    setWasReached(isReached)
    // The page may have missed the device's data while it was loading.
    update()
    bridge.send('onMore', {})
  }
  return (
    <PanelFrame
      title={device?.name || translate('DEVICE')}
      onBack={canGoBack ? goBack : undefined}
      menu={
        <View style={styles.capsule}>
          <TouchableOpacity
            accessibilityRole="button"
            accessibilityLabel={translate('MY_SCREEN_MORE_SETTINGS')}
            hitSlop={10}
            style={styles.more}
            onPress={openMenu}
          >
            {[0, 1, 2].map((dot) => (
              <View key={dot} style={styles.dot} />
            ))}
          </TouchableOpacity>
          <View style={styles.line} />
          <CloseButton size={18} style={styles.close} onPress={() => templateService.back()} />
        </View>
      }
    >
      <View style={{ flex: 1 }}>
        <FolderPage
          ref={page}
          folder={folder}
          onMessage={bridge.receive}
          onLoad={update}
          onBackState={setCanGoBack}
        />
        {device && <DeviceCapacityModal device={device} disabled={canGoBack || isReached === wasReached} />}
      </View>
    </PanelFrame>
  )
})

const sheet = QStyleSheet.create({
  capsule: {
    height: 32,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 16,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  more: {
    flex: 1,
    height: 32,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
  },
  dot: { width: 4, height: 4, borderRadius: 2, backgroundColor: DynamicColors.titleTextColor },
  line: { width: 1, height: 16, backgroundColor: DynamicColors.borderBottomColor },
  close: { width: 41, height: 32 },
})
