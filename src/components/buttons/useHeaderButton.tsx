/*
 * Puts a button into the navigator's header from within a page, by setting the screen's options in
 * a layout effect. The first options use the last known width; once the button is laid out, its
 * measured width is set as well, so that the title gets the right room. The cleanup takes the
 * button away again.
 */
import { useNavigation } from '@react-navigation/native'
import type { StackNavigationOptions } from '@react-navigation/stack'
import { useLayoutEffect, useRef } from 'react'
import { StyleSheet, TouchableOpacity, View } from 'react-native'
import { useLatest } from '@/components/hooks/useLatest'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors } from '@/theme/kit'
import { headerBesideButton } from './headerLayout'

/** A text button at the right of the page's header, such as "OK"; without a text there is none. */
export function useHeaderButton(
  id: string,
  text: string | false,
  onPress: () => unknown,
  isReady = true,
  ownColour?: string,
) {
  const navigation = useNavigation()
  const action = DynamicColors.tintColor.useDynamicValue()
  const color = ownColour ?? action
  // `onPress` is not among the effect's dependencies: the button reads the newest handler at the
  // press, so a new function at each rendering doesn't set the header again.
  const latest = useLatest(onPress)
  // Undefined before the first layout, which makes `headerBesideButton` use its default. As a ref
  // it survives later runs of the effect without causing a rendering.
  const width = useRef<number>(undefined)
  useLayoutEffect(() => {
    if (!text) return
    const set = (options: StackNavigationOptions) => navigation.setOptions(options as object)
    set({
      ...headerBesideButton(width.current),
      headerRight: () => (
        <TouchableOpacity
          accessibilityRole="button"
          {...testID(id)}
          disabled={!isReady}
          style={[styles.button, { opacity: isReady ? 1 : 0.4 }]}
          onLayout={({ nativeEvent: { layout } }) => {
            // A width of 100 gives both sides a basis of 100 and leaves the title at most the
            // window's width less 60 + 100 + 8.
            width.current = layout.width
            set(headerBesideButton(layout.width))
          }}
          onPress={() => latest.current()}
        >
          <FontText numberOfLines={1} style={[styles.text, { color }]}>
            {text}
          </FontText>
        </TouchableOpacity>
      ),
    })
    // Runs on leaving and before each new run of the effect, so a text that becomes false removes
    // its button although the new run returns early.
    return () => set({ ...headerBesideButton(), headerRight: () => <View /> })
  }, [navigation, id, text, color, isReady])
}

const styles = StyleSheet.create({
  // Positioned absolutely, the button gets as wide as its text; `onLayout` then makes room for it beside the title.
  button: {
    position: 'absolute',
    right: 0,
    minWidth: 64,
    minHeight: 44,
    paddingHorizontal: 16,
    justifyContent: 'center',
  },
  text: { fontSize: 16, lineHeight: 22, textAlign: 'right' },
})
