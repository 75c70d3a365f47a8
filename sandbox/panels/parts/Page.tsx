import type { ReactNode } from 'react'
import { MenuButton } from '../menu/MenuButton.tsx'
import { SafeArea, Screen } from '../published.ts'
import { IconButton } from './Button.tsx'
import { usePanel } from './context.ts'
import { words } from './words.ts'

const { StatusBar, StyleSheet, Text, View } = Screen

interface Props {
  /** Shown between the name and the menu button. */
  signs?: ReactNode
  /** The panel's own part of the menu, at its top. */
  menu?: ReactNode
  children: ReactNode
}

/** A panel's page. Nothing that covers its content covers the back button and the menu. */
export function Page({ signs, menu, children }: Props) {
  const { callService, device, localeLanguage, look } = usePanel()
  const { top, bottom } = SafeArea.useSafeAreaInsets()
  return (
    <View
      style={{
        flex: 1,
        paddingTop: top,
        paddingBottom: Math.max(bottom, 12),
        backgroundColor: look.ground,
      }}
    >
      <View style={styles.header}>
        <IconButton icon="back" label={words(localeLanguage)('back')} onPress={() => callService('back')} />
        <Text numberOfLines={1} style={[styles.name, { color: look.text }]}>
          {device?.name}
        </Text>
        {signs}
        <MenuButton>{menu}</MenuButton>
      </View>
      {children}
      <StatusBar barStyle={look.isDark ? 'light-content' : 'dark-content'} />
    </View>
  )
}

/**
 * Connects the appliance, and covers the surrounding view with a message while it is out of reach. Demos don't need it.
 */
export function Connection({ disabled }: { disabled?: boolean }) {
  const { device, templateComponents } = usePanel()
  return (
    device &&
    !device.isVirtual && <templateComponents.DeviceCapacityModal device={device} disabled={disabled} />
  )
}

const styles = StyleSheet.create({
  header: { height: 52, flexDirection: 'row', alignItems: 'center' },
  name: { flex: 1, minWidth: 0, fontSize: 17, fontWeight: '600' },
})
