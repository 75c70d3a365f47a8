import type { PanelScreenProps } from '../../src/screens/TemplateScreen/panelProps.ts'

// What the app publishes to panels, with its types. src/panel-kit/published/libraries.ts lists all names.
const published = <T>(name: string) => (globalThis as any)[`__quenmarSuperAppEnv__${name}`] as T

export const React = published<typeof import('react')>('React')
export const Screen = published<typeof import('react-native')>('ReactNative')
export const Svg = published<typeof import('react-native-svg')>('Svg')
export const SafeArea = published<typeof import('react-native-safe-area-context')>('SafeAreaContext')
export const Storage =
  published<typeof import('@react-native-async-storage/async-storage').default>('Storage')
export const Dayjs = published<typeof import('dayjs')>('Dayjs')

/** The props of every panel. */
export interface PanelProps {
  screenProps: PanelScreenProps
}
