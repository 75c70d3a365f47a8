import { useEffect, useState } from 'react'
import { Keyboard, type KeyboardEvent, Platform } from 'react-native'

// Only iPhones send the events that come before the keyboard moves.
const [SHOWN, HIDDEN] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const)

/** The y coordinate of the open keyboard's upper edge; undefined while the keyboard is closed. */
export function useKeyboardTop() {
  // An iPhone that is set to fade its keyboard reports 0 for a closed one.
  const [top, setTop] = useState(() => (Keyboard.isVisible() && Keyboard.metrics()?.screenY) || undefined)
  useEffect(() => {
    const updateTop = (event: KeyboardEvent, place?: number) => {
      Keyboard.scheduleLayoutAnimation(event)
      setTop(place || undefined)
    }
    const listeners = [
      Keyboard.addListener(SHOWN, (event) => updateTop(event, event.endCoordinates.screenY)),
      Keyboard.addListener(HIDDEN, (event) => updateTop(event)),
    ]
    return () => {
      for (const listener of listeners) listener.remove()
    }
  }, [])
  return top
}
