import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { useLatest } from '@/components/hooks/useLatest'
import { testID } from '@/config/utils/testID'
import { actionColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'

/** A text at the right of the page's header, such as "OK"; without a text there is none. It is pale until it is ready. */
export function useHeaderButton(
  id: string,
  text: string | false,
  onPress: () => unknown,
  isReady = true,
  ownColour?: string,
) {
  const navigation = useNavigation()
  const action = actionColour.useDynamicValue()
  const color = ownColour ?? action
  const latest = useLatest(onPress)
  useLayoutEffect(() => {
    if (!text) return
    navigation.setOptions({
      headerRight: () => (
        <TouchableOpacity
          accessibilityRole="button"
          {...testID(id)}
          disabled={!isReady}
          style={{
            minWidth: 64,
            minHeight: 44,
            paddingHorizontal: 16,
            justifyContent: 'center',
            opacity: isReady ? 1 : 0.4,
          }}
          // A long title makes room for it.
          onLayout={({ nativeEvent: { layout } }) =>
            navigation.setOptions({ headerRightContainerStyle: { minWidth: layout.width } } as object)
          }
          onPress={() => latest.current()}
        >
          <FontText style={{ fontSize: 16, lineHeight: 22, textAlign: 'right', color }}>{text}</FontText>
        </TouchableOpacity>
      ),
    } as object)
    return () =>
      navigation.setOptions({ headerRight: () => <View />, headerRightContainerStyle: undefined } as object)
  }, [navigation, id, text, color, isReady])
}
