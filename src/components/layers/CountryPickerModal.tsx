/*
 * Shows a button with a country's flag, name and phone prefix, and opens a modal with a grouped
 * list to choose another. A press goes through showList, which opens the modal at once and lets a
 * timer swap the spinner for the list. Choosing a row stores the record, closes the modal and
 * hands the record to the caller. The list's groups are computed once, at the first render,
 * whereas the button's label is worked out anew at each render.
 */
import { useContext, useEffect, useRef, useState } from 'react'
import {
  ActivityIndicator,
  Image,
  Keyboard,
  type StyleProp,
  TouchableOpacity,
  TouchableWithoutFeedback,
  View,
  type ViewStyle,
} from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { LetterIndexList } from '@/components/frames/LetterIndexList'
import { CountryFlag } from '@/components/pictures/CountryFlag'
import { translate } from '@/config/i18n/translate'
import {
  type CountryRecord,
  getCountryData,
  getCountryDataByCodes,
  getCountryForCode,
} from '@/config/reference/countries'
import { testID } from '@/config/utils/testID'
import { regionOf, serviceMap } from '@/services/regions'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet, ThemeCompetent } from '@/theme/kit'
import { ModalHeader } from './ModalHeader'
import { QModal } from './QModal'

interface CountryPickerModalProps {
  /** The language of the countries' names. The list is only created once. */
  language: string
  /** The country chosen at first. */
  country?: string
  /** Shown instead of the picker's own choice. */
  valueCountry?: string
  /**
   * Gets the whole record, also when the row chosen is the country already shown.
   */
  onChange?: (country: CountryRecord) => void
  /** "onlyCode" is the compact button. */
  type?: string
  /** Offers only countries whose accounts live on the same servers. */
  isFilterByCode?: boolean
  /**
   * Has no effect on the compact button, which leaves out the name in any case.
   */
  showCountryName?: boolean
  showAreaCode?: boolean
  selBtnStyle?: StyleProp<ViewStyle>
  textColor?: string
  /**
   * Keeps the list from opening and removes the arrow; a list that is already open can still be
   * closed.
   */
  disabled?: boolean
}

/**
 * Both heights go to the list as numbers and into the styles below. They must agree, since the
 * list places its rows by calculation and does not measure them.
 */
const ROW = 54
const HEADING = 30
/** The page slides in first; drawing the list at the same time would make it stutter. */
const LIST_DELAY = 600

/**
 * Without the filter all groups for the language are returned. With it, only codes that serviceMap
 * assigns to the country's own region remain: for JP that keeps Australia and drops Albania. A
 * missing country is looked up as an empty code.
 */
function countriesFor({ language, isFilterByCode }: CountryPickerModalProps, country?: CountryRecord) {
  if (!isFilterByCode) return getCountryData(language)
  const region = regionOf(country?.countryCode ?? '')
  const codes = Object.keys(serviceMap).filter((code) => serviceMap[code] === region)
  return getCountryDataByCodes(language, codes)
}

