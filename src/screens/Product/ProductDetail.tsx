/*
 * Shows the pictures of one series in a column, with a button below them to add a device. The
 * route's `intro` selects the series, and `placePictures` works out where each picture lies before
 * any is drawn. The list takes its layout from these places, so it can leave out distant pictures
 * and still know how far it scrolls.
 */
import { Asset } from 'expo-asset'
import { FlatList, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { arrowColour, HeaderBackButton } from '@/components/buttons/HeaderBackButton'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { Picture } from '@/components/pictures/Picture'
import { isLoggedIn } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { goToLoginPage } from '@/services/navigation'
import { useStore } from '@/stores/context'
import { spacing } from '@/theme/spacing'
import { type SeriesName, series } from './series'

/** The pictures one below the other: offset and height of each, scaled to `width`. */
function placePictures(pictures: number[], width: number) {
  // Bottom edge of the pictures placed so far, which is the offset of the next one.
  let end = 0
  return pictures.map((source) => {
    const { width: own, height } = Asset.fromModule(source)
    const offset = end
    // At a width of 390 a picture of 750 × 1000 becomes 520 high, so the next one starts at 520. A
    // picture of unknown size is taken to be square. The rounded length serves both the layout and
    // the drawn height; if the two differed, the offsets would drift from the pictures.
    const length = own && height ? Math.round((width * height) / own) : width
    end += length
    return { source, offset, length }
  })
}

/** Presents a series of products in pictures, of which only those near the screen are drawn. */
function ProductDetail({ route }: ScreenProps<{ intro: SeriesName }>) {
  const { homes } = useStore()
  const { width } = useWindowDimensions()
  const { intro } = route.params ?? {}
  // A missing or unknown `intro` gives an empty list, and the button below still works.
  const places = placePictures((intro && series[intro]?.pictures) ?? [], width)
  // The login is checked at the time of the tap, not when the page is drawn.
  const add = () => (isLoggedIn() ? homes.goToAddDevice({ from: 'HomeMiddle' }) : goToLoginPage())
  return (
    <View style={{ flex: 1 }}>
      <FlatList
        data={places}
        keyExtractor={({ source }) => String(source)}
        getItemLayout={(_, index) => ({ ...places[index], index })}
        initialNumToRender={2}
        maxToRenderPerBatch={2}
        windowSize={5}
        decelerationRate="fast"
        renderItem={({ item: { source, length } }) => (
          <Picture
            source={source}
            resizeMode="stretch"
            resizeMethod="resize"
            style={{ width, height: length }}
          />
        )}
      />
      <View style={{ paddingHorizontal: spacing.side, paddingBottom: useSafeAreaInsets().bottom }}>
        <FormSubmitButton
          title={translate('已有设备，立即绑定')}
          style={{ marginVertical: 18 }}
          onPress={add}
        />
      </View>
    </View>
  )
}

/** Background of the back arrow: light in both modes, like the pictures behind it. */
const disc = {
  padding: 8,
  paddingVertical: 8,
  paddingRight: 8,
  borderRadius: 19,
  backgroundColor: 'rgba(255, 255, 255, 0.8)',
}

/**
 * Attaches the options to the component itself, so that they are exported together with it.
 */
export default Object.assign(ProductDetail, {
  navigationOptions: () => ({
    // Without a page to go back to, the result isn't an element and no arrow is drawn.
    headerLeft: ({ canGoBack, onPress }: { canGoBack?: boolean; onPress?: () => void }) =>
      canGoBack && <HeaderBackButton color={arrowColour.light} style={disc} onPress={onPress} />,
  }),
})
