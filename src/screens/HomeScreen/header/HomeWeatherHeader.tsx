/*
 * Shows one of three things, depending on what useHomeWeather returns: nothing while it is
 * undefined, a button when the home has no position, or a row of four values. Pressing the button
 * runs the whole path from picking a place to saving it in the home's record. The hook's query is
 * called directly on that path, so the weather doesn't wait for the save. When the record is
 * loaded again, its coordinates match the place already requested and the hook skips a second
 * request.
 */
import { observer } from 'mobx-react'
import { type StyleProp, type TextStyle, TouchableOpacity, View } from 'react-native'
import { RowArrow } from '@/components/rows/RowArrow'
import { type TextKey, translate } from '@/config/i18n/translate'
import { getFirstAreaName } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { locale } from '@/platform/locale'
import { getAddressInfo, pickAddress } from '@/services/locationService'
import type { OutdoorWeather } from '@/services/rest/weather'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { FontText } from '@/theme/FontText'
import { DynamicColors, DynamicImage, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { useHomeWeather } from './useHomeWeather'

/** The weather at the home, or a button to set the home's address. */
export const HomeWeatherHeader = observer(function HomeWeatherHeader() {
  const { homes } = useStore()
  const { weather, query } = useHomeWeather()

  // Runs from the press to the saved address and stops early when the user isn't the owner, the
  // pick fails or the place has no position. Until one of the later steps succeeds, the home's
  // record stays as it was.
  const setAddress = async () => {
    if (!homes.checkHomeOwner()) return
    DarkStatusBar.setBarStyle('dark-content')
    const picked = await pickAddress({})
    // Restored before the result is looked at, so the light bar returns after a failed pick as
    // well as after a successful one.
    DarkStatusBar.setBarStyle('light-content')
    if (!picked.success) {
      // A message needs showToast and an explicit false: a refused permission comes first, then
      // one that isn't granted for always. If both fields are undefined, the failure stays silent.
      const { showToast, permission, isAlways } = picked
      if (showToast && permission === false) Toast.error(translate('GEOFENCE_REJESTED_TIPS'))
      else if (showToast && isAlways === false) Toast.error(translate('GEOFENCE_NOT_ALWALYS_ALLOW_TIPS'))
      return
    }
    const { latitude, longitude } = picked.data ?? {}
    // A place without a position must not replace the home's own.
    if (latitude == null || longitude == null) return
    // Repeating the two coordinates after the spread gives them their checked, non-null types,
    // which query requires.
    const place = { ...picked.data, latitude, longitude }
    // Not awaited, so the weather loads while the address is being looked up. It must come before
    // initUserHomeInfo: query remembers this place, and the hook compares the reloaded record with
    // it.
    void query(place)
    const { data } = await getAddressInfo(place)
    // Without an answer or a first line the address is saved as an empty string, and the position
    // is kept all the same.
    const address = data?.FormattedAddressLines[0] ?? ''
    const { success } = await homes.editHome({ ...place, address, homeId: homes.current })
    // Without the new record, the next visit to this home would ask for the address again.
    if (success) await homes.initUserHomeInfo()
  }

  // An empty object is truthy, so a home whose weather is still loading or failed to load gets the
  // row of dashes and not the address button.
  if (weather === undefined) return null
  return weather ? <Weather {...weather} /> : <AddressPrompt onPress={setAddress} />
})

/**
 * The location picture with a dot at its corner, beside two lines of text. The whole card is the
 * button, so the arrow has no handler of its own.
 */
function AddressPrompt({ onPress }: { onPress: () => void }) {
  const styles = sheet.useDynamicStyle()
  return (
    <TouchableOpacity
      {...testID('HOME_ADDRESS')}
      accessibilityRole="button"
      style={styles.card}
      onPress={onPress}
    >
      <View>
        <DynamicImage
          source={require('@/assets/images/home/home_icon_location_light.png')}
          darkSource={require('@/assets/images/home/home_icon_location_dark.png')}
          style={styles.pin}
        />
        <View style={styles.dot} />
      </View>
      <View style={styles.words}>
        <View style={styles.line}>
          <FontText style={styles.missing}>
            {translate('NO_FAMILY_ADDRESS', { name: getFirstAreaName() })}
          </FontText>
          <RowArrow />
        </View>
        <FontText style={styles.hint}>{translate('CLICK_TO_SET')}</FontText>
      </View>
    </TouchableOpacity>
  )
}

/**
 * Four values side by side. Humidity is rounded, and both 0 and a missing value become an empty
 * string, which Item shows as a dash; a rainfall of 0 still reads "0%".
 */
function Weather({ condTxt, temperature, humidity, cityId, airQuality, rainfall }: OutdoorWeather) {
  const styles = sheet.useDynamicStyle()
  // The check for undefined keeps the conversion from producing NaN. With 20 ℃ and Fahrenheit
  // chosen, the item shows 1.8 × 20 + 32 = 68.
  const inFahrenheit = locale.current().fahrenheit && temperature !== undefined
  // A missing city id counts as China, so an empty weather object shows the air quality label. An
  // id such as "EC1" leads to the chance of rain instead.
  const inChina = !cityId || cityId.startsWith('CN')
  return (
    <View style={styles.card}>
      <Item index={0} value={condTxt} style={styles.condition} label="WEATHER_PROFILE" />
      <View style={styles.divider} />
      <Item
        index={2}
        value={inFahrenheit ? Math.round(1.8 * temperature + 32) : temperature}
        unit={inFahrenheit ? '℉' : '℃'}
        label="OUTDOOR_TEMPERATURE"
      />
      <Item index={3} value={humidity ? Math.round(humidity) : ''} unit="%" label="OUTDOOR_HUMIDITY" />
      {inChina ? (
        <Item index={1} value={airQuality} label="AIR_QUALITY" />
      ) : (
        <Item index={1} value={rainfall} unit="%" label="PRECIPITATION_PROBABILITY" />
      )}
    </View>
  )
}

interface ItemProps {
  /**
   * Goes into the test ids alone and has no effect on the position: index 1 is the last item in
   * the row.
   */
  index: number
  value?: string | number
  unit?: string
  label: TextKey
  style?: StyleProp<TextStyle>
}

/** A value above its label; "-" when it isn't known. */
function Item({ index, value = '', unit = '', label, style }: ItemProps) {
  // An undefined value falls back to the empty string and is shown as "-" without its unit. The
  // number 0 isn't equal to the empty string, so it keeps its unit.
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.item}>
      <FontText {...testID(`WEATHER_VALUE_${index}`)} numberOfLines={1} style={[styles.value, style]}>
        {value === '' ? '-' : `${value}${unit}`}
      </FontText>
      <FontText {...testID(`WEATHER_LABEL_${index}`)} numberOfLines={2} style={styles.label}>
        {translate(label)}
      </FontText>
    </View>
  )
}

