/*
 * Shows the log while `rootState.showLog` is set, sliding it by an animated value from 0 (closed)
 * to 1 (open). The mounted state follows separately, so that the log stays drawn until it has slid
 * out.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { Animated, StyleSheet, useWindowDimensions } from 'react-native'
import { DebugLogView, RoundButton } from '@/containers/DebugLogView'
import { useNativeDriver } from '@/platform/nativeDriver'
import { rootState } from './rootState'

/** The debug log, which slides down over the app. */
export const LogViewerOverlay = observer(function LogViewerOverlay() {
  const { showLog: isShow, setShowLog } = rootState
  const { height } = useWindowDimensions()
  const [open] = useState(() => new Animated.Value(0))
  // The log redraws itself many times a second: it is only mounted while it is visible.
  const [isMounted, setMounted] = useState(isShow)
  useEffect(() => {
    if (isShow) setMounted(true)
    const move = Animated.timing(open, {
      toValue: isShow ? 1 : 0,
      duration: 375,
      useNativeDriver,
    })
    // `finished` is false when the cleanup stops a slide, so a log reopened while closing isn't
    // unmounted.
    move.start(({ finished }) => finished && !isShow && setMounted(false))
    return () => move.stop()
  }, [isShow])

  if (!isMounted) return null
  // In a window 800 high, the closed panel lies at -900, which is 100 beyond its own height.
  const translateY = open.interpolate({ inputRange: [0, 1], outputRange: [-height - 100, 0] })
  return (
    <Animated.View style={[styles.panel, { transform: [{ translateY }] }]}>
      <DebugLogView inverted={false} multiExpanded timeStampFormat="HH:mm:ss" />
      <RoundButton label="Back" right={30} onPress={() => setShowLog(false)} />
    </Animated.View>
  )
})

const styles = StyleSheet.create({
  panel: { ...StyleSheet.absoluteFill, backgroundColor: '#181818' },
})
