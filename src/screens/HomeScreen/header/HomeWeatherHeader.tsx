import { observer } from 'mobx-react'
import { useEffect, useRef, useState } from 'react'
import { Image, type StyleProp, type TextStyle, TouchableOpacity, View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { getFirstAreaName } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { keyValue } from '@/platform/keyValue'
import { locale } from '@/platform/locale'
import { getAddressInfo, pickAddress } from '@/services/locationService'
import { type OutdoorWeather, queryWeatherInfoFromLocation } from '@/services/rest/weather'
import { Toast } from '@/services/toast'
import { useStores } from '@/stores/context'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { FontText } from '@/theme/FontText'
import { DynamicColors, DynamicImage, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { rhythm } from '@/theme/rhythm'

const CACHE = 'HOME_HEADER_WEATHER'

interface Place {
  latitude: number
  longitude: number
}

const forget = () => keyValue.removeItem(CACHE).catch(() => {})

async function remembered(): Promise<OutdoorWeather | undefined> {
  try {
    return JSON.parse((await keyValue.getItem(CACHE)) ?? '') ?? undefined
  } catch {
    return undefined
  }
}

/** The weather at the home; null while its address isn't known, undefined until there is something to show. */
function useHomeWeather() {
  const { latitude, longitude } = useStores().homes.curHome
  const [weather, setWeather] = useState<OutdoorWeather | null>()
  /** Counts the questions: only the answer to the latest one is shown. */
  const asked = useRef(0)
  /** The place of the latest question. */
  const at = useRef<Place>(undefined)

  const query = async ({ latitude, longitude }: Place, save = true) => {
    at.current = { latitude, longitude }
    asked.current += 1
    const turn = asked.current
    const answer = await queryWeatherInfoFromLocation({ latitude, longitude, coordinateSystem: 'WGS84' })
    if (turn !== asked.current) return
    const found = answer.success && answer.data
    setWeather(found || {})
    if (!save) return
    if (found) keyValue.setItem(CACHE, JSON.stringify(found)).catch(() => {})
    else void forget()
  }

  useEffect(() => {
    if (latitude == null || longitude == null) {
      at.current = undefined
      asked.current += 1
      setWeather(null)
      void forget()
      return
    }
    // The home has just got this address, and its weather with it.
    if (at.current?.latitude === latitude && at.current.longitude === longitude) return
    // Neither another home's weather nor the question for an address belongs to this one.
    setWeather((shown) => (shown === undefined ? shown : {}))
    void query({ latitude, longitude })
    const turn = asked.current
    void remembered().then((last) => last && turn === asked.current && setWeather((shown) => shown ?? last))
  }, [latitude, longitude])
  return { weather, query }
}

/** Celsius in the unit of the phone. */
const inPhoneUnit = (celsius: number) =>
  locale.current().fahrenheit ? Math.round(1.8 * celsius + 32) : celsius

/** The weather outside the home, or the way to tell where the home is. */
export const HomeWeatherHeader = observer(function HomeWeatherHeader() {
  const { homes } = useStores()
  const styles = sheet.useDynamicStyle()
  const { weather, query } = useHomeWeather()

  const saveHomeAddress = async (place: Place & { address: string }) => {
    const { success } = await homes.editHome({ ...place, homeId: homes.current })
    if (!success) return
    await query(place)
    // The address is asked for again at every return to this home until its record has it.
    await homes.initUserHomeInfo()
  }
  const setAddress = async () => {
    if (!homes.checkHomeOwner()) return
    DarkStatusBar.setBarStyle('dark-content')
    const picked = await pickAddress({})
    DarkStatusBar.setBarStyle('light-content')
    if (!picked.success) {
      const { showToast, permission, isAlways } = picked
      if (showToast && permission === false) Toast.error(translate('GEOFENCE_REJESTED_TIPS'))
      else if (showToast && isAlways === false) Toast.error(translate('GEOFENCE_NOT_ALWALYS_ALLOW_TIPS'))
      return
    }
    const { latitude, longitude, ...rest } = picked.data ?? {}
    // Without a position there is nothing that could take the place of the home's own.
    if (latitude == null || longitude == null) return
    const place = { ...rest, latitude, longitude }
    const { success, data } = await getAddressInfo(place)
    void query(place, false)
    await saveHomeAddress({ ...place, address: (success && data?.FormattedAddressLines?.[0]) || '' })
  }

  if (weather === undefined) return null
  if (weather === null) {
    return (
      <TouchableOpacity
        {...testID('HOME_ADDRESS')}
        accessibilityRole="button"
        style={styles.card}
        onPress={setAddress}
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
            <Image source={require('@/assets/images/arrow_right_gray.png')} style={styles.arrow} />
          </View>
          <FontText style={styles.hint}>{translate('CLICK_TO_SET')}</FontText>
        </View>
      </TouchableOpacity>
    )
  }
  const { condTxt, temperature, humidity, cityId, airQuality, rainfall } = weather
  const inChina = !cityId || cityId.startsWith('CN')
  const { fahrenheit } = locale.current()
  return (
    <View style={styles.card}>
      <Item index={0} title={condTxt} titleStyle={styles.condition} text={translate('WEATHER_PROFILE')} />
      <View style={styles.divider} />
      <Item
        index={2}
        title={typeof temperature === 'number' ? inPhoneUnit(temperature) : undefined}
        unit={fahrenheit ? '℉' : '℃'}
        text={translate('OUTDOOR_TEMPERATURE')}
      />
      <Item
        index={3}
        title={humidity ? Math.round(humidity) : undefined}
        unit="%"
        text={translate('OUTDOOR_HUMIDITY')}
      />
      <Item
        index={1}
        title={inChina ? airQuality : rainfall}
        unit={inChina ? undefined : '%'}
        text={translate(inChina ? 'AIR_QUALITY' : 'PRECIPITATION_PROBABILITY')}
      />
    </View>
  )
})

interface ItemProps {
  title?: string | number | null
  unit?: string
  text: string
  index: number
  titleStyle?: StyleProp<TextStyle>
}

/** A value over what it is; "-" when it isn't known. */
function Item({ title, unit, text, index, titleStyle }: ItemProps) {
  const styles = sheet.useDynamicStyle()
  const isKnown = title !== undefined && title !== null && title !== ''
  return (
    <View style={styles.item}>
      <FontText {...testID(`WEATHER_VALUE_${index}`)} numberOfLines={1} style={[styles.value, titleStyle]}>
        {isKnown ? `${title}${unit ?? ''}` : '-'}
      </FontText>
      <FontText {...testID(`WEATHER_LABEL_${index}`)} numberOfLines={2} style={styles.label}>
        {text}
      </FontText>
    </View>
  )
}

const sheet = QStyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: rhythm.side,
    marginBottom: rhythm.aboveHeading,
    paddingVertical: 12,
    paddingHorizontal: 14,
    borderRadius: rhythm.corner,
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
  arrow: { width: 7, height: 13 },
  hint: { marginTop: 2, fontSize: 11, lineHeight: 15, color: DynamicColors.subTitleTextColor },
  item: { flex: 1, minWidth: 0, alignItems: 'center', paddingHorizontal: 2 },
  value: { fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  condition: { fontSize: 20 },
  label: { fontSize: 11, lineHeight: 15, textAlign: 'center', color: DynamicColors.subTitleTextColor },
  divider: { width: 1, height: 28, backgroundColor: DynamicColors.borderBottomColor },
})
