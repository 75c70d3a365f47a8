import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake'
import { appLife } from '../appLife'

/** Keeps the display on until the returned function is called. A phone or browser may refuse; nothing depends on it. */
export function stayAwake(tag: string) {
  const activate = () => void activateKeepAwakeAsync(tag).catch(() => {})
  activate()
  // Browsers end the wake lock when the page is hidden.
  const stop = appLife.onStateChange((state) => state === 'active' && activate())
  return () => {
    stop()
    void deactivateKeepAwake(tag).catch(() => {})
  }
}