/** A country with its flag and phone prefix, and the list to choose another one from. */
export const CountryPickerModal = ThemeCompetent(function CountryPickerModal(props: CountryPickerModalProps) {
  const { language, valueCountry, showCountryName = true, showAreaCode = true, textColor, disabled } = props
  const styles = sheet.style
  const bottom = useContext(SafeAreaInsetsContext)?.bottom
  const compact = props.type === 'onlyCode'
  // Here country wins over valueCountry, while the label further down prefers valueCountry. The
  // state may hold no record when the code is unknown.
  const [country, setCountry] = useState(() =>
    getCountryForCode(language, props.country || valueCountry || ''),
  )
  // Filtered by the country of the first render; a later choice or a changed valueCountry does not
  // filter again.
  const [groups] = useState(() => countriesFor(props, country))
  const [open, setOpen] = useState(false)
  // Says whether the list may be drawn, apart from whether the modal is open, because it follows
  // the opening and closing with a delay.
  const [ready, setReady] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // Stops a pending change of state when the picker is unmounted.
  useEffect(() => () => clearTimeout(timer.current), [])

  // Opening and closing share one timer. On closing, the list stays drawn for another 600 ms, so
  // that it does not turn into a spinner while the page slides out.
  const showList = (visible: boolean) => {
    if (disabled && visible) return
    if (visible) Keyboard.dismiss()
    setOpen(visible)
    // Without this, closing and quickly reopening would let the older timer remove the list from
    // the open page.
    clearTimeout(timer.current)
    timer.current = setTimeout(() => setReady(visible), LIST_DELAY)
  }
  // Closes without going through showList, so ready stays true and the next opening shows the list
  // at once.
  const choose = (record: CountryRecord) => {
    setCountry(record)
    setOpen(false)
    props.onChange?.(record)
  }

  // A valueCountry that is given and known hides the picker's own choice, even just after a row
  // was chosen: the caller has to pass the new code back. An unknown one falls back to the own
  // choice.
  const shownCountry = (valueCountry && getCountryForCode(language, valueCountry)) || country
  // With no record at all the label reads China+86, as for the code XX. An empty name or prefix
  // simply drops out of the joined text.
  const name = showCountryName && !compact ? (shownCountry?.countryName ?? 'China') : ''
  const prefix = showAreaCode ? (shownCountry?.phoneCode ?? '+86') : ''
  const tintColor = textColor ?? '#afafaf'
  return (
    <>
      <TouchableWithoutFeedback
        accessibilityRole="button"
        {...testID('COUNTRY_DATA')}
        onPress={() => showList(true)}
      >
        <View style={[styles.button, !compact && styles.wide, props.selBtnStyle]}>
          <CountryFlag code={shownCountry?.countryCode} style={styles.flag} />
          <FontText numberOfLines={1} style={[styles.label, !!textColor && { color: textColor }]}>
            {name + prefix}
          </FontText>
          {!disabled &&
            (compact ? (
              <View style={[styles.caret, { borderTopColor: tintColor }]} />
            ) : (
              <Image
                source={require('@/assets/images/arrow_down.png')}
                style={[styles.arrow, { tintColor }]}
              />
            ))}
        </View>
      </TouchableWithoutFeedback>
      <QModal visible={open} animationType="slide" onRequestClose={() => showList(false)}>
        <View style={[styles.page, { paddingBottom: bottom }]}>
          <ModalHeader title={translate('SELECT_REGION')} onClose={() => showList(false)} />
          {ready ? (
            <LetterIndexList
              data={groups}
              itemHeight={ROW}
              sectionHeaderHeight={HEADING}
              initialNumToRender={25}
              keyExtractor={({ countryCode }) => countryCode}
              renderSectionHeader={({ section }) => (
                <View style={styles.heading}>
                  <FontText style={styles.grey}>{section.key}</FontText>
                </View>
              )}
              renderItem={({ item }) => (
                <TouchableOpacity
                  accessibilityRole="button"
                  {...testID(`COUNTRY_PHONE_CODE_${item.phoneCode}`)}
                  style={styles.row}
                  onPress={() => choose(item)}
                >
                  <CountryFlag code={item.countryCode} style={styles.flag} />
                  <FontText numberOfLines={2} style={styles.name}>
                    {item.countryName}
                  </FontText>
                  <FontText style={styles.grey}>{item.phoneCode}</FontText>
                </TouchableOpacity>
              )}
            />
          ) : (
            <ActivityIndicator size="large" color="#949494" style={styles.waiting} />
          )}
        </View>
      </QModal>
    </>
  )
})

/**
 * The caret has no content: its coloured top border between two transparent side borders forms a
 * triangle pointing down. The bottom border of a row lies within its 54, so it does not shift the
 * calculated positions.
 */
const sheet = QStyleSheet.create({
  button: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
  wide: { marginLeft: 50 },
  label: {
    fontSize: 14,
    lineHeight: 20,
    marginRight: 5,
    flexShrink: 1,
    color: DynamicColors.normalTextColor,
  },
  flag: { fontSize: 17, lineHeight: 17, marginTop: 2, marginRight: 6 },
  arrow: { width: 12, height: 12 },
  caret: {
    borderTopWidth: 6,
    borderLeftWidth: 5,
    borderRightWidth: 5,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
  page: { flex: 1, backgroundColor: DynamicColors.navBarColor },
  waiting: { marginTop: 40 },
  heading: {
    height: HEADING,
    paddingHorizontal: 20,
    justifyContent: 'center',
    backgroundColor: new QDynamicValue('rgba(236, 236, 236, 0.45)', 'rgba(70, 70, 70, 1)'),
  },
  row: {
    height: ROW,
    paddingLeft: 20,
    paddingRight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: DynamicColors.borderBottomColor,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  name: { flex: 1, marginRight: 12, fontSize: 15, lineHeight: 22, color: DynamicColors.normalTextColor },
  grey: { color: '#888' },
})
