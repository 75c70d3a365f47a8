import { observable, runInAction, when } from 'mobx'
import { observer } from 'mobx-react'
import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { Animated, Modal, Platform, StyleSheet, useWindowDimensions, type ViewInstance } from 'react-native'
import { FullWindowOverlay } from 'react-native-screens'
import { useKeyboardTop } from '@/components/hooks/useKeyboardTop'
import { useLatest } from '@/components/hooks/useLatest'
import { GestureRoot } from '@/platform/gestures'
import { useNativeDriver } from '@/platform/nativeDriver'
import { pageAddress } from '@/platform/pageAddress'
import { nextPlace, openLayers } from '@/services/layers'
import { Messages } from './Messages'
import { TapGuard } from './TapGuard'

export interface QModalProps {
  visible?: boolean
  /** Without it the layer has a white background. */
  transparent?: boolean
  animationType?: 'none' | 'fade' | 'slide'
  /** Milliseconds in which the layer appears and disappears. */
  duration?: number
  /** Called by the back button of the phone or browser; only the caller closes the layer. */
  onRequestClose?: () => void
  onShow?: () => void
  onDismiss?: () => void
  hardwareAccelerated?: boolean
  /** A layer waits until those of a higher level have closed. On the same level, the latest lies on top. */
  level?: number
  children?: ReactNode
}

/** Layers that are visible or still hold the keyboard focus. */
const focusHolders = observable.set<string>()
// Android gives the page its focus back a moment after the layer's window has gone; before that it opens no keyboard.
const FOCUS_DELAY = Platform.OS === 'android' ? 100 : 0

/** Runs `work`, which moves the focus on the page, once no layer holds the focus. */
export const afterLayers = (work: () => void) =>
  when(
    () => !focusHolders.size,
    () => void setTimeout(work, FOCUS_DELAY),
  )

/** The level of the surrounding layer: a layer opened from within it gets at least the same. */
const LevelContext = createContext(0)

/**
 * A modal layer over the whole screen. Any number may be open at once, wherever in the app they are rendered.
 * Downloaded panels use it: its properties keep their names and meanings.
 */
export const QModal = observer(function QModal(props: QModalProps) {
  const { visible = false, level = 0, onDismiss } = props
  const id = useId()
  const ownLevel = Math.max(level, useContext(LevelContext))
  // Each opening is a new layer, which puts it on top of all others.
  const [layer, setLayer] = useState<{ place: number; leaving: boolean }>()
  const openPlace = layer?.leaving ? undefined : layer?.place
  const covered = [...openLayers.values()].some((other) => other > ownLevel)

  useEffect(() => {
    if (visible && !openPlace && !covered) setLayer({ place: nextPlace(), leaving: false })
    if (!visible && openPlace) setLayer({ place: openPlace, leaving: true })
  }, [visible, openPlace, covered])

  useEffect(() => {
    if (!openPlace) return
    runInAction(() => openLayers.set(openPlace, ownLevel))
    return () => runInAction(() => void openLayers.delete(openPlace))
  }, [openPlace, ownLevel])

  const close = useLatest(props.onRequestClose)
  const isOpen = visible && !!openPlace
  // A layout effect: the browser's back button has to work as soon as the layer is visible.
  useLayoutEffect(() => (isOpen ? pageAddress.layer(() => close.current?.()) : undefined), [isOpen])

  useEffect(() => {
    if (!layer) return
    runInAction(() => focusHolders.add(id))
    return () => runInAction(() => void focusHolders.delete(id))
  }, [!layer])

  const afterClosing = () => {
    setLayer(undefined)
    onDismiss?.()
  }
  return (
    layer && (
      <LevelContext.Provider value={ownLevel}>
        <Layer {...props} {...layer} key={layer.place} onGone={afterClosing} />
      </LevelContext.Provider>
    )
  )
})

const CONTROLS = ['button', '[role="radio"]', '[role="menuitem"]'].map((control) => `${control} *`)

/** The dialog's accessible name in browsers: its first text outside a button, usually the title, else all texts. */
function nameOf(layer: Element) {
  const texts = (which: string) =>
    [...layer.querySelectorAll<HTMLImageElement>(which)].flatMap(
      (part) => part.getAttribute('aria-label') || part.alt || part.textContent || [],
    )
  return texts(`[dir]:not(${CONTROLS})`)[0] ?? texts('[dir], img').join(', ')
}

interface LayerProps extends QModalProps {
  place: number
  leaving: boolean
  onGone: () => void
}

function Layer({ place, leaving, onGone, animationType = 'none', duration = 200, ...props }: LayerProps) {
  const { height } = useWindowDimensions()
  const [progress] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const move = Animated.timing(progress, {
      toValue: leaving ? 0 : 1,
      duration: animationType === 'none' ? 0 : duration,
      useNativeDriver,
    })
    move.start(({ finished }) => finished && (leaving ? onGone() : props.onShow?.()))
    return () => move.stop()
  }, [leaving])

  const root = useRef<ViewInstance>(null)
  const [name, setName] = useState<string>()
  useEffect(() => {
    if (Platform.OS === 'web') setName(nameOf(root.current as unknown as Element))
  })

  const style =
    animationType === 'slide'
      ? {
          transform: [{ translateY: progress.interpolate({ inputRange: [0, 1], outputRange: [height, 0] }) }],
        }
      : { opacity: progress }
  const content = (
    <>
      <Animated.View
        ref={root}
        // Browsers focus the first focusable element of a new modal: that is the whole layer, without an outline.
        tabIndex={-1}
        style={[styles.layer, !props.transparent && styles.white, style]}
      >
        {/* Ends at the keyboard, so that it covers nothing of the layer's content. */}
        <GestureRoot style={{ flex: 1, maxHeight: useKeyboardTop() }}>{props.children}</GestureRoot>
      </Animated.View>
      <TapGuard />
      <Messages layer={place} />
    </>
  )
  // iPhones only show a second native modal if it is opened from within the first one.
  if (Platform.OS === 'ios') return <FullWindowOverlay>{content}</FullWindowOverlay>
  return (
    <Modal
      visible
      transparent
      accessibilityLabel={name}
      statusBarTranslucent
      navigationBarTranslucent
      hardwareAccelerated={props.hardwareAccelerated}
      onRequestClose={() => props.onRequestClose?.()}
    >
      {content}
    </Modal>
  )
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    outlineWidth: 0,
    // After a fade by script alone, Chromium wouldn't draw the blur of a backdrop within the layer.
    ...(Platform.OS === 'web' && ({ transitionProperty: 'opacity', transitionDuration: '10ms' } as object)),
  },
  white: { backgroundColor: '#fff' },
})
