/*
 * Collects the theme's present colours and the translated texts into one object and passes it to
 * the location service. The values are read at the call, so a later change of theme or language
 * needs another call.
 */
import { translate } from '@/config/i18n/translate'
import { rgba2hex } from '@/config/utils/colours'
import { setThemeInfo } from '@/services/locationService'
import { DynamicColors, type QDynamicValue } from '@/theme/kit'

/**
 * A colour that `rgba2hex` can't convert, for which it gives null or undefined, is passed on as it
 * is.
 */
const hex = (colour: QDynamicValue<string>) => rgba2hex(colour.value) ?? colour.value

/** Gives the pages of the location service the app's colours and texts. */
export const updateGeoTheme = () =>
  setThemeInfo({
    themeColor: hex(DynamicColors.tintColor),
    navi_bg: hex(DynamicColors.navBarColor),
    titleColor: hex(DynamicColors.normalTextColor),
    backgroundColor: hex(DynamicColors.screenBackgroundGaryColor),
    title: translate('SELECT_LOCATION'),
    right_title: translate('CONFIRM'),
    openLocationSettingsText: translate('OPEN_LOCATION_SETTINGS'),
    cancelText: translate('CANCEL'),
  })
