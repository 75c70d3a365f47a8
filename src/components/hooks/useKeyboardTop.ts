import { useEffect, useState } from 'react'
import { Keyboard, type KeyboardEvent, Platform } from 'react-native'

// An iPhone tells it early enough to move along with the keyboard.
const [SHOWN, HIDDEN] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const)

/** How far down the screen is free while the phone's keyboard is open; nothing when it is closed. */
export function useKeyboardTop() {
  // An iPhone that fades its keyboard says 0 of a closed one.
  const [top, setTop] = useState(() => (Keyboard.isVisible() && Keyboard.metrics()?.screenY) || undefined)
  useEffect(() => {
    const follow = (event: KeyboardEvent, place?: number) => {
      Keyboard.scheduleLayoutAnimation(event)
      setTop(place || undefined)
    }
    const listeners = [
      Keyboard.addListener(SHOWN, (event) => follow(event, event.endCoordinates.screenY)),
      Keyboard.addListener(HIDDEN, (event) => follow(event)),
    ]
    return () => {
      for (const listener of listeners) listener.remove()
    }
  }, [])
  return top
}
