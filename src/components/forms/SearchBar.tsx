/*
 * Draws a search row whose text belongs to the caller: typing and the clear button both report
 * through `onChangeText`, and the new text comes back as `value`. With `onCancel`, the cancel
 * button is first laid out invisibly to learn its width; then one animated value from 0 to 1 moves
 * it in and fades it in. Without `onCancel`, an empty view keeps the space at the end.
 */
import { useEffect, useState } from 'react'
import { Animated, View } from 'react-native'
import { CloseButton } from '@/components/buttons/CloseButton'
import { TextButton } from '@/components/buttons/TextButton'
import { Picture } from '@/components/pictures/Picture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { placeholderColour } from '@/theme/colours'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { PlainTextInput } from './PlainTextInput'

interface Props {
  hint: string
  value: string
  autoFocus?: boolean
  onChangeText: (text: string) => void
  /** Without it there is no cancel button. */
  onCancel?: () => void
}

const SLIDE = 200

/** The search field of a page; its cancel button slides in beside it. */
export function SearchBar({ hint, value, autoFocus, onChangeText, onCancel }: Props) {
  const styles = sheet.useDynamicStyle()
  const tint = placeholderColour.useDynamicValue()
  // The initializer runs once, so all renders share one animated value.
  const [slide] = useState(() => new Animated.Value(0))
  const [cancelWidth, setCancelWidth] = useState(0)
  useEffect(() => {
    // The width is 0 until the button has been laid out. Once `slide` has reached 1, a later
    // change of width moves nothing.
    if (!cancelWidth) return
    // The native driver can't animate a margin, which is part of the layout.
    Animated.timing(slide, { toValue: 1, duration: SLIDE, useNativeDriver: false }).start()
  }, [cancelWidth])
  // With a button 70 wide, the margin goes from -70 over -35 to 0: the button starts beyond the
  // bar's edge and the field shrinks as it comes in.
  const marginRight = slide.interpolate({ inputRange: [0, 1], outputRange: [-cancelWidth, 0] })
  return (
    <View style={styles.bar}>
      <View style={styles.field}>
        <Picture source={require('@/assets/images/icon_search.png')} style={styles.icon} />
        <PlainTextInput
          autoFocus={autoFocus}
          {...testID('SEARCH_TEXT')}
          accessibilityLabel={hint}
          placeholder={hint}
          returnKeyType="search"
          value={value}
          onChangeText={onChangeText}
          style={styles.input}
        />
        {!!value && (
          <CloseButton size={14} color={tint} style={styles.clear} onPress={() => onChangeText('')} />
        )}
      </View>
      {onCancel ? (
        <Animated.View
          onLayout={({ nativeEvent }) => setCancelWidth(nativeEvent.layout.width)}
          style={{ marginRight, opacity: slide }}
        >
          <TextButton style={styles.cancel} textStyle={styles.cancelText} onPress={onCancel}>
            {translate('CANCEL')}
          </TextButton>
        </Animated.View>
      ) : (
        <View style={styles.end} />
      )}
    </View>
  )
}

/**
 * `overflow` in `bar` cuts off the button while it is still outside. The -14 in `clear` cancels
 * the field's padding of 14, so the clear button reaches the field's end.
 */
const sheet = QStyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: spacing.side,
    paddingVertical: 4,
    overflow: 'hidden',
    backgroundColor: DynamicColors.navBarColor,
  },
  field: {
    flex: 1,
    minWidth: 0,
    height: 35,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 18,
    backgroundColor: new QDynamicValue('#f7f7f7', '#262626'),
  },
  icon: { width: 20, height: 20, tintColor: placeholderColour },
  input: { flex: 1, minWidth: 0, height: '100%', fontSize: 15, color: DynamicColors.titleTextColor },
  clear: { marginRight: -14 },
  end: { width: spacing.side },
  cancel: { minHeight: 44, justifyContent: 'center', paddingHorizontal: spacing.side },
  cancelText: { fontSize: 16, color: DynamicColors.tintColor },
})
