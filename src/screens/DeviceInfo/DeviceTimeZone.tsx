/*
 * Lists the cities with the UTC time of their zones and narrows them down by the search text. A
 * tap writes the city into the selection object from the route's parameters and leaves. Nothing is
 * sent from here; whoever passed the object has to act on it.
 */
import dayjs from 'dayjs'
import { observer } from 'mobx-react'
import { useMemo, useState } from 'react'
import { FlatList, View } from 'react-native'
import { SearchBar } from '@/components/forms/SearchBar'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { useLeave } from '@/components/hooks/useLeave'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { CardPart, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { getTimeZoneJson, getUTCTimeString } from '@/config/reference/timeZones'
import type { ScreenProps } from '@/screens/screenProps'
import { useStore } from '@/stores/context'
import { QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import type { DeviceTimeZoneSelection } from './useTimeZone'

/**
 * Rows drawn at first; the list adds the others in later batches.
 */
const FIRST_ROWS = 40

/**
 * Ignores spaces and case on both sides: "New York" becomes "newyork" and is found by "newy" or "W
 * Y". A missing name becomes empty and matches no search.
 */
const normalise = (text = '') => text.replace(/\s/g, '').toLowerCase()

/** Chooses an appliance's time zone by a city. */
const DeviceTimeZone = observer(function DeviceTimeZone({
  route,
}: ScreenProps<{ deviceTimeZone: DeviceTimeZoneSelection }>) {
  const key = useStore().language.key
  const styles = sheet.useDynamicStyle()
  const leave = useLeave()
  // Kept for the whole visit, so the rows are all worked out for the same moment, even after a new
  // render.
  const [openedAt] = useState(() => dayjs())
  const [search, setSearch] = useState('')
  const cities = useMemo(() => {
    const wanted = normalise(search)
    const all = getTimeZoneJson().data
    // A search of spaces alone is empty once normalised and shows the full list.
    return wanted ? all.filter(({ cityName }) => normalise(cityName[key]).includes(wanted)) : all
  }, [search, key])

  const choose = (cityId: string) => {
    // Changes the passed object in place, as `DeviceInfo` holds the same one. Assigning a new
    // object to the parameter wouldn't reach it.
    if (route.params?.deviceTimeZone) route.params.deviceTimeZone.cityId = cityId
    leave()
  }
  return (
    <View style={styles.page}>
      <PageBackgroundLayer />
      <SearchBar hint={translate('PLEASE_INPUT_SEARCH_KEY')} value={search} onChangeText={setSearch} />
      <FlatList
        data={cities}
        keyExtractor={({ cityId }) => cityId}
        initialNumToRender={FIRST_ROWS}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
        ListEmptyComponent={<EmptyStateView text1={translate('暂无数据')} />}
        renderItem={({ item, index }) => (
          <CardPart isFirst={!index} isLast={index === cities.length - 1}>
            <Row
              label={item.cityName[key] ?? ''}
              note={getUTCTimeString(item.name, openedAt)}
              hasArrow={false}
              onPress={() => choose(item.cityId)}
            />
          </CardPart>
        )}
      />
    </View>
  )
})

export default DeviceTimeZone

const sheet = QStyleSheet.create({
  page: { flex: 1 },
  list: { padding: spacing.side, paddingBottom: 40 },
})