/**
 * The items share the row's width equally, and minWidth 0 lets them shrink below the width of
 * their text. The shrinking title in the address card likewise leaves room for the arrow after it.
 */
const sheet = QStyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: spacing.side,
    marginBottom: spacing.aboveHeading,
    paddingVertical: 12,
    paddingHorizontal: 14,
    borderRadius: spacing.corner,
    backgroundColor: new QDynamicValue('rgba(255,255,255,0.7)', 'rgba(35,35,35,0.7)'),
  },
  pin: { width: 24, height: 24 },
  dot: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 6,
    height: 6,
    borderRadius: 3,
    backgroundColor: DynamicColors.tintColor,
  },
  words: { flex: 1, minWidth: 0, marginLeft: 12 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  missing: { flexShrink: 1, fontSize: 15, lineHeight: 20, color: DynamicColors.titleTextColor },
  hint: { marginTop: 2, fontSize: 11, lineHeight: 15, color: DynamicColors.subTitleTextColor },
  item: { flex: 1, minWidth: 0, alignItems: 'center', paddingHorizontal: 2 },
  value: { fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  condition: { fontSize: 20 },
  label: { fontSize: 11, lineHeight: 15, textAlign: 'center', color: DynamicColors.subTitleTextColor },
  divider: { width: 1, height: 28, backgroundColor: DynamicColors.borderBottomColor },
})
