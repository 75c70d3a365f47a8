import type { ReactNode } from 'react'
import { MenuButton } from '../menu/MenuButton.tsx'
import { SafeArea, Screen } from '../names.ts'
import { IconButton } from './Button.tsx'
import { usePanel } from './context.ts'
import { words } from './words.ts'

const { StatusBar, StyleSheet, Text, View } = Screen

interface Props {
  /** Between the name and the menu. */
  signs?: ReactNode
  /** What the panel adds to the menu, above all else. */
  menu?: ReactNode
  children: ReactNode
}

/** A panel's page. The way back and the menu stand out of reach of whatever covers the rest. */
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

/** Connects the appliance, and says over the view that holds it when it is out of reach. A demo has none. */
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
