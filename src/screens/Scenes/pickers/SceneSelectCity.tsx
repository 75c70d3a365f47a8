/*
 * Shows the phone's own city above an alphabetical list of cities and asks for the weather of the
 * one chosen. The choice is not returned to the page before: it goes into the shared weather
 * store, and this page closes without waiting for the answer. The city list is requested on
 * opening, and its loading or failure is shown in place of the empty list. Both components observe
 * the stores, so they redraw as the location and the cities arrive.
 */
import { observer } from 'mobx-react'
import { useEffect, useMemo } from 'react'
import { ActivityIndicator, Pressable, TouchableOpacity, View } from 'react-native'
import { LetterIndexList } from '@/components/frames/LetterIndexList'
import { useLeave } from '@/components/hooks/useLeave'
import { LoadState } from '@/components/loading/LoadState'
import { translate } from '@/config/i18n/translate'
import type { City } from '@/services/rest/weather'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { getCityGroups } from './cityGroups'
import { useLocationReturn } from './place'

/**
 * The list is told these heights as well as drawn with them. A row whose real height differs would
 * make jumps by letter land in the wrong place.
 */
const HEADING = 30
/**
 * Height of the row with the current city, which together with its heading makes a list header of
 * 30 + 60 = 90.
 */
const TOP = 60
const ROW = 55

/** The city where the phone is, and a button to locate it again. */
const CurrentCity = observer(function CurrentCity({ onPress }: { onPress: () => void }) {
  const { location } = useStore()
  const styles = sheet.useDynamicStyle()
  const tint = DynamicColors.tintColor.useDynamicValue()
  // While locating, the progress text hides a city found earlier. Without a city the row falls
  // back to the failure text further down.
  const name = location.loading ? translate('IN_POSITION') : location.detail?.city
  return (
    <View>
      <FontText style={styles.heading}>{translate('CURRENT_CITY')}</FontText>
      <View style={[styles.row, { height: TOP }]}>
        <Pressable accessibilityRole="button" style={styles.here} onPress={onPress}>
          <FontText numberOfLines={1} style={styles.name}>
            {name || translate('POSITIONING_FAILED')}
          </FontText>
        </Pressable>
        {location.loading && (
          <ActivityIndicator accessibilityLabel={translate('LOADING')} size="small" color={tint} />
        )}
        <TouchableOpacity
          accessibilityRole="button"
          style={styles.again}
          onPress={() => void location.query()}
        >
          <FontText style={styles.action}>{translate('TO_REPOSITION')}</FontText>
        </TouchableOpacity>
      </View>
    </View>
  )
})

/** Chooses the city for a weather condition. */
export default observer(function SceneSelectCity() {
  const { cities, location, weather, language, scenes } = useStore()
  const styles = sheet.useDynamicStyle()
  const leave = useLeave()
  // Grouping runs again only when the city list itself changes, not on each redraw for the
  // location or the weather.
  const groups = useMemo(() => getCityGroups(cities.data ?? []), [cities.data])
  // `void` drops the promise, because an effect may return nothing but a cleanup function.
  useEffect(() => void cities.query(), [])
  useLocationReturn(location.query)

  // The Chinese name is used for each language key that starts with "zh", and also where a city
  // has no English name.
  const nameOf = ({ cityCN, cityEN }: City) => (!language.key.startsWith('zh') && cityEN) || cityCN
  const choose = (city: City) => {
    const { latitude, longitude } = city
    // The coordinates from the city list are declared as BD-09, those of the phone as WGS84.
    // Mixing the two labels up would shift the place that is asked for.
    void weather.query({ latitude, longitude, cityName: nameOf(city), coordinateSystem: 'BD-09' })
    scenes.update({ cache: { ...scenes.cache, path: 4 } })
    leave()
  }
  // The row can be tapped before a location is known. Then the weather is cleared, so no earlier
  // city's weather remains, and the page still closes.
  const chooseHere = () => {
    const { latitude, longitude, detail } = location
    // Compared with null and not tested for truth, because 0 is a valid latitude and longitude.
    if (latitude === null || longitude === null) weather.clearData()
    else void weather.query({ latitude, longitude, cityName: detail?.city ?? '', coordinateSystem: 'WGS84' })
    leave()
  }
  // Loading comes first, so a retry after a failure shows progress again. An empty array still
  // counts as ready; only missing data counts as failed.
  const state = cities.loading ? 'loading' : cities.data ? 'ready' : 'failed'
  return (
    <View style={styles.page}>
      <LetterIndexList
        data={groups}
        ListHeaderComponent={<CurrentCity onPress={chooseHere} />}
        ListEmptyComponent={<LoadState of={{ state, load: cities.query }} />}
        ListHeaderComponentHeight={HEADING + TOP}
        sectionHeaderHeight={HEADING}
        itemHeight={ROW}
        keyExtractor={({ cityCN, latitude }) => cityCN + latitude}
        renderSectionHeader={({ section }) => <FontText style={styles.heading}>{section.key}</FontText>}
        renderItem={({ item }) => (
          <Pressable accessibilityRole="button" style={styles.row} onPress={() => choose(item)}>
            <FontText numberOfLines={1} style={styles.name}>
              {nameOf(item)}
            </FontText>
          </Pressable>
        )}
      />
    </View>
  )
})

/**
 * The heights come from the constants that the list also gets. `row` serves the current city too,
 * which overrides its height with `TOP`.
 */
const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.screenBackgroundGaryColor },
  heading: {
    height: HEADING,
    lineHeight: HEADING,
    paddingHorizontal: spacing.side,
    fontSize: 13,
    color: DynamicColors.subTitleTextColor,
  },
  row: {
    height: ROW,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.side,
    borderBottomWidth: 1,
    borderBottomColor: DynamicColors.borderBottomColor,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  here: { flex: 1, minWidth: 0, minHeight: 44, justifyContent: 'center' },
  name: { fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  again: { minHeight: 44, paddingLeft: 12, justifyContent: 'center' },
  action: { fontSize: 15, lineHeight: 22, color: DynamicColors.tintColor },
})
