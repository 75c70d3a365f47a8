import type { RouteName } from '@/services/navigation'

/** Props of every screen. `P` are the parameters that its callers pass; any of them may be missing. */
export interface ScreenProps<P extends object = Record<string, any>> {
  route: { key: string; name: string; params?: Partial<P> }
  navigation: {
    navigate(name: RouteName, params?: object): void
    push(name: RouteName, params?: object): void
    replace(name: RouteName, params?: object): void
    pop(count?: number): void
    popToTop(): void
    goBack(): void
    canGoBack(): boolean
    setParams(params: Partial<P>): void
    setOptions(options: object): void
    reset(state: { index: number; routes: { name: RouteName; params?: object }[] }): void
    dispatch(action: object): void
    isFocused(): boolean
    /** Returns the function that removes the listener. */
    addListener(
      event: 'focus' | 'blur' | 'beforeRemove' | 'tabPress',
      listener: (event: any) => void,
    ): () => void
  }
}
